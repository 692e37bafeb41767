namespace Plinder;

/// <summary>
/// Takes a sign away while he climbs: it would hide what comes in at the top, or what he falls back to. It is there before his
/// first jump, wherever the climb rests, and for a mouse that comes to press it; half clear also while it has news.
/// </summary>
public sealed class RestSign : Component
{
    /// <summary>So it can be read, and what comes in behind it is seen.</summary>
    public const float HALF_CLEAR = 0.6f;
    private const float partEachFrame = 0.1f, newsLasts = 1, faintest = 0.05f;
    /// <summary>So many frames after its last move a mouse has only been left there.</summary>
    private const int mouseLeft = 90;

    /// <summary>How it shows news over the climb. A sentence can't be read unless it stands there whole.</summary>
    public float newsAlpha = HALF_CLEAR;
    private readonly List<Renderer> pictures = [];
    private float alpha = 1, newsFor;
    /// <summary>In frames, since the last pause.</summary>
    private int playedFor;

    private bool IsFull => !HeClimbs || MouseComes;
    public bool IsShown => IsFull || HasNews;
    public bool HasNews => newsFor > 0;
    /// <summary>It is shown, or still fading.</summary>
    public bool IsSeen => IsShown || alpha > faintest;

    private bool HeClimbs
        => Player.instance is { firstJump: true, beaming: false } && GameCamera.instance is { isOnOtherScreen: false }
            && (!Clock.Paused || CalendarController.LeadsBack) && !DialogManager.IsActive;

    /// <summary>Not one that is still there from a button of the calendar.</summary>
    public bool MouseComes
        => Scene.Pointer is { Hovered.Y: >= Player.VERTICAL_TOUCHABLE_SCREEN_PERC } mouse
            && mouse.RestedFor < Math.Min(mouseLeft, playedFor);

    /// <summary>What it tells has changed: it is shown for a moment.</summary>
    public void ShowNews(float seconds = newsLasts) => newsFor = MathF.Max(newsFor, seconds);
    public void EndNews() => newsFor = 0;

    /// <summary>After the tweens, which colour the digits.</summary>
    protected override void LateStep()
    {
        newsFor -= Clock.Delta;
        playedFor = Clock.Paused ? 0 : playedFor + 1;
        alpha += ((IsFull ? 1 : HasNews ? newsAlpha : 0) - alpha) * partEachFrame;
        pictures.Clear();
        Object.GetAll(pictures);
        foreach (var picture in pictures) picture.Alpha = alpha;
    }
}
