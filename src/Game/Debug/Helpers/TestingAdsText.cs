namespace Plinder;

/// <summary>Tells which advertising network is on trial, while one is.</summary>
public sealed class TestingAdsText(Label adsText, Label adsProvider) : Component
{
    /// <summary>In the order of <see cref="Globals.testAds"/>. A desktop has none, so they go by the radio alphabet.</summary>
    public static readonly string[] Networks = ["alfa", "bravo", "charlie", "delta", "echo"];

    public static readonly Template Template = new("advert test label", o =>
    {
        var caption = new Label("TESTING ADS", Face.Sign, order: Ui.HUD);
        var provider = new Label("", Face.Sign, Ink.Yolk, Ui.HUD);
        o.Add(new TestingAdsText(caption, provider))
            .Add(Ui.Piece(108, 124, caption))
            .Add(Ui.Piece(108, 138, provider));
    });

    protected override void Started()
    {
        DisplayAdsTesting(Globals.IsTestingAds());
        adsProvider.Text = GetCurrentAdProvider();
    }

    private void DisplayAdsTesting(bool shown) => adsText.On = adsProvider.On = shown;

    public static string GetCurrentAdProvider()
        => Array.IndexOf(Globals.testAds, true) is >= 0 and var first ? Networks[first].ToUpperInvariant() : "NONE";
}
