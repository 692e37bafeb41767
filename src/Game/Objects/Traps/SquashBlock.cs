/*
 * Moves a block along its path, either riding with it or driven by its own count of progress on
 * one segment at a time. An accelerated block goes through a cycle in PhysicsStep: rest, move,
 * arrive, play the impact in Slam, then Rest and ChooseNext set up the next stretch. The flags
 * shaking and goingForward carry that cycle from step to step, and startTime tells how long the
 * rest has lasted. A retracting block goes out and back on a segment and has face animations for
 * both ways. A block that does not play on awake does nothing until StartMovement.
 */
namespace Plinder;

/// <summary>
/// A heavy block on a path. One kind rests, speeds up and slams into the end of each stretch; one grows angry, strikes out
/// and slides back; one just rides. What it presses against something dies of that, not of the block.
/// </summary>
public sealed class SquashBlock : Component
{
    private const float faceTime = 0.75f, trembleTime = 0.5f, heavier = 0.3f, slideBack = 1;
    /// <summary>From the middle of its place to the wall behind.</summary>
    private const float poleRoot = 16;
    private const float recoil = 3, impactPart = 0.2f, heardAbove = 64;

    public bool acceleratedBlock, retractingBlock;
    public SceneObject? puffObject;
    public string soundName = "stomp";
    public Vector2 offset, puffHorizontalOffset = new(0, -24), puffVerticalOffset = new(0, -24);
    /// <summary>Seconds of rest at each end.</summary>
    public float delay = 2;
    public bool looping = true, playOnAwake = true;
    public Look[] angryNormalVerticalSprites = [], normalAngryVerticalSprites = [];
    public Look[] normalAngryHorizontalSprites = [], angryNormalHorizontalSprites = [];
    public int angryNormalVerticalFPS = 10, normalAngryVerticalFPS = 10;
    public int normalAngryHorizontalFPS = 10, angryNormalHorizontalFPS = 10;
    public SpriteRenderer? sr;
    /// <summary>The pole that it strikes out on. It shows why the block stops in the air, and that it will be back.</summary>
    public SpriteRenderer? pole;

    private readonly FrameAnimation angryNormalVertical = new(), normalAngryVertical = new();
    private readonly FrameAnimation normalAngryHorizontal = new(), angryNormalHorizontal = new();
    /// <summary>
    /// progress is the way made on the current segment and delta what the next step adds to it;
    /// shakingProgress is the part of the impact that is over. startTime is when the last rest
    /// began, on the game clock.
    /// </summary>
    private float startTime, progress, delta, shakingProgress;
    private int currentSegment;
    private bool goingForward, shaking, started, animatingFace;
    private Vector2 initialLocalPosition;
    private Body body = null!;

    protected override void Started()
    {
        body = Get<Body>()!;
        started = playOnAwake;
        initialLocalPosition = Object.LocalPosition;
        // A picture that was handed over is kept, since it may sit on a child, where this search
        // on the block's own object is not meant to reach.
        sr ??= Get<SpriteRenderer>();
        startTime = Clock.Game;
        shaking = goingForward = true;
        // Only ShowFace plays these animations, and it is called for retracting blocks alone.
        if (!retractingBlock) return;
        angryNormalVertical.Init(angryNormalVerticalSprites, angryNormalVerticalFPS, loop: false);
        normalAngryVertical.Init(normalAngryVerticalSprites, normalAngryVerticalFPS, loop: false);
        normalAngryHorizontal.Init(normalAngryHorizontalSprites, normalAngryHorizontalFPS, loop: false);
        angryNormalHorizontal.Init(angryNormalHorizontalSprites, angryNormalHorizontalFPS, loop: false);
    }

    public bool Waits => !started;

    /// <summary>Wakes one that waits, as the eye of a blade does.</summary>
    public void StartMovement() => started = true;

    protected override void PhysicsStep()
    {
        if (!started) return;
        var path = Get<OnPath>()?.path;
        // This comes before the tests below, so the hook is let go in a rest too, and on a path
        // whose speed is 0.
        if (path != null) Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "block is on the move");
        if (path is not { speed: not 0 })
        {
            Object.LocalPosition = initialLocalPosition + offset;
            return;
        }
        StretchPole();
        if (!acceleratedBlock)
        {
            MoveTo(OnPath.PlaceOf(Object)!.Value + offset);
            return;
        }
        var place = path.getPositionOnSegment(progress, currentSegment, goingForward) + offset;
        MoveTo(place);
        if (path.isPositionOnSegmentFinished(progress, currentSegment, goingForward))
        {
            // shaking is still set on arrival, so the block stays for the impact and progress
            // stands still. Once Slam has cleared it, the next step passes on to Rest. A
            // retracting block that comes home has no impact: ChooseNext has cleared shaking, or
            // looping is off.
            if (shaking && (goingForward || looping))
            {
                Slam(path, place);
                return;
            }
            Rest();
            ChooseNext(path);
        }
        // With a delay of 2 a retracting block starts its face after 1.25 seconds. The other kind
        // lights up and trembles after 1.5, and stops trembling when it sets off.
        float rested = Clock.Game - startTime;
        if (retractingBlock && rested > delay - faceTime) ShowFace(path);
        else if (!retractingBlock && sr != null) Threaten(sr, rested > delay - trembleTime, rested <= delay);
        if (rested <= delay) return;
        // delta is added before it grows, so the steps out are 0, 0.3, 0.6 and so on, 13.5 in all
        // after ten. On the slide back they are 0 and then 1.
        progress += delta;
        delta = retractingBlock && !goingForward ? slideBack : delta + heavier;
    }

    private void StretchPole()
    {
        var way = Object.LocalPosition - initialLocalPosition;
        // Without any distance there is no heading, so the pole keeps its last angle and length.
        if (pole == null || way == default) return;
        pole.Object.LocalAngle = Steering.Heading(way);
        pole.Tiles = new Vector2(1, (way.Length() + poleRoot) / pole.Sprite!.Height);
    }

    /// <summary>
    /// Places on the path are local, but the body wants world space. Only the parent's position is
    /// added, not its turn or scale.
    /// </summary>
    private void MoveTo(Vector2 place) => body.MoveTo(place + (Object.Parent?.Position ?? default));

    private void Rest()
    {
        shaking = true;
        progress = delta = 0;
        startTime = Clock.Game;
        animatingFace = false;
    }

    private void ChooseNext(HalvernPath path)
    {
        int last = path.getNumberOfSegments() - 1;
        if (goingForward)
        {
            // A looping retractor stays on its segment and just turns round. A block that does not
            // retract takes them in order: three on an open path give 0, 1, 2, 2, 1, 0, 0, because
            // turning round keeps the segment.
            if (retractingBlock && looping) shaking = goingForward = false;
            else if (currentSegment < last) currentSegment++;
            else if (path.loop) currentSegment = 0;
            else goingForward = false;
        }
        else if (retractingBlock)
        {
            // Home again after its one strike, it waits for the next StartMovement.
            if (!looping) started = false;
            goingForward = true;
        }
        else if (currentSegment > 0) currentSegment--;
        else if (path.loop) currentSegment = last;
        else goingForward = true;
    }

    /// <summary>The block's face lights up before it strikes and stays lit until it rests.</summary>
    private void Threaten(SpriteRenderer picture, bool awake, bool waits)
    {
        picture.Frame = awake ? 1 : 0;
        picture.Object.Tremble(awake && waits);
    }

    private void ShowFace(HalvernPath path)
    {
        var face = (goingForward, path.isSegmentHorizontal(currentSegment)) switch
        {
            (true, true) => normalAngryHorizontal,
            (true, false) => normalAngryVertical,
            (false, true) => angryNormalHorizontal,
            _ => angryNormalVertical,
        };
        // Rest clears animatingFace, so the first call in each rest rewinds the face and the later
        // ones play it.
        if (!animatingFace) face.Reset();
        else if (sr != null) face.UpdateAnimation(sr);
        animatingFace = true;
    }

    /// <summary>One of the six steps of an impact.</summary>
    private void Slam(HalvernPath path, Vector2 place)
    {
        var way = path.getNormalizedDirectionOfSegment(currentSegment, goingForward);
        // The sine takes it off the wall and back: 0, 1.8, 2.9, 2.9, 1.8, 0 units. One on a pole
        // does not bounce.
        if (!retractingBlock) MoveTo(place - way * recoil * MathF.Sin(MathF.PI * shakingProgress));
        if (shakingProgress == 0)
        {
            if (Scene.Drawing.MainCamera is { } camera && Position.Y < camera.Top + heardAbove)
            {
                SoundManager.instance.playSound(soundName, 0.8f);
                Shake.Instance?.DoShakeRotation(duration: 0.2f, strength: 3, vibrato: 100);
            }
            Puff(way);
        }
        shakingProgress += impactPart;
        if (shakingProgress <= 1) return;
        shakingProgress = 0;
        shaking = false;
    }

    /// <summary>Dust on the side that struck.</summary>
    private void Puff(Vector2 way)
    {
        if (puffObject == null) return;
        puffObject.Get<AnimatedElement>()?.start();
        const float straight = 0.95f;
        // The offset points down and is turned with the dust, so a strike to the right, at 90
        // degrees, moves (0, -16) to (16, 0). A slanting strike leaves the dust in the middle.
        var (off, angle) = way switch
        {
            { Y: > straight } => (puffVerticalOffset, 180f),
            { Y: < -straight } => (puffVerticalOffset, 0f),
            { X: > straight } => (puffHorizontalOffset, 90f),
            { X: < -straight } => (puffHorizontalOffset, -90f),
            _ => (default, 0f),
        };
        puffObject.LocalAngle = angle;
        puffObject.LocalPosition = HalvernUtils.RotateVec2(off, angle);
        puffObject.SkipBlending();
    }
}
