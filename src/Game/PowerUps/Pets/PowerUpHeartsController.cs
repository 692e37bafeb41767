namespace Plinder;

/// <summary>
/// Shows the lives of a pet or a piece of gear: a row of hearts that pops up and fades, and a small badge that stays.
/// The owner keeps the count.
/// </summary>
public sealed class PowerUpHeartsController : Component
{
    private const float spacing = 25, showGap = 0.25f, fadeGap = 0.3f, stayTime = 1.2f, fadeTime = 0.25f;
    private const float usualDelay = 1, lifeTakenAfter = 3;

    /// <summary>What they belong to. They are drawn with it, so a companion flies behind the tower hearts and all.</summary>
    public required SpriteRenderer owner;
    public required SpriteRenderer badge;
    private readonly List<PowerUpHeart> spawnedHearts = [];

    /// <param name="owner">With its picture in place.</param>
    /// <param name="badgePlace">From the owner's middle, as the height of the row.</param>
    public static PowerUpHeartsController AddTo(SceneObject owner, float rowHeight, Vector2 badgePlace)
    {
        var hearts = new PowerUpHeartsController
        {
            owner = owner.GetInChildren<SpriteRenderer>()!,
            badge = new("lives.badge") { Visible = false },
        };
        owner.Add(new SceneObject("hearts").At(0, rowHeight).Add(hearts))
            .Add(new SceneObject("badge").At(badgePlace).Add(hearts.badge));
        return hearts;
    }

    /// <summary>The owner has just been given these.</summary>
    public void ShowLives(int lives)
    {
        ShowHearts(lives, removeLastHeart: false, usualDelay);
        ShowSkin(lives);
    }

    /// <summary>The last of these bursts, and then the owner is told to take it off his count.</summary>
    public void ShowLoss(int lives, Action removeLife)
    {
        ShowHearts(lives, removeLastHeart: true, usualDelay);
        Scene.Tweens.After(this, lifeTakenAfter, removeLife);
    }

    public void ShowSkin(int lives)
    {
        badge.Visible = lives > 0;
        badge.Frame = lives - 1;
    }

    public void ShowHearts(int howManyLives, bool removeLastHeart, float initialDelay)
    {
        Scene.Log.Line("nr hearts:" + howManyLives);
        for (int i = 0; i < howManyLives; i++)
        {
            var place = new Vector2((0.5f - 0.5f * howManyLives + i) * spacing, 0);
            var heart = PowerUpHeart.Template.Copy(Object, place).Get<PowerUpHeart>()!;
            heart.ShowHeart(initialDelay + i * showGap, removeLastHeart && i == howManyLives - 1);
            spawnedHearts.Add(heart);
        }
        MakeHeartsDisappear(initialDelay + howManyLives * fadeGap + stayTime);
    }

    public void MakeHeartsDisappear(float disappearDelay)
    {
        foreach (var (i, heart) in spawnedHearts.Index()) heart.FadeOutHeart(disappearDelay + i * fadeGap, fadeTime);
        spawnedHearts.Clear();
    }

    /// <summary>The row reads from left to right, whichever way its owner looks.</summary>
    protected override void LateStep()
    {
        Object.LocalScale = new Vector2(Object.Parent!.Scale.X < 0 ? -1 : 1, 1);
        badge.Order = owner.Order;
        foreach (var heart in Object.Children) heart.Get<SpriteRenderer>()!.Order = owner.Order;
    }
}
