/*
 * Builds a scene of a camera and one page, whose round button runs Ask again and whose cross
 * leaves through Level.Restart. Started asks once by itself, so the label has a text without a
 * press.
 */
namespace Plinder;

/// <summary>The scene for trying adverts: it asks the service for one and says whether one is there.</summary>
public sealed class DemoHome(Label state) : Component
{
    public const string Name = "DemoHome";

    private const int Height = 110;

    public static void Describe() => Scene.Describe(Name, () =>
    {
        // One label serves both sides: Ask writes to it through the component, and the page draws
        // it.
        var state = new Label("", order: Ui.WINDOW + 1);
        var home = new DemoHome(state);
        var page = DebugPage.Build("ADVERTS", Height, Ui.WINDOW)
            .Add(Ui.Piece(108, 184, state))
            .Add(Ui.Button("ui.round.blue", "icon.again", Ui.WINDOW + 1, home.Ask).At(Ui.At(108, 214)))
            .Add(Ui.Button("ui.small.slate", "icon.cross", Ui.WINDOW + 1, Level.Restart).At(DebugPage.Corner(Height)))
            .Add(home);
        page.Active = true;
        return [new SceneObject("Main Camera").Add(new Camera { Ground = SpriteSheets.Shared.Palette['S'] }), page];
    });

    protected override void Started() => Ask();

    private void Ask()
    {
        GameServices.LoadRewardedAd();
        state.Text = GameServices.IsRewardedReady() ? "An advert is ready." : "No advert has come.";
    }
}
