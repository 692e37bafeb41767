namespace Plinder;

/// <summary>
/// A sterner <see cref="SquasherTest"/>: whatever enters it crushes, be it a trigger or a bumper, unless he is invincible.
/// </summary>
public sealed class SquasherTriggerTest : Component
{
    /// <summary>Frames during which nothing crushes him.</summary>
    public static int squasherFrameDelay;

    protected override void FrameStep()
    {
        if (squasherFrameDelay > 0) squasherFrameDelay--;
    }

    protected override void TriggerEntered(Collider other)
    {
        if (squasherFrameDelay > 0 || other.Object.Layer == Layers.CloudPlatform || other.Get<IgnoreSquashedDeath>() != null)
            return;
        Scene.Log.Line("squashed to death");
        if (Player.instance is { } player && !player.IsInvincible()) player.StartDeath(forceDeath: true);
    }
}
