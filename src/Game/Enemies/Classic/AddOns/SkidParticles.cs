namespace Plinder;

/// <summary>On a child of a walker: runs the child's emitter from the start of a turn until the walker walks again.</summary>
public sealed class SkidParticles : Component
{
    private EnemyWalking walking = null!;
    private bool playing;

    protected override void Created() => walking = Object.GetInParents<EnemyWalking>()!;

    protected override void FrameStep()
    {
        // One that dies in the turn never walks again.
        bool changes = playing
            ? walking.state == EnemyBase.STATE.WALKING || walking.dead
            : walking.state == EnemyBase.STATE.TURNING;
        if (!changes) return;
        playing = !playing;
        Get<ConstantParticles>()!.Play(playing);
    }
}
