namespace Plinder;

/// <summary>
/// The clip. Without a word it shows all that the game asks for: he runs by himself, jumps, jumps again in the air, and off
/// walls. Each letter wakes under his feet, he becomes the yolk of the P, and all fall into the name.
/// </summary>
public sealed partial class Intro
{
    private const float airJump = 2.75f, locks = 5, fall = 5.3f, lands = 6.2f, ends = 7;
    private const float falls = 0.4f, outside = 260;
    private const float ground = 371, nameX = 14, nameY = 149;

    /// <summary>Where the letters stand in the tower, in the order of the name; their top left corners.</summary>
    private static readonly Vector2[] tower =
    [
        new(56, 56), new(112, 108), new(62, 150), new(130, 194), new(34, 238), new(126, 286), new(31, 326),
    ];

    /// <summary>The hero's way: until when, to where, how high above the straight line, and which letter wakes there.</summary>
    private static readonly (float At, float X, float Y, float Arc, string Look, int Wakes)[] way =
    [
        (0.9f, 76, 363, 0, "hero.run", -1),
        (1.2f, 50, 319, 22, "hero.jump", 6), (1.25f, 55, 319, 0, "hero.run", -1),
        (1.57f, 138, 279, 22, "hero.jump", 5), (1.6f, 134, 279, 0, "hero.run", -1),
        (1.95f, 54, 231, 22, "hero.jump", 4), (2.1f, 43, 231, 0, "hero.run", -1), (2.45f, 68, 231, 0, "hero.run", -1),
        (airJump, 98, 238, 8, "hero.fall", -1),
        (3.15f, 142, 187, 26, "hero.jump", 3), (3.4f, 134, 187, 0, "hero.run", -1),
        (3.7f, 83, 180, 18, "hero.jump", 2), (3.75f, 83, 181, 0, "hero.slide", -1),
        (4.05f, 105, 138, 10, "hero.jump", 1), (4.1f, 105, 139, 0, "hero.slide", -1),
        (4.4f, 94, 84, 10, "hero.jump", -1), (4.45f, 94, 85, 0, "hero.slide", -1),
        (4.75f, 92, 34, 0, "hero.roll", -1), (locks, 73, 71, 4, "hero.fall", 0),
    ];

    private readonly Logo logo = new();
    private readonly SceneObject hero = HeroPuppet.Make(Ui.HUD + 5), line = new("ground"), rays = new("rays");

    private void PlayClip()
    {
        var (rim, earth) = (SpriteSheets.Shared.Palette['T'], new Plate(220, 20, SpriteSheets.Shared.Palette['1']));
        line.Add(new Plate(220, 2, rim, 1)).Add(new SceneObject("earth").At(0, -10).Add(earth));
        Object.Add(logo.root.At(Ui.At(nameX, nameY))).Add(line.At(Ui.At(108, ground)));
        Object.Add(hero.At(Ui.At(224, 363)));
        logo.hero.Active = false;
        var home = Array.ConvertAll(logo.letters, letter => letter.LocalPosition);
        for (int i = 0; i < home.Length; i++)
        {
            logo.letters[i].Position = Ui.At(tower[i].X, tower[i].Y) + Ui.Middle("logo.P");
            Wake(i, false);
        }

        var clip = Scene.Tweens.Sequence(Object).InGameTime();
        float start = 0;
        var from = new Vector2(224, 363);
        foreach (var step in way)
        {
            var to = new Vector2(step.X, step.Y);
            clip.Insert(start,
                HeroPuppet.Move(hero, Ui.At(from.X, from.Y), Ui.At(to.X, to.Y), step.At - start, step.Arc, step.Look));
            if (step.Wakes >= 0) clip.Insert(step.At, () => Wake(step.Wakes, true)).Insert(step.At, () => Puff("fx.pop"));
            var trail = start == airJump ? "fx.ring" : "fx.dust";
            if (step.Look == "hero.jump") clip.Insert(start, () => Puff(trail));
            (start, from) = (step.At, to);
        }
        clip.Insert(locks, () => hero.Active = false)
            .Insert(fall, Scene.Tweens.MoveLocalY(line, Ui.At(0, nameY + Logo.Foot).Y, 0.6f).Ease(Ease.InOutQuad))
            .Insert(fall, Scene.Tweens.Fade(earth, 0, 0.3f));
        for (int i = 0; i < home.Length; i++) Fall(clip, logo.letters[i], home[i]);
        clip.Insert(lands, Land).Insert(ends, Callback);
    }

    /// <summary>Out below, and down again into its place in the name.</summary>
    private void Fall(Sequence clip, SceneObject letter, Vector2 home)
    {
        clip.Insert(fall, Scene.Tweens.MoveLocalY(letter, home.Y - outside, falls).Ease(Ease.InQuad))
            .Insert(lands - falls, () => letter.LocalPosition = home + new Vector2(0, outside))
            .Insert(lands - falls, Scene.Tweens.MoveLocalY(letter, home.Y, falls).Ease(Ease.InQuad));
    }

    private void Land()
    {
        Shake.Instance?.DoShakePosition(duration: 0.2f, strength: 3, vibrato: 30);
        logo.Dust();
        Scene.Tweens.Sequence(Object).Append(logo.DropHero()).Append(() =>
        {
            logo.root.Add(rays.At(logo.hero.LocalPosition).Add(new SpriteRenderer("intro.rays", Ui.HUD)).Add(new Breathing()));
        });
    }

    private void Puff(string look)
    {
        var place = hero.LocalPosition - new Vector2(0, 8);
        Object.Add(new SceneObject(look).At(place)
            .Add(new SpriteRenderer(look, Ui.HUD + 4))
            .Add(new AnimatedElement(look) { looping = false, destroyAtEnd = true }));
    }

    private void Wake(int i, bool awake)
    {
        var letter = logo.letters[i];
        letter.Get<SpriteRenderer>()!.Name = (awake ? "logo." : "logo.dark.") + "PLINDER"[i];
        foreach (var yolk in letter.Children) yolk.Active = awake;
    }
}
