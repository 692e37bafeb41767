using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// One piece in the real level scene, between two plain neighbours: he starts on a floor two rows below it, and has to
/// stand on a ledge two rows above it.
/// </summary>
public sealed class PieceRig : Rig
{
    const float Cell = TileMap.tileHeight;
    const string Air = "-:12", Floor = "Autotile_A:12", Ledge = "-:4,Autotile_A:4,-:4";
    const int LedgeRow = 3;

    static readonly string below = Chunk(Air, Air, Floor);
    static readonly string above = Chunk(Floor, Air, Air, Air, Air, Air, Air, Ledge, Air, Air);
    static readonly Vector2 start = new(100, Level.LEVEL_OFFSET + 24);
    static readonly DateTime plainDay = new(2021, 3, 7);

    /// <summary>Roots of the level scene that are only there to be seen, and cost time in every frame.</summary>
    static readonly string[] ornaments = ["Ambient Particles", "Confetti", "fireworks(Clone)", "first hint(Clone)"];

    readonly Collider[] doors;
    readonly float lid;

    /// <param name="path">As the game knows it, "Levels/v100/abblock_1": some enemies choose their place by this name.</param>
    /// <param name="text">The chunk file.</param>
    /// <param name="day">Gives the theme.</param>
    public PieceRig(string path, string text, GameLog? log = null, DateTime? day = null, Grade grade = Grade.Sharp)
        : base(Build(path, text, log ?? new GameLog(), day ?? plainDay, grade))
    {
        Piece = Level.instance!.chunks[1];
        Foot = Piece.Position.Y;
        var head = Level.instance.chunks[2];
        Top = head.Position.Y + LedgeRow * Cell;
        lid = head.Position.Y + head.height * Cell;
        doors = DoorsOf(Piece);
    }

    public TileMap Piece { get; }
    /// <summary>The height of the piece's lower edge in the world.</summary>
    public float Foot { get; }

    public override float Top { get; }
    public override bool IsUp => Player.bottomColliding && Player.Position.Y > Top && !IsLost;
    public override bool IsLost => base.IsLost || Player.Position.Y > lid || Player.Position.Y < Level.LEVEL_OFFSET;
    public override int OpenDoors => CountOpen(doors);

    /// <summary>Row 0 is the top row, as in the file.</summary>
    public (int Column, int Row) CellAt(Vector2 place) => CellOf(Piece, place);

    public override string Tell(Vector2 place)
    {
        var (column, row) = CellAt(place);
        return $"{column},{row}";
    }

    static string Chunk(params string[] rows)
        => $"""<level w="14" h="{rows.Length}">"""
            + $"""<active>{string.Join(',', rows.Select(row => $"tile11,{row},tile12"))}</active></level>""";

    static Scene Build(string path, string text, GameLog log, DateTime day, Grade grade)
    {
        var enemies = ChunkFile.ReadHeader(text, path).Enemies.SelectMany(names => names).Distinct();
        var scene = NewScene(day, log);
        Layers.Apply(scene.Physics);
        Level.triedGrade = grade;
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        Globals.unlockedCheckpointNumber = Level.TOTAL_NUMBER_CHECKPOINTS;
        Scene.Describe(LevelScene.Name, Roots);
        scene.Loaded += () =>
        {
            EnemyInstancer.instance!.preselectedEnemies = [.. enemies];
            Level.instance!.givenChunks = [("below", below), (path, text), ("above", above)];
        };
        scene.Load(LevelScene.Name);
        scene.RunFrame();
        LevelScene.Describe();
        return scene;
    }

    /// <summary>The level scene without its ornaments, and without the displays that hang on its camera.</summary>
    static IEnumerable<SceneObject> Roots()
    {
        foreach (var root in LevelScene.Roots().Where(root => !ornaments.Contains(root.Name)))
        {
            if (root.Get<Player>() != null) yield return root.At(start);
            else if (root.Tag == "BaseLevel") yield return root.At(0, Level.LEVEL_OFFSET * 2); // near it, the camera looks higher
            else if (root.Get<GameCamera>() == null) yield return root;
            else yield return BareCamera(root.Name);
        }
    }

    static SceneObject BareCamera(string name) => new SceneObject(name)
        .At(Level.MAX_X_INSIDE_MAIN_PATH / 2, start.Y)
        .Add(new Camera { Ground = Rgba.Black })
        .Add(new GameCamera())
        .Add(new Shake());
}
