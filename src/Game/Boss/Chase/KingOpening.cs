/*
 * Builds the opening stage and offers one method for each cue. SetUp puts a copy into the tower
 * and hides the egg that stood there. The cues come in the order InitPlinderSign, Wake,
 * ActivatePlinderSign, SpawnPopcorn, Slam, TakeOff, EndKingIntro; three of them set the flags on
 * which the King's animator moves on, while its other clips follow by themselves. When the scene
 * is skipped, EndKingIntro alone is called, straight after SetUp.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// The stage of the opening scene, on the ground of the tower: the King asleep on his stove, a sign that promises breakfast
/// upstairs, and two cartons of eggs who have come to watch. <see cref="King"/> gives the cues.
/// </summary>
public sealed class KingOpening : Component
{
    /// <summary>Behind the fruit and the player; the crowd sits before the ground.</summary>
    private const int SceneryOrder = BodyOrder - 1, CrowdOrder = 5;
    private const int EggsInARow = 12;
    private const float popcornDestroyDelay = 3;

    private static readonly Vector2 place = new(112, Level.LEVEL_OFFSET + 128);
    private static readonly Vector2 popcornOrigin = new(-36, -4), popcornVelocity = new(-70, 260);
    private static readonly Template popcornPrefab = Loose("opening.popcorn", spin: 420, life: popcornDestroyDelay);

    /// <summary>
    /// Holds the figure, and is what the take-off lifts and EndKingIntro hides. The stove is no
    /// child of it and stays on the ground.
    /// </summary>
    public readonly SceneObject introKing = new("seated king");

    /// <summary>
    /// Once he is angry the clips follow each other, in time with the sounds and with what he throws and slams.
    /// </summary>
    public readonly Animator kingIntroAnim = new Animator()
        .Clip("sleep", 1)
        .Clip("wake", 1)
        .Clip("look up", 1)
        .Clip("hungry", 1.35f)
        .Clip("grit", 1)
        .Clip("roar", 1.1f)
        .Clip("puff", 0.95f)
        .Clip("slam", 1.75f)
        .Clip("sly", 1.2f)
        .Clip("laugh", 1)
        .Clip("steer", 1)
        .Go("sleep", "wake", "StartUp")
        .Go("wake", "look up", "LookingUp")
        .Go("look up", "hungry", "Angry")
        .Go("hungry", "grit")
        .Go("grit", "roar")
        .Go("roar", "puff")
        .Go("puff", "slam")
        .Go("slam", "sly")
        .Go("sly", "laugh")
        .Go("laugh", "steer", "TakeOff");

    private readonly SceneObject kingSurroundingsTransform = new("stove");
    private readonly SceneObject snore = Playing("opening.snore", Ply.Loose, 36, 8), machinery = new("wings and flame");
    private readonly Animator plSignAnim = Switch("Flash", "opening.sign", "opening.sign.lit");
    private readonly Animator arrowsAnim = Switch("Arrows", "opening.arrows", "opening.arrows.lit");
    /// <summary>
    /// Filled by Spectator, so that the whole crowd can be shocked or calmed at once.
    /// </summary>
    private readonly List<Animator> crowdAnim = [];
    private readonly ParticleSystem kernels = new("opening.kernel", Order + 1)
    {
        Burst = 24,
        Duration = 0,
        Life = (1, 1.6f),
        SpeedX = (-90, 70),
        SpeedY = (120, 300),
        Gravity = 500,
    };
    /// <summary>
    /// Null until Build has run; kingIntroSprite can't be read before that.
    /// </summary>
    private KingFigure figure = null!;

    public SceneObject kingIntroSprite => figure.Object;

    private static readonly Template template = new("king_opening", o => new KingOpening().Build(o));

    /// <summary>The stove takes the place of the day's egg.</summary>
    public static KingOpening SetUp()
    {
        // Without a level, or without an egg in its first chunk, there is nothing to hide.
        if (Level.instance?.chunks[0].Object.GetInChildren<StartingChunkDate>() is { } egg) egg.Object.Active = false;
        return template.Copy(null, place).Get<KingOpening>()!;
    }

    private void Build(SceneObject o)
    {
        figure = KingFigure.Build(kingIntroAnim);
        figure.HoldInLeftFist("king.fist.popcorn");
        // Wings and flame are off until TakeOff.
        machinery.Off()
            .Add(Wing(-1))
            .Add(Wing(1))
            .Add(Playing("pan.flame", Ply.Flame, 0, -70));
        // The kernels burst from popcornOrigin, the same offset from which SpawnPopcorn throws the
        // popcorn.
        figure.Object
            .Add(machinery)
            .Add(snore)
            .Add(new SceneObject("kernels").At(popcornOrigin).Add(kernels));
        o.Add(this)
            .Add(kingSurroundingsTransform.Add(new SpriteRenderer("opening.stove", SceneryOrder)))
            .Add(introKing.At(0, 117).Add(figure.Object))
            .Add(new SceneObject("sign").At(42, 192).Add(new SpriteRenderer("opening.sign", SceneryOrder)).Add(plSignAnim))
            .Add(new SceneObject("arrows").At(84, 192).Add(new SpriteRenderer("opening.arrows", SceneryOrder)).Add(arrowsAnim));
        // Counts row by row: i = 13 gives column 1 of row 1.
        for (int i = 0; i < 2 * EggsInARow; i++) o.Add(Spectator(i % EggsInARow, i / EggsInARow));
    }

    private SceneObject Spectator(int column, int row)
    {
        // No two neighbours alike, in shell or in pace.
        int kind = column * 7 + row * 3;
        // Remainders 0 and 1 are brown, which in row 0 means columns 0, 3, 5, 8 and 10.
        string egg = kind % 5 < 2 ? "opening.egg.brown" : "opening.egg";
        var animator = Switch("Shocked", egg, egg + ".shocked");
        // One of four paces, 0.7, 0.9, 1.1 or 1.3. Column 1 of row 0 has kind 7, remainder 3, and
        // so 1.3.
        animator.Speed = 0.7f + kind % 4 * 0.2f;
        crowdAnim.Add(animator);
        // Row 0 has its eggs at 5 and cartons at 6, row 1 at 7 and 8: each carton covers its own
        // eggs, and the lower row covers the upper.
        int order = CrowdOrder + 2 * row;
        // Centres the row: columns 0 to 11 stand 16 apart, from x -88 to 88.
        return new SceneObject("spectator").At((column - (EggsInARow - 1) / 2f) * 16, -28 - row * 20)
            .Add(new SpriteRenderer(egg, order))
            .Add(animator)
            .Add(new SceneObject("carton").At(0, 6).Add(new SpriteRenderer("opening.carton", order + 1)));
    }

    /// <summary>The sign is dark until he looks up at it.</summary>
    public void InitPlinderSign() => LightSign(false);

    /// <summary>
    /// Switches sign and arrows together, where ActivatePlinderSign lets the arrows follow 1.2
    /// seconds later.
    /// </summary>
    private void LightSign(bool lit)
    {
        plSignAnim.Set("Flash", lit);
        arrowsAnim.Set("Arrows", lit);
    }

    public void Wake()
    {
        snore.Active = false;
        kingIntroAnim.Set("StartUp", true);
    }

    public void ActivatePlinderSign()
    {
        plSignAnim.Set("Flash", true);
        After(1.2f, () => arrowsAnim.Set("Arrows", true));
    }

    public void SpawnPopcorn()
    {
        Sound("king_popcorn_toss");
        popcornPrefab.Launch(introKing.ToWorld(popcornOrigin), popcornVelocity);
        kernels.Play();
        // The fist has held the popcorn since Build; now that it is thrown, the fork takes its
        // place.
        figure.HoldInLeftFist("king.fist.fork");
    }

    public void Slam()
    {
        Sound("king_intro_chair_slam");
        ToggleCrowdShocked(true);
        ShakeView(seconds: 0.2f, strength: 1);
        // Only the stove jolts, for the same 0.2 seconds as the view.
        Scene.Tweens.PunchPosition(kingSurroundingsTransform, new(0, 2), 0.2f);
    }

    public void ToggleCrowdShocked(bool activate)
    {
        foreach (var egg in crowdAnim) egg.Set("Shocked", activate);
    }

    public void TakeOff()
    {
        // Without this flag the animator would stay at "laugh".
        kingIntroAnim.Set("TakeOff", true);
        machinery.Active = true;
    }

    /// <summary>
    /// Has to work on a stage where nothing has played yet, because InitStart calls it when the
    /// scene is skipped. Stove and crowd are left standing.
    /// </summary>
    public void EndKingIntro()
    {
        kingIntroAnim.Set("TakeOff", false);
        introKing.Active = false;
        LightSign(true);
    }
}
