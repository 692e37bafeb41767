namespace Plinder;

/// <summary>
/// Plays frames on its object's renderer by itself. At the end of a one-shot it calls back once, then hides, rewinds or
/// destroys itself, as set.
/// </summary>
[Order(100)]    // after whoever owns it, so that a change shows in the same step
public sealed class AnimatedElement : Component
{
    public List<Look> animationSprites = [];
    public float animationFPS = 10;
    public bool looping = true;
    public bool playBackwards;
    public bool started = true;
    public bool resetAtEnd, destroyAtEnd, disableOnFinish;
    public bool disableSpriteRenderererWhenNotActive;
    /// <summary>Shows nothing after each switching on, until its owner starts it.</summary>
    public bool stopOnEnabled;
    /// <summary>The owner calls an init himself; else the first frame starts over from the fields above.</summary>
    public bool ignoreInitStart;
    public bool useNormalUpdateWhenTimeScaleZero;
    public bool useRealTime;
    /// <summary>Called once when a one-shot ends, then forgotten.</summary>
    public Action? cb;
    public int currentFrame;

    public readonly FrameAnimation anim = new();
    private SpriteRenderer? renderer;

    public AnimatedElement() { }

    /// <summary>All frames of a sprite, at the rate its sheet gives.</summary>
    public AnimatedElement(string sprite)
    {
        animationSprites = [.. Look.All(sprite)];
        if (SpriteSheets.Shared.Find(sprite) is { } sheet) (animationFPS, looping) = (sheet.Fps, sheet.Loop);
    }

    public SpriteRenderer? sr => renderer ??= Get<SpriteRenderer>();

    protected override void Enabled()
    {
        if (!stopOnEnabled) return;
        stop();
        if (sr != null) sr.Name = null;
    }

    protected override void Started()
    {
        if (playBackwards) reverse();
        if (!ignoreInitStart) init();
        ShowWhenStarted();
    }

    protected override void PhysicsStep() => Play();

    protected override void FrameStep()
    {
        if (useNormalUpdateWhenTimeScaleZero && !Clock.Runs) Play();
    }

    private void Play()
    {
        if (!started || sr == null) return;
        anim.UpdateAnimation(sr);
        currentFrame = anim.index;
        if (looping || !anim.IsFinished()) return;

        var call = cb;
        cb = null;
        call?.Invoke();
        if (disableOnFinish) sr.Visible = false;
        if (resetAtEnd)
        {
            anim.Reset();
            anim.UpdateAnimation(sr);
            started = false;
        }
        if (destroyAtEnd) Object.Destroy();
    }

    public void init() => init([.. animationSprites], animationFPS, looping, useRealTime || anim.useRealTime);

    public void init(Look[] sprites, float fps, bool looping)
    {
        this.looping = looping;
        anim.Init(sprites, fps, looping);
    }

    public void init(Look[] sprites, float fps, bool looping, bool realTime)
    {
        anim.useRealTime = realTime;
        init(sprites, fps, looping);
    }

    public void ReplaceFrames(Look[] sprites) => init(sprites, animationFPS, looping, useRealTime);

    public void start()
    {
        anim.Reset();
        started = true;
        ShowWhenStarted();
    }

    public void start(float starting_frame)
    {
        start();
        anim.setAnimationToFrame(starting_frame);
    }

    public void stop()
    {
        started = false;
        ShowWhenStarted();
    }

    public void reset() => anim.Reset();
    public void reverse() => animationSprites.Reverse();
    public void setFrame(SpriteRenderer renderer, int i) => anim.setAnimationAndSpriteToFrame(renderer, i);
    public bool isFinished() => started && anim.IsFinished();
    public int getCurrentFrame() => anim.index;

    public void setColor(Rgba colour)
    {
        if (sr != null) sr.Tint = colour;
    }

    private void ShowWhenStarted()
    {
        if (disableSpriteRenderererWhenNotActive && sr != null) sr.Visible = started;
    }
}
