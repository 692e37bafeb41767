namespace Plinder;

/// <summary>The trigger that turns an <see cref="IceDropper"/> back at walls.</summary>
public sealed class WallBounce : Component
{
    protected override void TriggerEntered(Collider other) => Bounce(other);

    /// <summary>Back from a drop it picks a way by chance, also into a wall that it touches already.</summary>
    protected override void TriggerStays(Collider other) => Bounce(other);

    private void Bounce(Collider other)
    {
        if (HalvernUtils.IsLayerInMask((int)Layers.Ground, other.Object.Layer))
            Object.GetInParents<IceDropper>()?.ChangeDirection((other.Min + other.Max) / 2);
    }
}
