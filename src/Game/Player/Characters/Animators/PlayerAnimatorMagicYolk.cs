/*
 * Adds gliding and gift giving to the rolling animator. A gift in progress outranks the glide, and
 * the glide outranks the common moves. The gift is spawned partway through its animation, and
 * giftGiven keeps later frames from spawning it again.
 */
namespace Plinder;

/// <summary>Whisk conjures his gift, and glides on his hat while the button is held.</summary>
public sealed class PlayerAnimatorMagicYolk : PlayerAnimatorRolling
{
    public const float MAGIC_YOLK_MAX_DESCENDING_Y_VELOCITY = -20;
    private const int giftFrame = 28, framesOfATap = 10;

    private readonly FrameAnimation glide = new(), giveGift = new();
    private bool giftGiven;

    /// <summary>
    /// The press must exceed 10, so a count of 10 is still a tap and 11 glides.
    /// </summary>
    private bool IsGliding => Player.mouseButtonPressedFor > framesOfATap && player.IsVelocityDescending()
        && player is { bottomColliding: false, leftColliding: false, rightColliding: false };

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        glide.Init(player.glideSprites, Fps, loop: true);
        giveGift.Init(player.giveGiftSprites, Fps, loop: false);
    }

    public override void ResetAttackAnimations() => giveGift.Reset();

    public override void UpdateGraphics()
    {
        if (player.magicYolkGivingGift)
        {
            UpdateThisAnimation(giveGift);      // also on ice and in slime: the gift waits for its frame
            // At or past the frame, not exactly on it, so a skipped index still gives.
            if (giveGift.index >= giftFrame) GiveOnce();
            if (giveGift.IsFinished()) FinishGift();
        }
        else if (IsGliding)
        {
            player.LimitDescentVelocity(MAGIC_YOLK_MAX_DESCENDING_Y_VELOCITY);
            player.UpdateAnim(glide);
        }
        else base.UpdateGraphics();
    }

    /// <summary>
    /// Gives first, so an ending before frame 28 still yields the gift; then the flag is cleared
    /// for the next one.
    /// </summary>
    public void FinishGift()
    {
        GiveOnce();
        player.MagicYolkFinishedGivingGift();
        giftGiven = false;
    }

    private void GiveOnce()
    {
        if (!giftGiven) player.MagicYolkSpawnGift();
        giftGiven = true;
    }
}
