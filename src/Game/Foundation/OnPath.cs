namespace Plinder;

/// <summary>Keeps the path's clock for whoever rides it. The chunk builder hands the path over.</summary>
public sealed class OnPath : Component
{
    public HalvernPath? path;
    public int speed = 35;
    /// <summary>The rider may aim at places along the path.</summary>
    public bool canHaveTarget;

    public void init()
    {
        if (path == null) return;
        if (canHaveTarget) path.CalculateBetweenPoints();
        path.speed = speed;
        path.CacheSpeed(speed);
    }

    protected override void PhysicsStep()
    {
        if (IsPlaying()) Play();
    }

    public void Play() => path?.UpdateTimer();

    public void Stop()
    {
        if (path != null) path.speed = 0;
    }

    public void Resume()
    {
        if (path != null) path.speed = speed;
    }

    public bool IsPlaying() => path is { speed: not 0 };
}
