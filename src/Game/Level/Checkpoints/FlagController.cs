/*
 * Shows the flags on request and holds the cheer back until it can be seen: setting CanPlayEffect
 * arms it, and FrameStep fires it on the first frame without the camera on the other screen.
 */
namespace Plinder;

/// <summary>A row of flags and the cheer that goes with them, once.</summary>
public sealed class FlagController : Component
{
    public List<Flag> flags = [];
    public AnimatedElement? numberAnim;
    private bool canPlayEffect, playedEffect;

    public bool CanPlayEffect { get => canPlayEffect; set => canPlayEffect = value; }

    protected override void Started() => numberAnim ??= Object.Parent?.GetInChildren<CheckpointCounter>()?.celebration;

    public void showFlags()
    {
        foreach (var flag in flags) flag.showFlag();
    }

    protected override void FrameStep()
    {
        // Once played, setting CanPlayEffect again has no effect.
        if (!canPlayEffect || playedEffect || GameCamera.instance is { isOnOtherScreen: true }) return;
        (canPlayEffect, playedEffect) = (false, true);
        SoundManager.instance.playSound("crowd_cup_cheer", 0.8f);
        numberAnim?.start();
    }
}
