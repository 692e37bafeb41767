namespace Plinder;

/// <summary>
/// A wall of tiles that covers the camera's view, or uncovers it: one picture a frame for all tiles, also while time stands
/// still. It stays closed for a moment, so that the scene behind it can change unseen.
/// </summary>
public sealed class TweenAnimatedElement : Component
{
    private const int Tile = 64, Columns = 5;
    private const int ClosedFrames = 10;
    private const float RemovedAfter = 0.5f;
    /// <summary>The wall's drawing order, over everything.</summary>
    public const int Front = 30000;

    /// <summary>From open to closed.</summary>
    public Look[] animationSprites = [.. Enumerable.Range(0, 8).Select(i => new Look($"wall.{i}"))];
    /// <summary>Else the wall stays at its end and nobody is called.</summary>
    public bool destroyOnComplete = true;
    /// <summary>Uncovers its scene by itself.</summary>
    public bool doFadeOnStart;
    /// <summary>Else the tiles lie among the things of the level.</summary>
    public bool pushForward = true;
    /// <summary>Where the last play began, or what its owner noted. The wall does not go by it.</summary>
    public float progress;
    /// <summary>Called once at the end, then forgotten.</summary>
    public Action? callback;
    public event Action? OnComplete;

    private readonly List<SpriteRenderer> objectsToUpdate = [];
    private int start, current, end;

    public int numberOfFrames => animationSprites.Length;

    protected override void Started()
    {
        if (doFadeOnStart) Play(forward: false, genTiles: true);
    }

    /// <summary>Forward covers the view. New tiles are closed at once.</summary>
    public void Play(bool forward, bool genTiles)
    {
        if (genTiles) generateTiles(numberOfFrames - 1);
        (start, end) = forward ? (0, numberOfFrames + ClosedFrames) : (numberOfFrames + ClosedFrames, 0);
        progress = current = start;
        Step();
    }

    public void updateProgress(float p)
    {
        Scene.Log.Line($"update progress:{p}");
        progress = p;
    }

    /// <summary>Lays the tiles over what the camera sees now, all showing the picture of this index; with -1, none yet.</summary>
    public void generateTiles(int index)
    {
        objectsToUpdate.Clear();
        var camera = Object.GetInParents<Camera>() ?? Scene.Drawing.MainCamera!;
        var rows = (int)(2 * camera.HalfHeight / Tile) + 2;
        var first = camera.Position + new Vector2(-Columns / 2, rows / 2) * Tile;
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                var tile = new SpriteRenderer { Order = pushForward ? Front : 0 };
                if (index >= 0) tile.Show(animationSprites[Math.Min(index, numberOfFrames - 1)]);
                Object.Add(new SceneObject("tile").Add(tile));
                tile.Position = first + new Vector2(column, -row) * Tile;
                objectsToUpdate.Add(tile);
            }
    }

    protected override void FrameStep() => Step();

    private void Step()
    {
        if (start == end) return;
        var way = Math.Sign(end - start);
        var arrives = current == end;
        if ((end - current) * way >= 0) current += way;
        var look = animationSprites[Math.Clamp(current, 0, numberOfFrames - 1)];
        foreach (var tile in objectsToUpdate) tile.Show(look);
        if (arrives) Finish();
    }

    private void Finish()
    {
        if (!destroyOnComplete) return;
        Scene.Tweens.After(this, RemovedAfter, removeTiles);
        var call = callback;
        callback = null;
        call?.Invoke();
        OnComplete?.Invoke();
    }

    public void removeTiles()
    {
        foreach (var tile in objectsToUpdate) tile.Object.Destroy();
        objectsToUpdate.Clear();
        if (UpdateChecker.instance?.showingPopupOnStart != true) Globals.canPressCOG = true;
    }
}
