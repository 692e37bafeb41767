namespace Plinder;

/// <summary>The flowers that he tramples, and what they do to him.</summary>
public sealed partial class Player
{
    private const float swallowTime = 0.1f;

    /// <summary>A flower has shot him sideways: he flies level until he jumps, meets ground or a wall, or is thrown.</summary>
    public bool flowerJumpNoGravity;
    public bool flowerEat;
    private readonly List<WallFlowerBase> touchingWallFlowers = [], touchingWallFlowersEvil = [];

    /// <summary>Neither thrown nor stopped, but for a pose, after which he may fly on.</summary>
    private bool FliesLevel => haltFreeze == Freeze.All || rb.Velocity is { X: not 0, Y: 0 };

    public void AddTouchingWallFlower(WallFlower flower) => AddOnce(touchingWallFlowers, flower);
    public void AddTouchingWallFlowerEvil(WallFlowerEvil flower) => AddOnce(touchingWallFlowersEvil, flower);
    public void RemoveTouchingWallFlower(WallFlower flower) => touchingWallFlowers.Remove(flower);
    public void RemoveTouchingWallFlowerEvil(WallFlowerEvil flower) => touchingWallFlowersEvil.Remove(flower);

    private static void AddOnce(List<WallFlowerBase> flowers, WallFlowerBase flower)
    {
        if (!flowers.Contains(flower)) flowers.Add(flower);
    }

    /// <summary>The one that answers his jump: the nearest, and a friendly one before any evil one.</summary>
    public WallFlowerBase? GetCurrentValidWallFlower()
        => (touchingWallFlowers.Count > 0 ? touchingWallFlowers : touchingWallFlowersEvil)
            .MinBy(flower => Vector2.DistanceSquared(flower.GetCurrentPosition(), Position));

    public void FlowerJump(Vector2 jumpForce, bool disableGravity)
    {
        CancelMovement();
        rb.Velocity = jumpForce;
        if (disableGravity) EnableFlowerNoGravity();
        ReplenishJumpCount();
    }

    public void EnableFlowerNoGravity()
    {
        flowerJumpNoGravity = true;
        rb.GravityScale = 0;
    }

    public void DisableFlowerNoGravity()
    {
        flowerJumpNoGravity = false;
        rb.GravityScale = DEFAULT_GRAVITY_SCALE;
    }

    public void FlowerEatStart(SceneObject mouth)
    {
        flowerEat = true;
        CancelMovement();
        StopMovement();
        Scene.Tweens.Move(Object, mouth.Position, swallowTime);
    }

    public void FlowerEatEnd()
    {
        flowerEat = false;
        ResumeMovement();
        StartDeath(forceDeath: false);
    }
}
