/*
 * Carries one won fruit from the machine to the counter. After init has set pictures and
 * direction, tweenToFinish starts the flight, whose end calls GiveFruit. FrameStep plays the
 * pictures forwards first, then backwards once the fruit has been counted, and destroys the object
 * when no step back is left.
 */
namespace Plinder;

/// <summary>One fruit of a win: it pops up, flies to the counter, counts there and pops away.</summary>
public sealed class FruitMachineFruitPrize : PrizeIcon
{
    public const int typeApple = 0, typeCherry = 1, typeKiwi = 2, typeBanana = 3, typeStrawberry = 4, typeOrange = 5;
    private const float flightTime = 0.5f;

    /// <summary>By the numbers above.</summary>
    private static readonly string[] fruit = ["apple", "cherry", "kiwi", "banana", "strawberry", "orange"];

    private bool _animForward, _animBackward;

    public static readonly Template Template = new("FruitPrize", o => o
        .Add(new SpriteRenderer { Order = PrizeOrder })
        .Add(new FruitMachineFruitPrize()));

    public void init(int typeSelected)
    {
        // The pop pictures are reversed and the fruit comes last, so playing forwards ends on the
        // fruit and playing backwards starts from it.
        Begin([.. Look.All("fx.pop").Reverse(), new("fruit." + fruit[typeSelected])]);
        _animForward = true;
        _animBackward = false;
    }

    public void tweenToFinish(Vector2 target, float preDelay)
        => FlyTo(target, flightTime).Delay(preDelay).Ease(Ease.InBack).Then(GiveFruit);

    private void GiveFruit()
    {
        SoundManager.instance.playSound("fruit_collect", Chance.Range(-0.3f, 0.3f), 1);
        _animBackward = true;
        // Without a player nothing is counted, but the icon still pops away.
        if (Player.instance is { } player) player.m_FruitCount++;
    }

    protected override void FrameStep()
    {
        // Once the last picture shows, this stays false, so the fruit rests until GiveFruit turns
        // it round.
        _animForward &= !ShowsLast;
        if (_animForward) Step(1);
        else if (_animBackward && !Step(-1)) Object.Destroy();
    }
}
