namespace Plinder;

/// <summary>
/// The hint of the very first climb, without a word: press, and he jumps; press again in the air, and he jumps higher.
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
    private static readonly Vector2 starts = new(-58, -10), takesOff = new(-26, -10), again = new(2, 10);
    private static readonly Vector2 lands = new(40, 10), leaves = new(60, 10);
    /// <summary>The hand stays here: under his first jump it would hang out of the view.</summary>
    private static readonly Vector2 presses = new(6, -3);
    private const float firstArc = 3, secondArc = 14;

    public bool isShowing;
    private readonly SceneObject hero = HeroPuppet.Make(order + 3), hand = new("hand"), ring = new("ring");

    public static readonly Template Template = new("first hint", o =>
    {
        var hint = new Tutorial();
        var plate = new SceneObject("plate").At(picture).Add(new Panel("ui.panel", 144, 66, order));
        Line('5', starts.X - 6, takesOff.X + 12, -18);
        Line('5', lands.X - 10, leaves.X + 8, 2);
        Dots('5', takesOff, again, firstArc);
        Dots('s', again, lands, secondArc);
        hint.hand.At(presses).Add(new SpriteRenderer("ui.hand", order + 4));
        hint.ring.At(again - new Vector2(0, 9))
            .Add(new SpriteRenderer("fx.ring", order + 2) { Frame = 2, Flash = SpriteSheets.Shared.Palette['s'] });
        plate.Add(hint.hero)
            .Add(hint.hand)
            .Add(hint.ring);
        o.Add(hint).Add(plate);

        void Line(char colour, float left, float right, float y)
            => plate.Add(new SceneObject("floor").At((left + right) / 2, y - 1)
                .Add(new Plate(right - left, 2, SpriteSheets.Shared.Palette[colour], order + 1)));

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
        ring.Active = false;
        Scene.Tweens.Sequence(Object)
            .Append(HeroPuppet.Move(hero, starts, takesOff, 0.5f, 0, "hero.run")).Append(Press)
            .Append(HeroPuppet.Move(hero, takesOff, again, 0.4f, firstArc, "hero.jump")).Append(LetGo).Wait(0.12f)
            .Append(Press).Append(() => ring.Active = true)
            .Append(HeroPuppet.Move(hero, again, lands, 0.5f, secondArc, "hero.jump")).Append(LetGo)
            .Append(HeroPuppet.Move(hero, lands, leaves, 0.3f, 0, "hero.run")).Wait(0.5f)
            .Then(() => { if (Object.Active) Lesson(); });
    }

    /// <summary>The finger stays down while he rises: who holds the button jumps higher.</summary>
    private void Press() => hand.LocalPosition = presses - new Vector2(0, 4);
    private void LetGo() => hand.LocalPosition = presses;

    protected override void FrameStep()
    {
        if (!isShowing || Player.instance is not { } player || player.Position.Y <= Position.Y - margin) return;
        isShowing = false;
        Scene.Tweens.MoveLocalX(Object, outside, 1).Then(() => Object.Active = false);
    }
}
