namespace Plinder;

/// <summary>
/// Pictures shown one after another. The frame follows from the time since the start, never from counting, so it keeps its
/// rate whoever steps it how often; restarting just moves the start.
/// </summary>
public sealed class FrameAnimation
{
    // A share of a frame that is forgiven, so that "go to frame 4" never shows frame 3 for lack of a last digit.
    private const float Forgiven = 0.01f;

    public Look[] sprites = [];
    public float framesPerSecond;
    public float startTime;
    public bool loop;
    /// <summary>The frame of the last update. A one-shot that is updated without a renderer counts on past its end.</summary>
    public int index;
    /// <summary>Seconds by which the pictures run ahead; the end comes no earlier for it.</summary>
    public float offset;
    /// <summary>Runs on while the game's time stands still.</summary>
    public bool useRealTime;
    /// <summary>The animation's real time leaves out the pauses.</summary>
    public bool restsInPause;
    private int lastIndex;
    private float lastNow;

    /// <summary>All frames of a sprite, at the rate that its sheet gives, and looping if that says so.</summary>
    public static FrameAnimation Of(string sprite, bool backwards = false)
    {
        var sheet = SpriteSheets.Shared.Find(sprite);
        var frames = Look.All(sprite);
        if (backwards) Array.Reverse(frames);
        return new FrameAnimation { sprites = frames, framesPerSecond = sheet?.Fps ?? 0, loop = sheet?.Loop ?? false };
    }

    public void Init(Look[] sprites, float framesPerSecond, bool loop)
    {
        this.sprites = sprites;
        this.framesPerSecond = framesPerSecond;
        this.loop = loop;
        startTime = Now();
    }

    public void Init(Look[] sprites, float framesPerSecond, bool loop, bool useRealTime)
    {
        this.useRealTime = useRealTime;
        Init(sprites, framesPerSecond, loop);
    }

    /// <summary>
    /// Draws the frame of the moment, or the one to hold. A one-shot draws only changes, and not its first frame.
    /// </summary>
    public void UpdateAnimation(SpriteRenderer renderer, int frameToHold = -1)
    {
        if (sprites.Length == 0) return;
        if (frameToHold != -1)
        {
            Animate(renderer, frameToHold);
            return;
        }
        var frame = Math.Max(FrameNow(offset), 0);
        if (!loop)
        {
            index = Math.Min(frame, sprites.Length - 1);
            if (index == lastIndex) return;
            lastIndex = index;
        }
        Animate(renderer, loop ? frame : index);
    }

    /// <summary>Draws the frame of the moment. True when a one-shot is over.</summary>
    public bool PlayOn(SpriteRenderer renderer)
    {
        UpdateAnimation(renderer);
        return IsFinished();
    }

    /// <summary>Moves <see cref="index"/> and draws nothing.</summary>
    public void UpdateAnimation()
    {
        var frame = FrameNow(offset);
        index = sprites.Length > 0 && (loop || frame < sprites.Length) ? frame % sprites.Length : frame;
    }

    public void Animate(SpriteRenderer renderer, int i)
    {
        index = Math.Max(i, 0) % sprites.Length;
        renderer.Show(sprites[index]);
    }

    public bool IsFinished() => !loop && FrameNow() >= sprites.Length;
    public bool IsHalfway() => !loop && FrameNow() >= sprites.Length / 2;
    /// <summary>The last frame is showing.</summary>
    public bool IsFinishing() => !loop && FrameNow() + 1 == sprites.Length;

    public void Reset() => startTime = Now();
    /// <summary>Takes a one-shot to its end.</summary>
    public void End() => setAnimationToFrame(sprites.Length + 1);

    /// <summary>From the beginning, with its first frame on show at once.</summary>
    public void Restart(SpriteRenderer renderer)
    {
        Reset();
        lastIndex = 0;
        if (sprites.Length > 0) Animate(renderer, 0);
    }

    public void setAnimationToFrame(float frame) =>
        startTime = Now() + offset - (framesPerSecond == 0 ? 0 : frame / framesPerSecond);

    public void setAnimationAndSpriteToFrame(SpriteRenderer renderer, float frame)
    {
        setAnimationToFrame(frame);
        UpdateAnimation(renderer, (int)frame);
    }

    public void setFrameOffset(float seconds) => offset = seconds;
    public void setFramerate(float rate) => framesPerSecond = rate;
    public void ActivateRealTime() => useRealTime = true;
    public bool Looping => loop;
    public int Index => index;
    public int getIndex() => index;
    public string GetName() => sprites[0].Sprite;

    private int FrameNow(float ahead = 0) => (int)((Now() - startTime + ahead) * framesPerSecond + Forgiven);

    private float Now()
    {
        var clock = Scene.Current.Clock;
        var now = !useRealTime ? clock.Game : restsInPause ? clock.Unpaused : clock.Real;
        // The clock starts again with each scene: an animation that outlives one goes on where it was.
        if (now < lastNow - 0.1f) startTime += now - lastNow;
        return lastNow = now;
    }
}
