namespace Plinder;

/// <summary>What four of the special characters share: a slower roll, which every jump begins anew.</summary>
public abstract class PlayerAnimatorRolling : PlayerAnimatorDefault
{
    /// <summary>Also that of the moves that only they have.</summary>
    protected const float Fps = 24;

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        player.rolling.setFramerate(Fps);
    }

    public override void ExtraResetRollingAnimation() => ResetRollingAnimation();
}
