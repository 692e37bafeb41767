/*
 * Carries the big yolk's attack from the touch to the moment he may move again.
 * CheckMuscleYolkAttack stops the enemy, remembers it in victim and freezes the frame;
 * ExecuteMuscleYolkAttack then picks a random attack, halts him, and schedules both LandBlow and
 * FinishMuscleYolkAttack. The delays belong to muscleYolkGO. isMuscleYolkPreparing covers the
 * whole span and isMuscleYolkAttacking only the part after the wind-up. AbortMuscleYolkAttack ends
 * it early, but still delivers a blow that is owed.
 */
namespace Plinder;

/// <summary>The big muscle yolk stops the enemy that he touches, winds up, and knocks it away.</summary>
public sealed partial class Player
{
    public enum SmackEffectType { ATTACK, STOMP }

    public const float MUSCLE_START_FREEZE_TIME = 0.1f, MUSCLE_YOLK_ATTACK_KILL_ENEMY_TIME = 0.2f;
    public const float MUSCLE_ATTACK_FREEZE_TIME = 0.2f;
    private const float stompFreezeTime = 0.25f;
    private const float hitShakeTime = 0.15f;
    private const int hitShakeVibrato = 10, smackOrder = 13;
    private static readonly Vector2 hitShake = new(0, 40);
    private static readonly Vector2 smackEffectPoint = new(22, 1), stompSmackEffectPoint = new(0, -30);
    private static readonly Template smackEffectTemplate = Spawning.OneShot("smack", "protein.smack", smackOrder);

    public float muscleYolkHitForce = 80;
    /// <summary>The upward share of a blow.</summary>
    public float minVerticalHit = 0.1f, maxVerticalHit = 0.3f;

    /// <summary>From the touch to the end of the attack.</summary>
    public bool isMuscleYolkPreparing;
    public bool isMuscleYolkAttacking;
    public MuscleYolk.Attack muscleYolkCurrentAttack;
    /// <summary>The enemy that is stopped and waits for the blow.</summary>
    private SceneObject? victim;

    public bool IsMuscleYolkPreparing() => isMuscleYolkPreparing;
    public bool IsMuscleYolkAttacking() => isMuscleYolkAttacking;

    public bool CanMuscleYolkAttack()
        => muscleYolkGO != null && !isMuscleYolkPreparing && muscleYolkCurrentState != MuscleYolk.TransformationState.SMALL
            && IsAlive() && !stuck && !beaming;

    /// <summary>
    /// A stomp comes first, whichever of the two hears of it first: else he would lose his bounce to beat the dead.
    /// </summary>
    private void CheckMuscleYolkAttack(Collision collision)
    {
        // The normal is turned round for both kinds of enemy. An object with neither component
        // yields null, which is not true, so it counts as no stomp.
        var thing = collision.Object;
        bool stomps = thing.Get<EnemyBase>() is { } classic
            ? classic.IsStompable() && classic.ShouldAddStomp(-collision.Normal)
            : thing.Get<StandaloneEnemy>()?.IsStomp(this, -collision.Normal) == true;
        // The stomp path tests CanMuscleYolkAttack after its delay. The direct path doesn't, so
        // that test has to come before this call.
        if (stomps) AttackAfterStomp(thing);
        else CheckMuscleYolkAttack(thing);
    }

    private void AttackAfterStomp(SceneObject thing) => LaterInPose(muscleYolkGO, 0, () =>
    {
        // Asked again after the delay: the stomp may have removed the enemy, or he may have died
        // or got stuck meanwhile.
        if (thing.Exists() && CanMuscleYolkAttack()) CheckMuscleYolkAttack(thing);
    });

    private void CheckMuscleYolkAttack(SceneObject thing)
    {
        if (!CanEnemyBeAttackedByMuscleYolk(thing)) return;
        isMuscleYolkPreparing = true;
        victim = thing;
        thing.Strike(Attack.MuscleStop);
        FrameFreeze.Apply(MUSCLE_START_FREEZE_TIME);
        LaterInPose(muscleYolkGO, MUSCLE_START_FREEZE_TIME, ExecuteMuscleYolkAttack);
    }

    private void ExecuteMuscleYolkAttack()
    {
        currentPlayerAnimator.ResetAttackAnimations();
        isMuscleYolkAttacking = true;
        var attack = muscleYolkCurrentAttack = MuscleYolk.GetRandomAttack();
        Halt(Freeze.All);
        // Both delays count from this moment. The attack time has to be the longer one, since
        // FinishMuscleYolkAttack resets muscleYolkCurrentAttack, from which LandBlow takes its
        // sound.
        LaterInPose(muscleYolkGO, MUSCLE_YOLK_ATTACK_KILL_ENEMY_TIME + MuscleYolk.GetFreezeFrameStartingTime(attack), LandBlow);
        LaterInPose(muscleYolkGO, MuscleYolk.GetAttackTime(attack), FinishMuscleYolkAttack);
    }

    private void LandBlow()
    {
        SoundManager.instance.playSound(MuscleYolk.GetSFXName(muscleYolkCurrentAttack), specialVolume);
        HitVictim();
        CreateSmackEffect(SmackEffectType.ATTACK);
        FrameFreeze.Apply(
            MUSCLE_ATTACK_FREEZE_TIME, () => Shake.Instance?.DoShakePosition(hitShakeTime, hitShake, hitShakeVibrato));
    }

    private void HitVictim()
    {
        victim?.Strike(Attack.MuscleHit, GetMuscleHitVector());
        // Forgotten once struck, so an abort after the blow has landed doesn't strike the same
        // enemy twice.
        victim = null;
    }

    private void FinishMuscleYolkAttack()
    {
        EndHalt();
        muscleYolkCurrentAttack = MuscleYolk.Attack.NONE;
        isMuscleYolkPreparing = isMuscleYolkAttacking = false;
    }

    /// <summary>An enemy that got no blow would stand still for good.</summary>
    private void AbortMuscleYolkAttack()
    {
        HitVictim();
        FinishMuscleYolkAttack();
    }

    public Vector2 GetHitVector()
        => new(GetPlayerDirection() == Direction.RIGHT ? 1 : -1, Chance.Range(minVerticalHit, maxVerticalHit));
    public Vector2 GetMuscleHitVector() => GetHitVector() * muscleYolkHitForce;

    public void CreateSmackEffect(SmackEffectType type)
        => smackEffectTemplate.Copy(
            null, Object.ToWorld(type == SmackEffectType.ATTACK ? smackEffectPoint : stompSmackEffectPoint));

    private void StompFreeze()
    {
        CreateSmackEffect(SmackEffectType.STOMP);
        FrameFreeze.Apply(stompFreezeTime);
    }
}
