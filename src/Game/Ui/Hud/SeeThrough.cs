namespace Plinder;

/// <summary>
/// Lets the climb be seen through a sign that lies over it: what the player has to watch out for comes in from the top, and he
/// falls back to what lies at the bottom. The sign is whole before his first jump, wherever the climb rests, and for a mouse
/// that comes to press it.
/// </summary>
public sealed class SeeThrough(float clear) : Component
{
    /// <summary>
    /// How much of a sign stays. What he only needs at rest goes, the rest is read on the way. The small signs in the corners,
    /// fruit and cog, hide next to nothing: they do without, and stay whole.
    /// </summary>
    public const float Gone = 0, Bar = 0.45f, Number = 0.6f;
    private const float partEachFrame = 0.1f;
    /// <summary>So many frames after its last move a mouse has only been left there.</summary>
    private const int mouseLeft = 90;

    /// <summary>It shows what can be pressed now, and stays whole.</summary>
    public bool Ready;
    /// <summary>How much of it there is at most, and how much while he climbs.</summary>
    public float Whole = 1, Clear = clear;
    private readonly List<Renderer> pictures = [];
    private float alpha = 1;

    private bool HeClimbs
        => Player.instance is { firstJump: true, beaming: false } && GameCamera.instance is { isOnOtherScreen: false }
            && !Clock.Paused && !DialogManager.IsActive;

    private bool MouseComes
        => Scene.Pointer is { RestedFor: < mouseLeft, Hovered.Y: >= Player.VERTICAL_TOUCHABLE_SCREEN_PERC };

    /// <summary>After the tweens, which colour the digits.</summary>
    protected override void LateStep()
    {
        alpha += ((HeClimbs && !MouseComes && !Ready ? Clear : 1) - alpha) * partEachFrame;
        pictures.Clear();
        Object.GetAll(pictures);
        foreach (var picture in pictures) picture.Alpha = MathF.Min(alpha, Whole);
    }
}
