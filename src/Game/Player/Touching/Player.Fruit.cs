namespace Plinder;

/// <summary>The fruit he holds, and how he comes by it.</summary>
public sealed partial class Player
{
    public static event Action? onHaveFruits;
    public static event Action? onNoFruits;

    public static readonly Template BubblePop = new("bubblePop", o => o
        .Add(new SpriteRenderer("fx.pop", order: 12))
        .Add(new AnimatedElement
        {
            animationSprites = [.. Look.All("fx.pop")],
            animationFPS = 24,
            looping = false,
            destroyAtEnd = true,
        }));

    public int m_FruitCount;
    /// <summary>Fruit of the whole level, and fruit taken on this climb.</summary>
    public int fruitsTotalCount, fruitsPickedUp;
    public int lastFruitID;
    private SceneObject? fruitCounter;
    /// <summary>Asked anew each time: the counter moves with the camera.</summary>
    private Vector2 fruitTarget => fruitCounter?.Position ?? default;

    public int FruitCount { get => m_FruitCount; set => m_FruitCount = value; }
    public int LastFruitID { get => lastFruitID; set => lastFruitID = value; }

    /// <summary>Also for what his pets and shots find. Once he has won it is too late: his share of all fruit is counted.</summary>
    public void CollideWithFruit(Collider other)
    {
        if (beaming) return;
        int worth;
        if (other.Tag == "Gem")
        {
            worth = 1;
            SoundManager.instance.playSound("fruit_collect", Chance.Range(-0.3f, 0.3f), 1);
        }
        else if (other.Tag == "LargeGem")
        {
            worth = Globals.BIG_FRUIT_VALUE;
            SoundManager.instance.playSound("fruit_collect_big", 0.8f);
        }
        else return;

        // Several of his colliders may enter it in the same step; it counts once.
        if (other.Object.Get<FruitBase>() is { } fruit)
        {
            if (fruit.pickedUp) return;
            fruit.pickedUp = true;
            lastFruitID = fruit.fruitID;
        }
        AddFruit(worth);
        fruitsPickedUp += worth;
        addBubblePop(other.Object);
    }

    public void AddFruit(int numberFruits)
    {
        int before = m_FruitCount;
        m_FruitCount += numberFruits;
        if (CanMagicYolkFillFruitBar()) MagicYolkAddFruit(numberFruits);
        if (CanMuscleYolkFillFruitBar()) AddFruitTransformation(numberFruits);
        if (IsPowerupActive(Power.invincible_draining)) AddInvincibleDrainingTime(0);
        if (before == 0) onHaveFruits?.Invoke();
    }

    /// <summary>The count may fall below 0: who has spent elsewhere what he was saving for owes the rest.</summary>
    public void SubtractFruit(int numberFruits)
    {
        m_FruitCount -= numberFruits;
        if (m_FruitCount <= 0) onNoFruits?.Invoke();
    }

    /// <summary>Leaves a pop where the fruit was, and takes the fruit away.</summary>
    public void addBubblePop(SceneObject fruit)
    {
        BubblePop.CopyInWorld(null, fruit.Position + FruitBase.Middle);
        fruit.Active = false;
    }
}
