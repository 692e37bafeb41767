namespace Plinder;

/// <summary>The upper half is a springboard however the player comes, the lower half kills, and every blow breaks it.</summary>
public sealed partial class Asteroid
{
    /// <summary>Stomped, and not yet moving again.</summary>
    public bool isStomped;
    /// <summary>The invincible player passes through it while he is below it.</summary>
    public bool invincibilityPassable;

    public override bool IsBeaten => currentState == State.BREAK || base.IsBeaten;

    private static float PlayerFeet => Player.instance!.GetBottomPos().Y;

    public override bool ShouldAddStomp(Vector2 normal) => PlayerFeet > Position.Y || base.ShouldAddStomp(normal);
    public override bool ShouldCancelStomp(Collision collision) => PlayerFeet < Position.Y || base.ShouldCancelStomp(collision);

    public override void ReceiveStomp(bool shouldStomp)
    {
        base.ReceiveStomp(shouldStomp: true);
        isStomped = true;
    }

    public override void PlayerStomp(bool shouldStomp)
    {
        Player.instance!.Stomp(bounceForce, haveStompFreeze);
        Break();
    }

    public override void powerUpContact() => Break();
    public override void KillByRobotFruit() => Break();
    public override void KillByInvincibility() => Break();
    public override void MuscleYolkAttack(Vector2 hitVector) => Break();

    /// <summary>Not the death blow of the others: nothing would end it, and the rock would be harmless from then on.</summary>
    public override void NewHelmetAttack()
    {
        if (currentState != State.BREAK) EnemyEffects.Blow();
        Break();
    }

    public override bool CanBeKillByInvincibility()
        => CanReduceSize() && currentState == State.MOVE && base.CanBeKillByInvincibility();
    public override bool CanBeAttackByMuscleYolk() => !isStomped && base.CanBeAttackByMuscleYolk();
    public override void StopMovementCompletely() => StopMovement();

    public override void MakeInvincibilityChanges() => invincibilityPassable = true;

    public override void RevertInvincibilityChanges()
    {
        invincibilityPassable = false;
        EndCollisionPassable();     // he may be below it at this moment
    }

    private void LetPlayerPassFromBelow()
    {
        if (Player.instance?.Position.Y < Position.Y) TurnCollisionPassable();
        else EndCollisionPassable();
    }
}
