/*
 * Times a press frame by frame and opens the target when it is let go. A press sets logoHold, the
 * frames add to timer until it passes targetTime and openDebugMenu is set, and the release reads
 * that flag before it clears all three fields.
 */
namespace Plinder;

/// <summary>Held long enough, the maker's picture flashes; let go then, it opens a page of switches.</summary>
public sealed class HalvernLogoDebug(SceneObject targetGO, float targetTime) : Component
{
    private float timer;
    private bool logoHold, openDebugMenu;

    protected override void PointerPressed() => OnPointerDown();
    protected override void PointerReleased() => OnPointerUp();
    protected override void FrameStep() => UpdateHoldTime();

    public bool CanHold() => logoHold && !openDebugMenu;

    public void OnPointerDown() => logoHold = true;

    public void OnPointerUp()
    {
        if (openDebugMenu) OpenTarget();
        (logoHold, openDebugMenu, timer) = (false, false, 0);
    }

    public void OpenTarget() => targetGO.Active = true;

    private void UpdateHoldTime()
    {
        // Time is added only while CanHold is true, so one hold flashes once.
        if (!CanHold() || (timer += Clock.Frame) <= targetTime) return;
        openDebugMenu = true;
        CalendarScreenFlash.instance?.flashScreen();
    }
}
