using System.Diagnostics;

namespace Plinder;

/// <summary>Wipes the saved data once when its flag is set. A release build never does.</summary>
public sealed class KillPlayerPrefs : Component
{
    public bool killPlayerPrefs;

    protected override void Started() => KillIfAsked();
    protected override void FrameStep() => KillIfAsked();

    [Conditional("DEBUG")]
    private void KillIfAsked()
    {
        if (!killPlayerPrefs) return;
        killPlayerPrefs = false;
        Scene.Log.Line("KILLING PLAYER PREFS");
        Outside.Prefs.DeleteAll();
        Outside.Prefs.Save();
    }
}
