namespace Plinder;

/// <summary>Makes the button beside it show a saved switch: turned over means off.</summary>
public sealed class TogglePrefs : Component
{
    public required string pref_name;
    /// <summary>No button for a switch that nobody has saved.</summary>
    public bool disableIfNoPref;

    protected override void Enabled()
    {
        bool saved = Outside.Prefs.HasKey(pref_name);
        if (disableIfNoPref)
        {
            Object.Active = saved;
            if (!saved) return;
        }
        var button = Get<Button>()!;
        button.toggleDown = saved && Outside.Prefs.GetInt(pref_name) != 1;
        button.UpdateToggleIcon();
    }
}
