namespace Plinder;

/// <summary>The name of the game: seven letters, a yolk in every second one, and the hero awake on the i.</summary>
public sealed class Logo
{
    /// <summary>Where each letter stands in the name, and the yolk in its hollow; from the name's top left corner.</summary>
    private static readonly (char Letter, int X, string? Yolk, int YolkX, int YolkY)[] parts =
    [
        ('P', 0, "logo.yolk", 10, 24), ('L', 30, null, 0, 0), ('I', 55, null, 0, 0), ('N', 68, null, 0, 0),
        ('D', 99, "logo.yolk.big", 108, 30), ('E', 130, null, 0, 0), ('R', 154, "logo.yolk", 164, 24),
    ];
    private const int lettersTop = 17;
    public const int Width = 187, Foot = 63;

    /// <summary>Each with its yolk below it.</summary>
    public readonly SceneObject[] letters = [.. parts.Select(p =>
    {
        var letter = Picture("logo." + p.Letter, p.X, lettersTop, Ui.HUD);
        if (p.Yolk != null) letter.Add(Picture(p.Yolk, p.YolkX, p.YolkY, Ui.HUD + 1, letter.LocalPosition));
        return letter;
    })];
    public readonly SceneObject hero = Picture("hero.joy", 46, 7, Ui.HUD + 2);
    /// <summary>Holds them all; its place is the name's top left corner.</summary>
    public readonly SceneObject root = new("name");

    public Logo()
    {
        foreach (var letter in letters) root.Add(letter);
        root.Add(hero);
    }

    /// <summary>By its top left corner, which pictures don't hang by.</summary>
    private static SceneObject Picture(string sprite, int x, int y, int order, Vector2 from = default)
        => new SceneObject(sprite).At(new Vector2(x, -y) + Ui.Middle(sprite) - from).Add(new SpriteRenderer(sprite, order));

    /// <summary>At both ends, when the name has come down.</summary>
    public void Dust()
    {
        foreach (int side in new[] { -1, 1 })
            for (int i = 0; i < 3; i++)
            {
                var puff = new SceneObject("dust").At((side + 1) * Width / 2 - side * i * 9, -Foot)
                    .Add(new SpriteRenderer("fx.dust", Ui.HUD + 3))
                    .Add(new AnimatedElement("fx.dust") { looping = false, destroyAtEnd = true });
                root.Add(puff);
                root.Scene.Tweens.MoveLocal(puff, new Vector2(side * 14, 5), 0.3f).Relative();
            }
    }

    /// <summary>The hero comes last, and lands on the i.</summary>
    public Tween DropHero()
    {
        float stands = hero.LocalPosition.Y;
        hero.LocalPosition += new Vector2(0, 90);
        hero.Active = true;
        return root.Scene.Tweens.MoveLocalY(hero, stands, 0.2f).Ease(Ease.InQuad);
    }
}
