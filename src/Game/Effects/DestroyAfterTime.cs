namespace Plinder;

public sealed class DestroyAfterTime : Component
{
    public float time = 1;

    protected override void Started() => After(time, Object.Destroy);
}
