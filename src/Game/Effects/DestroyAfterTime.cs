namespace Plinder;

/// <summary>Ends its object so many seconds of game time after its start.</summary>
public sealed class DestroyAfterTime : Component
{
    public float time = 1;

    protected override void Started() => After(time, Object.Destroy);
}
