namespace Plinder;

/// <summary>
/// Opens the page on which the analytics service shows a player his data. It is grey while the address is asked for.
/// </summary>
public sealed class DataPrivacyButton : Component
{
    /// <summary>The page was opened, and the player has not come back since.</summary>
    public bool urlOpened;

    public static SceneObject Make(int order)
    {
        var privacy = new DataPrivacyButton();
        return Ui.Button("ui.small", "icon.info", order, privacy.OnClick).Add(privacy);
    }

    protected override void Enabled() => Scene.Focus += FocusChanged;
    protected override void Disabled() => Scene.Focus -= FocusChanged;

    private void FocusChanged(bool focused) => urlOpened &= !focused;

    public void OnClick()
    {
        ToggleButton(false);
        Outside.Analytics.AskDataPage(Open, _ => ToggleButton(true));
    }

    private void Open(string address)
    {
        urlOpened = BrowserManager.OpenPage(address);
        ToggleButton(true);
    }

    /// <summary>The answer may come when the window has gone.</summary>
    public void ToggleButton(bool active)
    {
        if (this.Exists()) Get<UiButton>()!.Grey = !active;
    }
}
