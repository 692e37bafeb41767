namespace Plinder;

/// <summary>A palm's crown. It throws up whoever lands on it and makes the tree grow; at full height it is a floor.</summary>
public sealed class PalmTop : Component
{
    public required PalmTree palmTree;

    protected override void CollisionBegan(Collision collision)
    {
        // A player who comes through the leaves from below or from the side is not held, and has not landed.
        if (collision.Object.Tag == "Player" && collision.Held && palmTree.ShouldAddStomp(collision.Normal)) PlayerCollision();
    }

    public bool CanStomp() => !palmTree.IsHeightMax();

    public void PlayerCollision()
    {
        if (CanStomp()) TryPalmStomp();
        else palmTree.ApplyTopLandEffect();
    }

    private void TryPalmStomp()
    {
        Player.instance!.Stomp(EnemyBase.DEFAULT_BOUNCE_FORCE, enemyStompFreeze: false);
        if (palmTree.CanStomp()) PalmStomp();
    }

    private void PalmStomp()
    {
        EnemyEffects.HitSound();
        EnemyEffects.ShakeCamera();
        palmTree.GrowUp();
    }
}
