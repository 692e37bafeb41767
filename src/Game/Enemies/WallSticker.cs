namespace Plinder;

/// <summary>
/// Keeps an enemy at the wall beside it: once while its puff still hides it, then every few frames until it dies.
/// </summary>
public abstract class WallSticker : Component
{
    private const int framesBetween = 10;

    private bool initialised;
    private int frameCounter;
    private Vector2? lastOffset;

    protected abstract bool IsStillHidden { get; }
    protected abstract bool IsDead { get; }

    public abstract void Stick();

    protected override void FrameStep()
    {
        if (!initialised && IsStillHidden)
        {
            initialised = true;
            Stick();
        }
        if (frameCounter > framesBetween)
        {
            if (!IsDead) Stick();
            frameCounter = 0;
        }
        frameCounter++;
    }

    /// <summary>Without a wall in reach it goes back to where it stuck last; if it never did, it stays.</summary>
    protected Hit StickTo(int side, float reach, float gap)
    {
        // From a step back: one that is placed on a corner of its wall would look straight through it.
        var wall = Scene.Physics.Ray(
            Position - new Vector2(side, 0), new Vector2(side, 0), reach + 1, Layers.Mask(Layers.scenery));
        if (wall) lastOffset = wall.Point - new Vector2(side * gap, 0);
        Position = lastOffset ?? Position;
        return wall;
    }
}
