using static Plinder.MuscleYolk;

namespace Plinder;

/// <summary>The player's own lists show Protein big; this has the small twin of each, his blows, and his changes of size.</summary>
public sealed class PlayerAnimatorMuscleYolk : PlayerAnimatorDefault
{
    private const float fps = 25, piledriverFPS = 60;

    private readonly FrameAnimation dropkick = new(), punch = new(), piledriver = new();
    private readonly FrameAnimation transformationBigStart = new();
    private readonly FrameAnimation transformationSmallHit = new(), transformationSmallFalling = new(), transformationSmallGrounded = new();
    private readonly Dictionary<FrameAnimation, FrameAnimation> small = [];

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        dropkick.Init(player.dropkickSprites, fps, loop: false);
        punch.Init(player.punchSprites, fps, loop: false);
        piledriver.Init(player.piledriverSprites, piledriverFPS, loop: false);
        transformationBigStart.Init(player.transformationBigStartSprites, fps, loop: false);
        transformationSmallHit.Init(player.transformationSmallHitSprites, fps, loop: false);
        transformationSmallFalling.Init(player.transformationSmallFallingSprites, fps, loop: false);
        transformationSmallGrounded.Init(player.transformationSmallGroundedSprites, fps, loop: false);
        AddTwin(player.running, player.smallYolkRunningSprites);
        AddTwin(player.slide, player.smallYolkSlideSprites);
        AddTwin(player.jump, player.smallYolkJumpSprites);
        AddTwin(player.fall, player.smallYolkFallSprites);
        AddTwin(player.rolling, player.smallYolkRollingSprites);
        AddTwin(player.death, player.smallYolkDeathSprites);
        AddTwin(player.respawn, player.smallYolkRespawnSprites);
        AddTwin(player.finish, player.smallYolkFinishSprites);
    }

    private void AddTwin(FrameAnimation big, Look[] sprites) => (small[big] = new()).Init(sprites, big.framesPerSecond, big.loop);

    private FrameAnimation InHisSize(FrameAnimation animation)
        => player.muscleYolkCurrentState == TransformationState.SMALL ? small.GetValueOrDefault(animation, animation) : animation;

    public override void UpdateGraphics()
    {
        if (player.IsMuscleYolkTransforming()) UpdateThisAnimation(Transformation());
        else if (player.isMuscleYolkAttacking) UpdateThisAnimation(Blow());
        else base.UpdateGraphics();
    }

    private FrameAnimation Transformation() => player.muscleYolkSmallState switch
    {
        SmallState.HIT => transformationSmallHit,
        SmallState.FALLING => transformationSmallFalling,
        SmallState.GROUNDED => transformationSmallGrounded,
        _ => transformationBigStart,
    };

    private FrameAnimation Blow() => player.muscleYolkCurrentAttack switch
    {
        MuscleYolk.Attack.DROPKICK => dropkick,
        MuscleYolk.Attack.PUNCH => punch,
        _ => piledriver,
    };

    public override void ResetAttackAnimations()
    {
        dropkick.Reset();
        punch.Reset();
        piledriver.Reset();
    }

    public override void ResetTransformationAnimations()
    {
        transformationBigStart.Reset();
        transformationSmallHit.Reset();
        transformationSmallFalling.Reset();
        transformationSmallGrounded.Reset();
    }

    /// <summary>Both sizes: a death ends a transformation after it has begun its pictures.</summary>
    protected override void PlayerResetAnimation(FrameAnimation animation)
    {
        animation.Reset();
        small[animation].Reset();
    }

    public override bool IsPlayerRollingFinished() => InHisSize(player.rolling).IsFinished();
    public override bool IsPlayerDeathFinished() => InHisSize(player.death).IsFinished();
    public override bool IsPlayerRespawnFinished() => InHisSize(player.respawn).IsFinished();

    public override Look[] SpritesOf(FrameAnimation animation) => InHisSize(animation).sprites;

    protected override void PlayerUpdateAnimation(FrameAnimation animation, int holdFrame = -1)
        => base.PlayerUpdateAnimation(InHisSize(animation), holdFrame);
}
