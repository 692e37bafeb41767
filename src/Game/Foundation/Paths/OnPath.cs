namespace Plinder;

/// <summary>Keeps the path's clock for the object that rides it. The chunk builder hands the path over.</summary>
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

    /// <summary>
    /// Where somebody on a path is now; nothing without a path, or while it stands still. Ask once a physics step.
    /// </summary>
    public static Vector2? PlaceOf(SceneObject rider)
    {
        if (rider.Get<OnPath>() is not { path: { } path } on || !on.IsPlaying()) return null;
        var place = path.getPosition();
        return new Vector2(float.IsNaN(place.X) ? -1000 : place.X, float.IsNaN(place.Y) ? 0 : place.Y);
    }

    public bool IsPlaying() => path is { speed: not 0 };
}
