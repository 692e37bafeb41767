namespace Plinder;

/// <summary>
/// The controller of an enemy whose sprite something else looks after. It draws only the puffs, and never ends a stomp.
/// </summary>
public sealed class EnemyAnimStatic(params SpriteRenderer[] otherPictures) : EnemyAnimClips(otherPictures)
{
    private const float PulseHeight = 0.4f, PulseRate = 10;

    public float startTime;

    protected override void Started()
    {
        base.Started();
        startTime = Clock.Process;
    }

    public override void updateAnimation()
        => Object.LocalScale = Object.LocalScale with { Y = 1 + MathF.Abs(PulseHeight * MathF.Sin(PulseRate * Clock.Process)) };
}
