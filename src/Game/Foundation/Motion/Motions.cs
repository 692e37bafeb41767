/*
 * Moves, turns or blinks scene objects in two ways. Blink, Bobbing and MovableObject hand a tween
 * to the scene and have no frame step, while MoveBreathe and RotateElement do their work in
 * FrameStep. Breathe is no component, so its owner has to call Move for each frame, with a
 * Function that turns the elapsed time into a distance. Breathe and MoveBreathe add that distance
 * to a stored starting position, not to the current one, so rounding errors don't pile up.
 */
namespace Plinder;

/// <summary>Shown and hidden in turn, in real time.</summary>
public sealed class Blink(float onTime, float offTime, bool playOnStart = true) : Component
{
    protected override void Started()
    {
        if (playOnStart) StartBlink();
    }

    /// <summary>
    /// Without a SpriteRenderer no tween is started.
    /// </summary>
    public void StartBlink()
    {
        if (Get<SpriteRenderer>() is not { } picture) return;
        picture.Visible = false;
        // The tween's part runs from 0 to 1 over one whole cycle, hidden time first. With offTime
        // 3 and onTime 1 the picture appears once part reaches 0.75, as 0.75 * 4 = 3.
        Scene.Tweens.Run(picture, offTime + onTime, part => picture.Visible = part * (offTime + onTime) >= offTime).Ease(Ease.Linear).Loop();
    }
}

/// <summary>Floats there and back for ever.</summary>
public sealed class Bobbing(Vector2 amount, float time, Func<float, float>? ease = null) : Component
{
    protected override void Started() =>
        Scene.Tweens.MoveLocal(Object, Object.LocalPosition + amount, time).Ease(ease ?? Ease.OutQuad).Loop(-1, Loops.BackAndForth);
}

/// <summary>How far and how fast something breathes; a whole breath takes 2π periods.</summary>
public readonly record struct Function(float amplitude, float period)
{
    public float GetDistance(float t) => amplitude * MathF.Sin(t / period);
}

/// <summary>Lets its owner breathe a child of his, a little with each frame.</summary>
public sealed class Breathe(SceneObject targetTransform)
{
    private readonly Vector2 initialPos = targetTransform.LocalPosition;
    private float timer;

    public bool CanMove() => targetTransform.Exists();
    public void Reset() => timer = 0;

    public void Move(Vector2 axis, Function f)
    {
        timer += targetTransform.Scene.Clock.Delta;
        targetTransform.LocalPosition = initialPos + axis * f.GetDistance(timer);
    }
}

public static class BreatheData
{
    public enum SinWaveMode { NORMAL, SMOOTH, QUICK }

    /// <summary>
    /// One full wave takes a theta of 2π in NORMAL, 4π in SMOOTH and π in QUICK.
    /// </summary>
    public static float GetSinWave(float theta, SinWaveMode mode) => mode switch
    {
        SinWaveMode.SMOOTH => MathF.Sin(theta / 2),
        SinWaveMode.QUICK => 1.5f * MathF.Sin(2 * theta),
        _ => MathF.Sin(theta)
    };
}

/// <summary>Sways about its place by itself.</summary>
public sealed class MoveBreathe : Component
{
    public float amplitude, period = 1;
    public BreatheData.SinWaveMode sinWaveMode;
    public Vector2 targetAxis = Vector2.UnitY;
    public bool startOnBoot = true;
    private bool canMove;
    private float timer;
    private Vector2 initialPos;

    protected override void Started()
    {
        initialPos = Object.LocalPosition;
        if (startOnBoot) PlayMove();
    }

    protected override void FrameStep()
    {
        if (!canMove) return;
        timer += Clock.Delta;
        Object.LocalPosition = initialPos + targetAxis * amplitude * BreatheData.GetSinWave(timer / period, sinWaveMode);
    }

    public void PlayMove()
    {
        StopMove();
        canMove = true;
    }

    public void PauseMove() => canMove = false;
    public void ResumeMove() => canMove = true;

    /// <summary>
    /// Needs initialPos, which Started records; PlayMove passes through here too, so each play
    /// begins at the centre of the sway.
    /// </summary>
    public void StopMove()
    {
        canMove = false;
        Object.LocalPosition = initialPos;
        timer = 0;
    }
}

/// <summary>Drifts by and begins again, each time at another height.</summary>
public sealed class MovableObject(Vector2 targetPosition, float duration = 1, float verticalRandomness = 10) : Component
{
    private Vector2 originalPosition;

    protected override void Started()
    {
        originalPosition = Object.LocalPosition;
        Drift(From());
    }

    /// <summary>
    /// Measured from the original place, not the last one, so the random heights never add up.
    /// </summary>
    private Vector2 From() => originalPosition + new Vector2(0, Chance.Range(-verticalRandomness, verticalRandomness));

    /// <summary>
    /// Calls itself again from Then instead of looping the tween, because each round needs a new
    /// height.
    /// </summary>
    private void Drift(Vector2 from) =>
        Scene.Tweens.MoveLocal(Object, from + targetPosition, duration).Ease(Ease.Linear).Then(() =>
        {
            Object.LocalPosition = From();
            Drift(Object.LocalPosition);
        });
}

/// <summary>Spins by so many degrees a frame, or a second.</summary>
public sealed class RotateElement(float anglePerFrame, bool timeBased = false) : Component
{
    /// <summary>
    /// Counted by frames, the speed follows the frame rate: 2 makes 120 degrees a second at 60
    /// frames.
    /// </summary>
    protected override void FrameStep() => Object.LocalAngle += anglePerFrame * (timeBased ? Clock.Delta : 1);
}
