/*
 * Adds the fruit shot to the common moves and chooses the lid that matches the body's picture.
 * RefreshCharacter pairs each body list with its open and shut lids. CheckHead reads what the
 * renderer shows, so the body must be drawn first for the lid to match it.
 */
namespace Plinder;

/// <summary>Toaster's lid, open or shut, follows his body frame for frame; his shot is a picture of the whole of him.</summary>
public sealed class PlayerAnimatorRobotYolk : PlayerAnimatorDefault
{
    private const float fireblastFPS = 25;

    private readonly FrameAnimation fireblast = new();
    private (Look[] Body, Look[] Open, Look[] Close)[] moves = [];

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        PlayerInitAnimation(AnimState.FIREBLAST, fireblast, player.fireblastSprites, fireblastFPS, loop: true);
        moves =
        [
            (player.runningSprites, player.robotHeadOpenRunningSprites, player.robotHeadCloseRunningSprites),
            (player.slideSprites, player.robotHeadOpenSlideSprites, player.robotHeadCloseSlideSprites),
            (player.jumpSprites, player.robotHeadOpenJumpSprites, player.robotHeadCloseJumpSprites),
            (player.fallSprites, player.robotHeadOpenFallSprites, player.robotHeadCloseFallSprites),
            (player.rollingSprites, player.robotHeadOpenRollingSprites, player.robotHeadCloseRollingSprites),
        ];
    }

    public override void ResetAttackAnimations() => fireblast.Reset();

    public override void UpdateGraphics()
    {
        if (player.isFiringFruit) UpdateThisAnimation(fireblast);
        else base.UpdateGraphics();
    }

    public override void CheckHead()
    {
        if (player.head is not { } head) return;
        var shown = player.playerRenderer;
        // Cleared first, so a picture that matches no row, or has no lid for its frame, leaves him
        // without one.
        head.sprite = null;
        foreach (var (body, open, close) in moves)
        {
            var lid = player.IsRobotHeadOpen() ? open : close;
            // A row is known by the sprite name of its first body frame. The length test comes
            // before the indexing: with 5 lids, frame 4 is the last that gets one.
            if (shown.Frame < lid.Length && shown.Name == body[0].Sprite) head.sprite = lid[shown.Frame];
        }
    }
}
