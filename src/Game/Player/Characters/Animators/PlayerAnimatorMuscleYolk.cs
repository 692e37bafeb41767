/*
 * Keeps a second set of animations in own, keyed by state, beside the big ones that the base class
 * loads. RefreshCharacter fills it and must run before anything is drawn or reset, as most lookups
 * throw on a missing state. UpdateGraphics shows a change of size before a blow, and a blow before
 * the common moves. InHisSize swaps a common move for its small twin.
 */
using static Plinder.MuscleYolk;

namespace Plinder;

/// <summary>
/// The player's own lists show Protein big; this has the small twin of each, his blows, and his changes of size.
/// </summary>
public sealed class PlayerAnimatorMuscleYolk : PlayerAnimatorDefault
{
    private const float fps = 25, piledriverFPS = 60;

    /// <summary>What only he has: the blows, the changes of size, and each common move as he makes it when he is small.</summary>
    private readonly Dictionary<AnimState, FrameAnimation> own = [];

    public override void RefreshCharacter()
    {
        // The base goes first: AddTwin looks up each big animation's state and copies its rate and
        // loop.
        base.RefreshCharacter();
        AddPose(AnimState.DROPKICK, player.dropkickSprites);
        AddPose(AnimState.PUNCH, player.punchSprites);
        AddPose(AnimState.PILEDRIVER, player.piledriverSprites, piledriverFPS);
        AddPose(AnimState.TRANSFORMATION_BIG_START, player.transformationBigStartSprites);
        AddPose(AnimState.TRANSFORMATION_BIG_FALLING, player.transformationBigFallingSprites);
        AddPose(AnimState.TRANSFORMATION_BIG_GROUNDED, player.transformationBigGroundedSprites);
        AddPose(AnimState.TRANSFORMATION_SMALL_HIT, player.transformationSmallHitSprites);
        AddPose(AnimState.TRANSFORMATION_SMALL_FALLING, player.transformationSmallFallingSprites);
        AddPose(AnimState.TRANSFORMATION_SMALL_GROUNDED, player.transformationSmallGroundedSprites);
        AddTwin(player.running, player.smallYolkRunningSprites);
        AddTwin(player.slide, player.smallYolkSlideSprites);
        AddTwin(player.jump, player.smallYolkJumpSprites);
        AddTwin(player.fall, player.smallYolkFallSprites);
        AddTwin(player.rolling, player.smallYolkRollingSprites);
        AddTwin(player.death, player.smallYolkDeathSprites);
        AddTwin(player.respawn, player.smallYolkRespawnSprites);
        AddTwin(player.finish, player.smallYolkFinishSprites);
    }

    private void AddPose(AnimState state, Look[] sprites, float rate = fps)
        => PlayerInitAnimation(state, Own(state), sprites, rate, loop: false);

    private void AddTwin(FrameAnimation big, Look[] sprites)
    {
        var state = GetAnimStateByFrameAnimation(big);
        PlayerInitAnimation(state, Own(state), sprites, big.framesPerSecond, big.loop);
    }

    /// <summary>
    /// Made on first request and kept, so another refresh refills the same object.
    /// </summary>
    private FrameAnimation Own(AnimState state) => own.TryGetValue(state, out var animation) ? animation : own[state] = new();

    /// <summary>
    /// Only SMALL swaps; NONE and BIG keep the animation given. A state without an entry falls back
    /// to the small run, which is looked up every time and so must exist.
    /// </summary>
    protected override FrameAnimation InHisSize(FrameAnimation animation)
        => player.GetCurrentMuscleTransformationState() == TransformationState.SMALL
            ? own.GetValueOrDefault(GetAnimStateByFrameAnimation(animation), own[AnimState.RUNNING])
            : animation;

    public override void UpdateGraphics()
    {
        if (player.IsMuscleYolkTransforming()) UpdateThisAnimation(own[Transformation()]);
        else if (player.isMuscleYolkAttacking) UpdateThisAnimation(own[Blow()]);
        else base.UpdateGraphics();
    }

    /// <summary>
    /// The order matters. A big state of START or GROUNDED wins over any small state, so it must
    /// not linger into a shrink. A target of BIG then takes all other growing phases, and what
    /// remains is shrinking.
    /// </summary>
    private AnimState Transformation() => player switch
    {
        { muscleYolkBigState: BigState.START } => AnimState.TRANSFORMATION_BIG_START,
        { muscleYolkBigState: BigState.GROUNDED } => AnimState.TRANSFORMATION_BIG_GROUNDED,
        { muscleYolkTargetState: TransformationState.BIG } => AnimState.TRANSFORMATION_BIG_FALLING,
        { muscleYolkSmallState: SmallState.HIT } => AnimState.TRANSFORMATION_SMALL_HIT,
        { muscleYolkSmallState: SmallState.GROUNDED } => AnimState.TRANSFORMATION_SMALL_GROUNDED,
        _ => AnimState.TRANSFORMATION_SMALL_FALLING,
    };

    private AnimState Blow() => player.muscleYolkCurrentAttack switch
    {
        MuscleYolk.Attack.DROPKICK => AnimState.DROPKICK,
        MuscleYolk.Attack.PUNCH => AnimState.PUNCH,
        _ => AnimState.PILEDRIVER,
    };

    public override void ResetAttackAnimations() => Reset(AnimState.DROPKICK, AnimState.PILEDRIVER);

    public override void ResetTransformationAnimations()
        => Reset(AnimState.TRANSFORMATION_BIG_START, AnimState.TRANSFORMATION_SMALL_GROUNDED);

    /// <summary>
    /// Steps through the enum's numbers, both ends included, so the order of AnimState counts: each
    /// value between first and last needs an entry in own, or the lookup throws.
    /// </summary>
    private void Reset(AnimState first, AnimState last)
    {
        for (var state = first; state <= last; state++) own[state].Reset();
    }

    /// <summary>Both sizes: a death ends a transformation after it has begun its pictures.</summary>
    protected override void PlayerResetAnimation(FrameAnimation animation)
    {
        animation.Reset();
        // No fallback here: an animation whose state has no entry in own throws.
        own[GetAnimStateByFrameAnimation(animation)].Reset();
    }
}
