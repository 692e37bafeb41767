/*
 * Saves an enemy's transform, counters, health and state, and writes them back on demand. Started
 * calls backup last, once the body, weapon and controller it reads have been looked up. A reset
 * without that backup would write zeros, health included.
 */
namespace Plinder;

/// <summary>How it stood at its start, to put it back in place. After the player's death enemies are made anew instead.</summary>
public partial class EnemyBase
{
    /// <summary>The scale of its melee weapon at the start.</summary>
    public Vector2 originalScale;
    protected Vector2 backupLocalPosition, backupLocalScale;
    protected float backupRotation, backupTargetRotation, backupGravity;
    protected bool backupGoingRight;
    protected int backupStompedCnt, backupExplodingCnt, backupHealth;
    protected STATE backupInitialState;

    public virtual void backup()
    {
        backupLocalPosition = Object.LocalPosition;
        backupLocalScale = Object.LocalScale;
        backupRotation = Object.Angle;
        backupTargetRotation = targetRotation;
        backupGoingRight = goingRight;
        backupStompedCnt = stompedCnt;
        backupExplodingCnt = explodingCnt;
        backupHealth = health;
        backupInitialState = state;
        // Asks the field, since the RigidBody property would add a body to an enemy that has none.
        if (rb != null) backupGravity = rb.GravityScale;
        if (meleeSprite != null) originalScale = meleeSprite.Object.LocalScale;
        animBase.extraBackup();
    }

    public virtual void reset()
    {
        Object.LocalPosition = backupLocalPosition;
        Object.LocalScale = backupLocalScale;
        Object.Angle = backupRotation;
        targetRotation = backupTargetRotation;
        goingRight = backupGoingRight;
        stompedCnt = backupStompedCnt;
        explodingCnt = backupExplodingCnt;
        health = backupHealth;
        state = backupInitialState;
        explodeClock = explodeDelay;
        // Not saved but cleared: a reset in mid-attack would otherwise leave canUpdatePosition
        // false.
        attackingCnt = 0;
        dead = false;
        // Undoes the hop and the gravity of 100 from die. A body added after the backup gets 0, as
        // none was saved.
        if (rb != null) (rb.Velocity, rb.GravityScale) = (default, backupGravity);
        SwitchColliders(true);
        if (meleeSprite != null)
        {
            meleeSprite.Object.LocalScale = originalScale;
            Scene.Log.Line("RESETTING MELEE SCALE BACK TO " + originalScale);
        }
        animBase.extraReset();
        // Blows leave it in passableEnemy.
        Object.Layer = Layers.enemy;
    }
}
