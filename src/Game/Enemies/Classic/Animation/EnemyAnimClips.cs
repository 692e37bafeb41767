namespace Plinder;

/// <summary>
/// The controller of a species whose <see cref="Animator"/> draws it, and which dies of its first stomp. It hides the picture on
/// the enemy's own object during the puff, and holds the clips while the enemy is held.
/// </summary>
/// <param name="otherPictures">Those on its children, which are hidden too.</param>
public class EnemyAnimClips(params SpriteRenderer[] otherPictures) : EnemyAnimBase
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
        foreach (var picture in otherPictures) picture.Visible = IsVisible;
    }

    public override void setStompAnimation() => EnemyEffects.Stomp.CopyInWorld(null, Position + puffOffset);

    public override void StopAll()
    {
        base.StopAll();
        if (Get<Animator>() is { } clips) clips.Speed = 0;
    }

    public override void ResumeAll()
    {
        base.ResumeAll();
        if (Get<Animator>() is { } clips) clips.Speed = 1;
    }
}
