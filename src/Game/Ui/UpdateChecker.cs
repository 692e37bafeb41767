namespace Plinder;

public sealed partial class UpdateChecker : Component
{
    public static UpdateChecker? instance;

    /// <summary>The pop-up that asks for a newer version is open.</summary>
    public bool showingPopupOnStart;
}
