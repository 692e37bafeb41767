namespace Plinder;

/// <summary>
/// The top of the level: closes the shaft above it, tells when the player is in the band just below, and in a speedrun caps the
/// camera.
/// </summary>
public sealed class FinalChunk : Component
{
    public static event Action? onPlayerEnterLimitEvent, onPlayerExitLimitEvent;

    /// <summary>So far the walls of the shaft go on, up to a roof that is out of sight.</summary>
    private const float shaftAbove = 96;

    public List<SceneObject> enableObjectsSpeedrun = [], disableObjectsSpeedrun = [];
    public bool limitCameraActive = true;
    public float trophyToLimitOffset = 96, startTimerFadeout = -90, endTimerFadeout = -20;
    private bool currentPlayerInsideLimits;

    protected override void Created()
    {
        Level.instance?.SetFinalChunk(this);
    }

    protected override void Started()
    {
        if (Object.GetInParents<TileMap>() is { } chunk) CloseShaft(chunk);
        if (!Speedrun.IsEnabled()) return;
        foreach (var item in enableObjectsSpeedrun) item.Active = true;
        foreach (var item in disableObjectsSpeedrun) item.Active = false;
        if (limitCameraActive) GameCamera.instance?.ApplyYLimit(GetYLimit());
    }

    /// <summary>Whoever flies on past the cup would leave the tower over its walls.</summary>
    private static void CloseShaft(TileMap chunk)
    {
        const float wall = TileMap.tileWidth;
        float top = chunk.height * TileMap.tileHeight, width = chunk.width * wall;
        foreach (bool right in new[] { false, true })
        {
            float left = right ? width - wall : 0;
            chunk.Object.Add(UnseenWall.Make(left, top, wall, shaftAbove));
            for (float y = top + wall; y <= top + shaftAbove; y += wall)
                chunk.Object.Add(new SceneObject("wall").At(left, y).Add(SideWalls.Picture(right)));
        }
        chunk.Object.Add(UnseenWall.Make(0, top + shaftAbove, width, wall));
    }

    protected override void FrameStep() => CheckLimits();

    private void CheckLimits()
    {
        bool inside = IsPlayerInsideLimits();
        if (inside == currentPlayerInsideLimits) return;
        currentPlayerInsideLimits = inside;
        (inside ? onPlayerEnterLimitEvent : onPlayerExitLimitEvent)?.Invoke();
    }

    public float GetYLimit() => Position.Y + trophyToLimitOffset;
    public float GetLimitStartTimerFadeout() => Position.Y + startTimerFadeout;
    public float GetLimitEndTimerFadeout() => Position.Y + endTimerFadeout;
    public bool IsPlayerInsideLimits()
        => Player.instance is { } p && p.Position.Y > GetLimitStartTimerFadeout() && p.Position.Y < GetLimitEndTimerFadeout();
}
