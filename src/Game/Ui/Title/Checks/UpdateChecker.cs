namespace Plinder;

/// <summary>Stands for a game that may be brought up to date; without one, the title says that it is too old.</summary>
public sealed partial class UpdateChecker : Component
{
    public static UpdateChecker? instance;
    public int versionCode = Globals.version, remoteVersionCode = Globals.version;

    /// <summary>The pop-up that asks for a newer version is open.</summary>
    public bool showingPopupOnStart;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
