namespace Plinder;

/// <summary>One of the King's lives: his face, and once it is lost the same in grey, without the crown.</summary>
public sealed class BossLifeUI : Component
{
    private const string onSprite = "king.life", offSprite = "king.life.lost";
    private const float LongestDelay = 0.2f;

    private readonly SpriteRenderer image = new(onSprite, Ui.HUD);

    public static BossLifeUI Build()
    {
        var life = new BossLifeUI();
        new SceneObject("life").Add(life.image).Add(life);
        return life;
    }

    public void Show()
    {
        image.Name = onSprite;
        Object.LocalScale = Vector2.Zero;
        Scene.Tweens.Scale(Object, 1, MainCanvas.showLifeTime)
            .Ease(MainCanvas.showLifeCurve)
            .Delay(Chance.Range(0, LongestDelay));
    }

    public void Lose()
    {
        image.Name = offSprite;
        KingParts.ShakeView(seconds: 0.2f, strength: 3);
    }
}
