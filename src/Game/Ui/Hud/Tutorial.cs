namespace Plinder;

/// <summary>
/// The hint of the very first climb, without a word: press, and he jumps; again in the air, and he jumps on; and off a wall.
/// </summary>
public sealed class Tutorial : Component
{
    /// <summary>The hint waits outside on the left. Whom two jumps have taken past its place needs it no more.</summary>
    public const int outside = -280, aboveStart = 168;
    private const string key = "first_play";
    private const int inside = 50, margin = 20;
    /// <summary>The bar of the climb comes while it is still on its way out.</summary>
    private const int order = Ui.HUD + 10;

    // The picture lies on the ground below the start, around the middle of the shaft.
    private static readonly Vector2 picture = new(112 - inside, -aboveStart - 48);
    private static readonly Vector2 starts = new(-72, -12), takesOff = new(-30, -12), again = new(2, -2);
    private static readonly Vector2 clings = new(60, 2), slips = new(60, -1), lands = new(-34, 10), leaves = new(-72, 10);
    /// <summary>The hand stays here, below his way.</summary>
    private static readonly Vector2 presses = new(32, -14);
    private const float firstArc = 3, secondArc = 6, thirdArc = 14;

    public bool isShowing;
    private readonly SceneObject hero = HeroPuppet.Make(order + 3), hand = new("hand");
    private readonly SceneObject airRing = new("ring"), wallRing = new("ring");

    public static readonly Template Template = new("first hint", o =>
    {
        var hint = new Tutorial();
        var plate = new SceneObject("plate").At(picture).Add(new Panel("ui.panel", 176, 66, order));
        Line(starts.X - 6, takesOff.X + 12, -20, -22);
        Line(leaves.X - 6, lands.X + 10, 2, 0);
        Line(clings.X + 8, clings.X + 14, 26, -22);
        Dots('5', takesOff, again, firstArc);
        Dots('s', again, clings, secondArc);
        Dots('s', slips, lands, thirdArc);
        hint.hand.At(presses).Add(new SpriteRenderer("ui.hand", order + 4));
        hint.airRing.At(again - new Vector2(0, 9)).Add(Ring());
        hint.wallRing.At(slips + new Vector2(3, 0)).Add(Ring()).LocalAngle = 90;
        plate.Add(hint.hero)
            .Add(hint.hand)
            .Add(hint.airRing)
            .Add(hint.wallRing);
        o.Add(hint).Add(plate);

        static SpriteRenderer Ring()
            => new("fx.ring", order + 2) { Frame = 2, Flash = SpriteSheets.Shared.Palette['s'] };

        void Line(float left, float right, float top, float bottom)
            => plate.Add(new SceneObject("ground").At((left + right) / 2, (top + bottom) / 2)
                .Add(new Plate(right - left, top - bottom, SpriteSheets.Shared.Palette['5'], order + 1)));

        void Dots(char colour, Vector2 from, Vector2 to, float arc)
        {
            for (float part = 0.2f; part < 0.95f; part += 0.2f)
                plate.Add(new SceneObject("dot").At(HeroPuppet.On(from, to, arc, part))
                    .Add(new Plate(2, 2, SpriteSheets.Shared.Palette[colour], order + 1)));
        }
    });

    protected override void Started()
    {
        if (Outside.Prefs.GetInt(key) != 0)
        {
            Object.Active = false;
            return;
        }
        Outside.Prefs.SetInt(key, 1);
        StartRoutine(PlayWhenHeCanJump());
    }

    /// <summary>The King's day opens with a scene, which the hint would hide.</summary>
    private IEnumerator<Wait> PlayWhenHeCanJump()
    {
        while (Globals.IS_CUTSCENE_ACTIVE) yield return Wait.Frame;
        PlayTutorial();
    }

    public void PlayTutorial()
    {
        isShowing = true;
        Scene.Tweens.MoveLocalX(Object, inside, 1);
        Lesson();
    }

    private void Lesson()
    {
        airRing.Active = wallRing.Active = false;
        Scene.Tweens.Sequence(Object)
            .Append(HeroPuppet.Move(hero, starts, takesOff, 0.5f, 0, "hero.run")).Append(Press)
            .Append(HeroPuppet.Move(hero, takesOff, again, 0.4f, firstArc, "hero.jump")).Append(Press)
            .Append(() => airRing.Active = true)
            .Append(HeroPuppet.Move(hero, again, clings, 0.5f, secondArc, "hero.jump"))
            .Append(HeroPuppet.Move(hero, clings, slips, 0.25f, 0, "hero.slide")).Append(Press)
            .Append(() => wallRing.Active = true)
            .Append(HeroPuppet.Move(hero, slips, lands, 0.7f, thirdArc, "hero.jump"))
            .Append(HeroPuppet.Move(hero, lands, leaves, 0.4f, 0, "hero.run")).Wait(0.5f)
            .Then(() => { if (Object.Active) Lesson(); });
    }

    /// <summary>A short one: nobody jumps higher by holding the button.</summary>
    private void Press()
    {
        hand.LocalPosition = presses - new Vector2(0, 4);
        Scene.Tweens.After(this, 0.15f, () => hand.LocalPosition = presses);
    }

    protected override void FrameStep()
    {
        if (!isShowing || Player.instance is not { } player || player.Position.Y <= Position.Y - margin) return;
        isShowing = false;
        Scene.Tweens.MoveLocalX(Object, outside, 1).Then(() => Object.Active = false);
    }
}
