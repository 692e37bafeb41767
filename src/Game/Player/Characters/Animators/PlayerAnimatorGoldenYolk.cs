namespace Plinder;

/// <summary>Goldie's roll is a beat of his wings; when he has fallen for a moment he holds them up.</summary>
public sealed class PlayerAnimatorGoldenYolk : PlayerAnimatorRolling
{
    private readonly FrameAnimation drop = new();

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        PlayerInitAnimation(AnimState.DROP, drop, player.dropSprites, Fps, loop: true);
    }

    protected override FrameAnimation InTheAir() => player.IsSuperYolkVelocityAscending() ? player.rolling : drop;
}
