/*
 * Moves a plant along its wall until the player is in front of it, then plays one strike as a
 * chain of timed callbacks. PhysicsStep chooses between pacing, starting a strike and stepping one
 * that runs. OpenMouth starts the chain, which goes through shoot, stuck, wait and readyToPull and
 * then rests until StepAttack finds the player gone; pulledOut, closeMouth and keepMoving lead
 * back to pacing. The attacking flag spans the chain, while canPull and wiggling mark stages
 * within it.
 */
namespace Plinder;

/// <summary>
/// A flytrap that slides up and down its wall and shoots its tongue across the shaft at whoever is level with it. The barb
/// kills; the tongue is a bridge, and stays as long as the player does. Nothing hurts it.
/// </summary>
public sealed class TonguePlant : Component
{
    private const string TongueName = "tongue";
    private const float TurnDistance = 30, Reach = 1000;
    /// <summary>The tongue's picture is 8 long at a scale of 1, and begins this far ahead of the origin.</summary>
    private const float TongueLength = 8, Mouth = 12;
    /// <summary>
    /// At rest the tongue reaches from -12 to -12 - 2 * 8 = -28, just short of the barb at -32. The
    /// scale is negative because ahead is negative X in the plant's own space.
    /// </summary>
    private const float RestingScale = -2, RestingTip = 32;
    private const float TongueSpeed = 185 / 0.4f;
    private const float OpenTime = 0.3f, QuiverTime = 0.75f, StuckTime = 0.5f;
    private const float WiggleTime = 0.15f, PullTime = 0.4f, SwallowTime = 0.15f;
    private const float FadeTime = 0.1f;
    private const float Quiver = 1.2f, Wiggle = -0.6f;
    private const int BodyFps = 15, StruggleFps = 10;

    public bool facingRight;
    /// <summary>Units in each physics step.</summary>
    public float movementSpeed = 0.5f;
    public required SceneObject tongueObject, spikeObject;
    public Look[] idleSprites = Look.All("tongueplant.slide"), shootingSprites = Look.All("tongueplant.open");
    public Look[] struggleSprites = Look.All("tongueplant.struggle"), closingSprites = Look.All("tongueplant.close");
    /// <summary>Logs during an attack whether its frames have ended.</summary>
    public bool printing;

    /// <summary>
    /// From OpenMouth to keepMoving attacking holds, and the plant stands still. Within that time
    /// canPull is set once the barb has settled, and wiggling once the first struggle has played
    /// out.
    /// </summary>
    public bool goingUp, attacking, canPull, wiggling;
    /// <summary>
    /// From the tongue's root to the wall, in world units. OpenMouth measures it and shoot uses it
    /// after the mouth has opened, which works because the plant doesn't move in between.
    /// </summary>
    private Vector2 delta;
    private Pacing pacing;
    private AppearDisappear ad = null!;
    private SpriteRenderer sr = null!;
    private AnimatedElement ae = null!;
    private EnemyPlayerHelper eph = null!;
    private Collider teeth = null!;

    /// <summary>On a wall to its right, striking to the left.</summary>
    public static readonly Template Left = new("tonguePlantL", o => Build(o, facingRight: false));
    public static readonly Template Right = new("tonguePlantR", o => Build(o, facingRight: true));

    // Unlike all others it is built facing left, so its pictures are flipped.
    private static void Build(SceneObject o, bool facingRight)
    {
        var tongue = new SceneObject(TongueName) { LocalScale = new(RestingScale, 1) }
            .At(-Mouth, 0)
            .Tagged("Cloud")
            .In(Layers.CloudPlatform)
            .Add(new SpriteRenderer("tongueplant.tongue", EnemyParts.BodyOrder - 1) { Visible = false })
            .Add(new BoxCollider(TongueLength, 6, TongueLength / 2, 0) { OneWay = true, On = false });
        var tip = new SceneObject("barb")
            .At(-RestingTip, 0)
            .In(Layers.deadly)
            .Harmful()
            .Add(new SpriteRenderer("tongueplant.barb", EnemyParts.ShotOrder) { FlipX = true, Visible = false })
            .Add(new BoxCollider(7, 8, 3.5f, 0) { IsTrigger = true, On = false });
        // Mirroring the whole object turns the tongue, barb and colliders with it, so the local
        // numbers serve both directions.
        o.LocalScale = new Vector2(facingRight ? -1 : 1, 1);
        o.In(Layers.deadly)
            .Harmful()
            .Add(new BoxCollider(22, 20, 1, 0) { IsTrigger = true })
            .Add(new SpriteRenderer("tongueplant.slide", EnemyParts.BodyOrder) { FlipX = true })
            .Add(new AnimatedElement("tongueplant.slide"))
            .Add(NewEnemyBase.Untouchable())
            .Add(new EnemyPlayerHelper { maxVerticalDiff = 26, maxHorizontalDiff = 200 })
            .AppearsInPuff(0, large: true)
            .Add(new NewStickToWall { stickToLeft = facingRight, leftOffsetX = 14 })
            .Add(new TonguePlant { facingRight = facingRight, tongueObject = tongue, spikeObject = tip })
            .Add(tongue)
            .Add(tip);
    }

    private int Facing => facingRight ? 1 : -1;

    protected override void Started()
    {
        (ad, sr, ae) = (Get<AppearDisappear>()!, Get<SpriteRenderer>()!, Get<AnimatedElement>()!);
        (eph, teeth) = (Get<EnemyPlayerHelper>()!, Get<Collider>()!);
    }

    protected override void PhysicsStep()
    {
        bool visible = ad.isVisible();
        sr.Visible = teeth.On = visible;
        Fade(tongueObject, visible);
        Fade(spikeObject, visible);

        var way = new Vector2(0, goingUp ? 1 : -1);
        // A tongue across the way doesn't count as its end, and neither does a ray that hits
        // nothing.
        bool wayEnds = Scene.Physics.Ray(Position, way, TurnDistance, Layers.Ground).Object is { Name: not TongueName };
        if (wayEnds && pacing.Turns()) goingUp = !goingUp;
        // A running attack comes first and goes on even while the plant is hidden; being visible
        // is needed only to begin one.
        if (attacking) StepAttack();
        else if (visible && eph.isPlayerInFront(facingRight)) OpenMouth();
        else if (!pacing.Stands) Position += new Vector2(0, goingUp ? movementSpeed : -movementSpeed);
    }

    /// <summary>What can't be seen neither carries nor kills.</summary>
    private void Fade(SceneObject part, bool visible)
    {
        var picture = part.Get<SpriteRenderer>()!;
        picture.Alpha = HalvernUtils.slide(picture.Alpha, visible ? 1 : 0, Clock.Step / FadeTime);
        // The picture fades gradually, but the collider goes off in the same step in which the
        // plant is hidden. It also follows the picture's Visible flag, so ShowTongue needs to set
        // only that.
        part.Get<Collider>()!.On = visible && picture.Visible;
    }

    private void StepAttack()
    {
        // Clearing canPull first lets the tongue be pulled out just once in each attack.
        if (canPull && !eph.isPlayerInFront(facingRight))
        {
            canPull = false;
            pulledOut();
        }
        if (printing) Scene.Log.Line(ae.isFinished().ToString());
        // The struggle doesn't loop here. Each time its frames end, the barb gets a new shake and
        // the frames start over, until pulledOut clears wiggling.
        if (!wiggling || !ae.isFinished()) return;
        Scene.Tweens.ShakeScale(spikeObject, new(Wiggle, 0), WiggleTime, randomness: 10).InGameTime();
        ae.SwitchTo(struggleSprites, StruggleFps);
    }

    // ---- the attack, in its order

    private void OpenMouth()
    {
        var wall = Scene.Physics.Ray(Position, new Vector2(Facing, 0), Reach, Layers.Mask(Layers.scenery));
        // With no wall in reach attacking stays false, so the next step can try again.
        if (!wall)
        {
            Scene.Log.Line("no hit");
            return;
        }
        ae.SwitchTo(shootingSprites, BodyFps);
        attacking = true;
        delta = wall.Point - tongueObject.Position;
        After(OpenTime, shoot);
    }

    private void shoot()
    {
        ShowTongue(true);
        SoundManager.instance.playSoundInRange("sticky1", Position);
        spikeObject.LocalScale = spikeObject.LocalScale with { X = 1 };
        // Both directions give a negative localWay. With the wall 80 to the right, Facing is 1 and
        // delta.X is 80, so localWay is -80: the tongue scales to -10, the barb goes to -92, and
        // at 462.5 units a second both take about 0.17 seconds.
        float localWay = -Facing * delta.X, seconds = MathF.Abs(delta.X) / TongueSpeed;
        // Tongue and barb share one duration and a linear ease, so they arrive together, and one
        // callback is enough for both.
        Scene.Tweens.ScaleX(tongueObject, localWay / TongueLength, seconds).Ease(Ease.Linear).InGameTime().Then(stuck);
        Scene.Tweens.MoveLocalX(spikeObject, localWay - Mouth, seconds).Ease(Ease.Linear).InGameTime();
    }

    private void stuck()
    {
        SoundManager.instance.playSoundInRange("snowball_big", Position);
        EnemyEffects.Thud();
        Scene.Tweens.ShakeScale(spikeObject, new(Quiver, 0), QuiverTime).InGameTime().Then(wait);
        // Two things now run side by side: the shake leads through wait to canPull, at the
        // earliest 1.25 seconds from here, and the end of the struggle frames leads to wiggle.
        ae.SwitchTo(struggleSprites, StruggleFps, then: wiggle);
    }

    private void wait() => Scene.Tweens.After(this, StuckTime, readyToPull).RestingInPause();
    private void readyToPull() => canPull = true;

    private void wiggle()
    {
        if (!attacking) return;
        ae.SwitchTo(struggleSprites, StruggleFps);
        wiggling = true;
    }

    private void pulledOut()
    {
        SoundManager.instance.playSoundInRange("sticky2", Position);
        wiggling = false;
        ae.cb = null;       // one that slept through its struggle would begin it now
        // The tongue stays visible and solid while it shrinks; closeMouth hides it only after
        // SwallowTime.
        Scene.Tweens.ScaleX(tongueObject, RestingScale, PullTime).InGameTime().Then(closeMouth);
        Scene.Tweens.MoveLocalX(spikeObject, -RestingTip, PullTime).InGameTime();
    }

    private void closeMouth()
    {
        ae.SwitchTo(closingSprites, BodyFps, then: keepMoving);
        After(SwallowTime, hideTongue);
    }

    private void hideTongue() => ShowTongue(false);

    private void keepMoving()
    {
        // This releases PhysicsStep to pace again, or to strike at once if the player is back in
        // front.
        attacking = false;
        ae.init(idleSprites, BodyFps, looping: true);
    }

    private void ShowTongue(bool shown) => tongueObject.Get<SpriteRenderer>()!.Visible =
        spikeObject.Get<SpriteRenderer>()!.Visible = shown;
}
