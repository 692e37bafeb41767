namespace Plinder;

/// <summary>
/// The controller of a species whose <see cref="Animator"/> draws it, and which dies of its first stomp. It hides the picture on
/// the enemy's own object during the puff, and holds the clips while the enemy is held.
/// </summary>
public sealed class EnemyAnimClips : EnemyAnimBase
{
    protected override void Started()
    {
        base.Started();
        HideInPuff();
    }

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        HideInPuff();
    }

    private void HideInPuff()
    {
        if (spriteRenderer != null) spriteRenderer.Visible = IsVisible;
    }

    public override void setStompAnimation() => EnemyEffects.Stomp.CopyInWorld(null, Position);

    public override void StopAll()
    {
        base.StopAll();
        Get<Animator>()!.Speed = 0;
    }

    public override void ResumeAll()
    {
        base.ResumeAll();
        Get<Animator>()!.Speed = 1;
    }
}
