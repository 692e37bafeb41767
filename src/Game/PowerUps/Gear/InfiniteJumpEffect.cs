/*
 * Spins a whisk by the player's head through three animator clips, while the base class watches
 * for his death and return and calls Hide, Show and EndPower.
 */
namespace Plinder;

/// <summary>The whisk that turns on his head while he has jumps without end. It whirs at each.</summary>
public sealed class InfiniteJumpEffect() : WornPowerUp(offset: new(0, 7))
{
    public static readonly Template Template = new("InfiniteJumpEffect", o => o
        .Add(new SpriteRenderer("whisk.turn", Behind))
        .Add(new InfiniteJumpEffect
        {
            heartsController = PowerUpHeartsController.AddTo(o, rowHeight: 34, badgePlace: new(0, 22)),
        })
        .Add(new Animator()
            .Clip("whir", "whisk.whir")
            .Clip("turn", "whisk.turn")
            .Clip("hidden", "gear.none")
            .Go("whir", "turn")
            .Go("*", "hidden", "Hide")
            .Go("*", "whir", "Show")));

    /// <summary>
    /// Play restarts the whir directly; the animator then falls back to the slow turn by itself.
    /// </summary>
    public void ShowFasterAnim() => Get<Animator>()!.Play("whir");

    protected override void Hide() => Get<Animator>()!.Trigger("Hide");
    protected override void Show() => Get<Animator>()!.Trigger("Show");

    protected override void EndPower()
    {
        // SetDeathDefying decides which of the two kinds the player holds, so the matching one
        // must be ended.
        if (deathDefying) player.EndInfiniteJumpDD();
        else player.EndInfiniteJump();
    }
}
