/*
 * Walks a row of blocks along a laid track, one cell at a time. On start it lays the tiles, lets
 * the head find the other parts by way of their neighbours, gives each part its cell, and only
 * then enters MOVE. From there a timer makes all parts step in the same frame and tells each one
 * the kind of the part behind it, which it turns into before the next step. Indices into
 * snakeParts and totemPathTiles wrap round.
 */
namespace Plinder;

/// <summary>
/// A row of carved blocks that steps along its chunk path, a cell each second. It brings its head. The other parts stand in
/// the chunk on the last cells of the path, each touching only the next, and are found from the head.
/// </summary>
public sealed class TotemSnake : Component
{
    public enum State { NONE, INIT, MOVE }

    public const float MOVE_TILE_TIME = 1;
    /// <summary>
    /// The last point repeats the first, so TilePath takes it for a loop and does not lay the
    /// shared corner twice.
    /// </summary>
    private static readonly Vector2[] testPath = [new(32, 272), new(32, 368), new(176, 368), new(176, 272), new(32, 272)];

    public required SceneObject partsParent, pathParent;
    public required TotemSnakePart totemSnakePartHead;
    /// <summary>From the head to the tail.</summary>
    public readonly List<TotemSnakePart> snakeParts = [];
    public readonly List<TotemPathTile> totemPathTiles = [];
    private State currentState;
    private float moveTilesTimer, timer;

    public static readonly Template Template = new("totem_snake", o =>
    {
        var visual = new TotemSnakePartHead { partType = TotemSnakePartData.Type.HEAD_VISUAL, shouldIgnoreNeightbours = true };
        var head = new TotemSnakePartHead { partType = TotemSnakePartData.Type.HEAD, visualHeadPart = visual };
        var snake = new TotemSnake
        {
            partsParent = new SceneObject("parts").Add(head.Build()).Add(visual.Build()),
            pathParent = new SceneObject("track"),
            totemSnakePartHead = head,
            snakeParts = { head },
        };
        o.Add(snake.partsParent)
            .Add(snake.pathParent)
            .Add(new OnPath())
            .Add(snake);
    });

    protected override void Started()
    {
        if (Scene.Log.Loud) LogPath();
        // Without a path the state stays NONE, and the snake stands still.
        if (TilePath.Of(Object, testPath) is not { } path) return;
        foreach (var (piece, cell) in path.Lay(TotemPathTile.Template, Object, pathParent))
        {
            totemPathTiles.Add(piece.Get<TotemPathTile>()!);
            totemPathTiles[^1].Init(cell);
        }
        // This must come before the cells are given out: the search that it starts fills
        // snakeParts, and a part's place in that list decides its cell.
        totemSnakePartHead.InitParent(this);
        int cells = totemPathTiles.Count;
        // The head starts on cell 0 and the rest trail backwards round the end of the path. With
        // 16 cells, parts 0, 1 and 2 get cells 0, 15 and 14.
        foreach (var (i, part) in snakeParts.Index()) part.SetPathIndex(i, (cells - i % cells) % cells);
        ChangeState(State.MOVE);
    }

    private void LogPath()
    {
        Scene.Log.Line($"level instance:{Level.instance}");
        Scene.Log.Line($"onPath:{Get<OnPath>()}");
        Scene.Log.Line($"onPath.path:{Get<OnPath>()?.path}");
        Scene.Log.Line($"name:{Object.Parent?.Name}");
    }

    public void ChangeState(State newState) => currentState = newState;

    public void CheckTimeForNextState(State nextState, float targetTime)
    {
        if ((timer += Clock.Delta) > targetTime) ReachTimeForNextState(nextState);
    }

    public void ReachTimeForNextState(State nextState)
    {
        timer = 0;
        ChangeState(nextState);
    }
    public int GetNextPathIndex(int currentPathIndex) => (currentPathIndex + 1) % totemPathTiles.Count;
    public int GetNextSnakePartIndex(int currentIndex) => (currentIndex + 1) % snakeParts.Count;
    public TotemPathTile GetPathPosition(int pathIndex) => totemPathTiles[pathIndex];

    public void AddTotemSnakePart(TotemSnakePart part)
    {
        // Neighbours find each other in both directions. Turning away a known part ends the
        // recursion through InitParent, and so the part has to be listed before its own search
        // begins.
        if (snakeParts.Contains(part)) return;
        snakeParts.Add(part);
        part.Object.SetParent(partsParent);
        part.InitParent(this);
    }

    protected override void FrameStep()
    {
        if (currentState == State.MOVE) MoveUpdateState();
    }

    private void MoveUpdateState()
    {
        if ((moveTilesTimer += Clock.Delta) <= MOVE_TILE_TIME) return;
        moveTilesTimer = 0;
        SoundManager.instance.playSound("totem_turn", 0.8f);
        // The index wraps, so the tail is handed the head's kind, though nothing follows it.
        for (int i = 0; i < snakeParts.Count; i++) snakeParts[i].MoveNext(snakeParts[GetNextSnakePartIndex(i)].partType);
    }
}
