namespace Plinder.Desktop;

/// <summary>
/// Puts on the disk what the game has not saved itself yet. Where the disk refuses, the player hears of it while he can still
/// make room.
/// </summary>
internal sealed class Saving
{
    private const double Interval = 5;

    private double next;
    private bool refused;
    /// <summary>Ends once the player has closed the box.</summary>
    private Task box = Task.CompletedTask;

    /// <summary>In each round of the window, also while the game rests.</summary>
    public void Step(double now)
    {
        if (now < next) return;
        next = now + Interval;
        Outside.Prefs.Save();
        bool knows = refused;
        refused = Outside.Prefs.IsRefused;
        if (!knows && refused) Tell();
    }

    /// <summary>The last save. One that is refused waits until the player has read of it, and is tried again.</summary>
    public bool Finish()
    {
        if (Outside.Prefs.SaveNow()) return true;
        Tell();
        box.Wait();
        return Outside.Prefs.SaveNow();
    }

    /// <summary>Not again while the box still stands there.</summary>
    private void Tell()
    {
        if (!box.IsCompleted) return;
        string line = Texts.Get("saving.refused", Outside.Folder!);
        box = Task.Run(() => Terminal.Tell(line, whilePlaying: true));
    }
}
