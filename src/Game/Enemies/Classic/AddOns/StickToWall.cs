namespace Plinder;

/// <summary>Keeps a classic enemy at the wall on one side of it.</summary>
public sealed class StickToWall : WallSticker
{
    private const float reach = 1000, gap = 13.5f;

    /// <summary>Its wall is on the right, else on the left.</summary>
    public bool nearestRight;

    protected override bool IsStillHidden
        => Get<EnemyAnimBase>() is { playingAppear: EnemyAnimBase.EFFECT_STATE.APPEARING_NOT_VISIBLE };
    protected override bool IsDead => Get<EnemyBase>() is { dead: true };

    public override void Stick() => StickTo(nearestRight ? 1 : -1, reach, gap);
}
