namespace Plinder;

/// <summary>What flippers and wall flowers keep in the player. One without a body waits for its object.</summary>
public sealed partial class Player
{
    public bool isTouchingFlipper, impulseFlipperActive;
    public bool flowerJumpNoGravity, flowerEat;
    /// <summary>Set by the first flipper of a level.</summary>
    public bool debugFlippers;

    public bool AreFlipperOnThisLevel() => debugFlippers || Level.currentTheme == Level.Theme.Casino;

    public void DisableFlowerNoGravity()
    {
        flowerJumpNoGravity = false;
        rb.GravityScale = DEFAULT_GRAVITY_SCALE;
    }

    partial void CheckTouchFlipperTimer();
    partial void CheckImpulsedByFlipper();
    partial void CheckLeftSideVerticalFlippers(Hit lower, Hit upper);
    partial void CheckRightSideVerticalFlippers(Hit lower, Hit upper);
    partial void ResetFlipperParams();
}
