namespace Plinder;

/// <summary>A cover for the whole view. In means that the cover comes. Who will climb waits on it while a tower is built.</summary>
public sealed class Fade : Component
{
    private const float seconds = 0.5f;
    private const int order = Ui.WINDOW + 80;

    public SceneObject? loadingGraphic;
    /// <summary>By itself, when it is made.</summary>
    public bool autoFadeIn, autoFadeOut;
    private Renderer sr = null!;

    public static readonly Template Template = new("fade", o =>
    {
        var loading = new SceneObject("loading").Add(new SpriteRenderer { Order = order + 1 }).Add(new Breathing()).Off();
        o.Add(new Plate(Camera.Width + 16, 640, SpriteSheets.Shared.Palette['S'].WithAlpha(0), order) { Visible = false })
            .Add(loading)
            .Add(new Fade { loadingGraphic = loading });
    });

    protected override void Created()
    {
        sr = Get<Renderer>()!;
        if (autoFadeIn) setFadeIn(null, false);
        else if (autoFadeOut) setFadeOut();
    }

    /// <summary>Two of them at once both come to their end, and both calls are made.</summary>
    public void setFadeIn(Action? f, bool showLoading)
    {
        sr.Visible = true;
        Scene.Tweens.Fade(sr, 1, seconds).Then(() =>
        {
            f?.Invoke();
            if (showLoading) ShowLoading();
        });
    }

    private void ShowLoading()
    {
        if (loadingGraphic == null) return;
        loadingGraphic.Get<SpriteRenderer>()!.Show(CharacterManager.Get().GetCurrentCharacter().portrait);
        loadingGraphic.Active = true;
    }

    public void setFadeOut()
    {
        if (loadingGraphic != null) loadingGraphic.Active = false;
        Scene.Tweens.Fade(sr, 0, seconds).Then(() => sr.Visible = false);
    }
}
