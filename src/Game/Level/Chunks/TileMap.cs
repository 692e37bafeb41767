using System.Numerics;

namespace Plinder;

/// <summary>One chunk of the tower: reads its file and makes its tiles, objects and enemies.</summary>
public sealed partial class TileMap : Component
{
    public const float tileWidth = 16, tileHeight = 16;
    /// <summary>Every so many rows of the level the left wall has a piece of its own.</summary>
    private const int specialEdgeTileFrequency = 10;
    /// <summary>A checkpoint's top rows lie over the chunk above it.</summary>
    private const int checkpointOverlap = 5;
    private const int layerStep = 10000;

    /// <summary>From the top left corner of a cell, where chunks place things and paths run, to its middle.</summary>
    public static Vector2 CellMiddle => new(tileWidth / 2, -tileHeight / 2);

    /// <summary>A collider that fills the cell of a thing which a chunk has placed.</summary>
    public static BoxCollider CellBox(bool trigger = false)
        => new(tileWidth, tileHeight, CellMiddle.X, CellMiddle.Y) { IsTrigger = trigger };

    private sealed class TileDef
    {
        public required int index;
        /// <summary>None for an enemy: which one stands there is chosen when the chunk is built.</summary>
        public required Template? template;
        public required Vector2 position;
        public required int rotation;
        public string enemyAttrs = "";
        /// <summary>Not at this grade. An enemy's luck is drawn all the same: the rest of the day depends on it.</summary>
        public bool absent;
    }

    public required Level level;
    public int levelIndexNumber, width, height, checkpointNum, chunkNumber;
    public string chunkName = "";
    public bool chunkNameContainsCheckpoint, endChunk;
    public string preferredEnemyName = "";
    public float baseHeight;
    /// <summary>Decides which layers of the file stand, together with the face.</summary>
    public Grade grade;
    private int face;
    /// <summary>Everything placed, by cell key: the main layer's cell number, plus 10000 in front and 20000 behind.</summary>
    public readonly Dictionary<int, SceneObject> objects = [];
    private List<TileDef> tilesToInstantiate = [];
    private readonly List<ChunkPath> pathToLink = [];
    private readonly List<ChunkConnection> connToLink = [];
    private Backing? backing;
    private int enemyElements;

    /// <summary>Reads the file; builds nothing. A broken one costs a line in the log and leaves an empty chunk.</summary>
    public void LoadLevel(string path, float baseHeight)
    {
        if (GlobalDebug.Says(d => d.LOG_LOAD_RESOURCES)) Scene.Log.Line("######### RESOURCE LOAD !!! " + path);
        if (Scene.Log.Loud) Scene.Log.Line("level name:" + path);
        if (ChunkLibrary.Text(path) is { } text) LoadLevelFromData(text, baseHeight, path);
        else Scene.Log.Warn($"{path}: there is no such chunk");
    }

    public void LoadLevelFromData(string text, float baseHeight, string chunkName)
    {
        this.baseHeight = baseHeight;
        if (EnemyInstancer.instance is { preselectedEnemies.Count: > 0 } enemies)
            preferredEnemyName = enemies.preselectedEnemies[0];
        ChunkFile file;
        try { file = ChunkFile.Read(text, chunkName); }
        catch (InvalidDataException e)
        {
            Scene.Log.Warn(e.Message);
            return;
        }
        (width, height) = (file.Width, file.Height);
        face = Turn(file.Faces);
        deserializedAutotiles = file.Autotiles;
        var pool = new List<string>();
        foreach (var entry in file.Entries)
            switch (entry)
            {
                case ChunkLayer layer:
                    if (layer.Number == 2) Scene.Log.Line("name:" + chunkName);
                    ReadLayer(layer);
                    break;
                case ChunkPath path: pathToLink.Add(path); break;
                case ChunkConnection connection: connToLink.Add(connection); break;
                case ChunkEnemy enemy: ReadEnemy(enemy, pool); break;
            }
        if (pool.Count > 0) preferredEnemyName = pool[Globals.enemyRNG.Range(0, pool.Count)];
    }

    /// <summary>
    /// Day and flag choose one of so many looks for a room that the tower shows again and again. From flag to flag the next one
    /// lies one further, two back, three further and so on. So no distance comes twice in a day, and two looks follow each other
    /// again only once every look has begun a day.
    /// </summary>
    /// <param name="below">
    /// Takes the turn of so many flags further down. What stands in a room needs it, or might always stand in the same one.
    /// </param>
    public int Turn(int looks, int below = 0)
    {
        if (looks == 1) return 0;
        int eachDay = looks * 3 / 8 + 1;        // far enough that the first flags of neighbouring days have little in common
        while (BigInteger.GreatestCommonDivisor(eachDay, looks) > 1) eachDay++;
        int look = DateOnly.FromDateTime(Globals.lastPlayedDay).DayNumber * eachDay;
        var numbered = Object?.Parent?.Get<TileMap>() ?? this;      // a special chunk goes by the one that it lies on
        int flag = Level.TOTAL_NUMBER_CHECKPOINTS - numbered.chunkNumber - below;
        int odd = looks % 2;
        for (int i = 1; i <= flag % (looks - odd); i++)
        {
            // Looks stand in a circle. Where their number is odd, a long way back would be a short way further, and come twice;
            // leaving out the distance after the half prevents it.
            int distance = i <= looks / 2 ? i : i + odd;
            look += i % 2 == 1 ? distance : -distance;
        }
        return look % looks;
    }

    private void ReadEnemy(ChunkEnemy enemy, List<string> pool)
    {
        enemyElements++;
        var names = enemy.Candidates.Split('#');
        if (names.Length > 1)
            foreach (var name in names)
                if (!pool.Contains(name)) pool.Add(name);
        int key = enemy.X + enemy.Y * width;
        // At another grade something else may stand on its cell.
        if (tilesToInstantiate.Find(t => t.index == key && t.template == null) is { } tile) tile.enemyAttrs = enemy.Candidates;
    }

    private void ReadLayer(ChunkLayer layer)
    {
        int cell = 0;
        bool stands = layer.StandsAt(grade, face);
        foreach (var tile in layer.Tiles)
        {
            if (stands && Backing.Named(tile.Name) is var kind and not Backing.Kind.None)
            {
                backing ??= new Backing(width, height) { Order = Backing.DrawingOrder };
                backing.Fill(cell, tile.Count, kind);
                cell += tile.Count;
                continue;
            }
            bool isEnemy = tile.Name.Contains("ennemy0") && EnemyInstancer.instance != null;
            if (isEnemy) EnemyInstancer.instance!.getEnemyToSpawn(); // of no use, but the rest of the day depends on this draw
            var template = isEnemy || !stands || tile.Name == ChunkTile.Empty ? null : getTileTemplate(tile.Name);
            if (isEnemy || template != null)
                for (int i = 0; i < tile.Count; i++)
                {
                    int n = cell + i;
                    var position = getPosition(n % width, n / width);
                    tilesToInstantiate.Add(new TileDef
                    {
                        index = n + layer.Number * layerStep,
                        template = template == null ? null : AtEdge(template, position),
                        position = position,
                        rotation = tile.Rotation,
                        absent = !stands,
                    });
                }
            cell += tile.Count;
        }
    }

    /// <summary>The top left corner of a cell, row 0 on top.</summary>
    public Vector2 getPosition(int x, int y) => new(tileWidth * x, tileHeight * (height - y));

    /// <summary>Side walls look as their column asks, whatever the file says; a trap never stands in the left one.</summary>
    private Template AtEdge(Template template, Vector2 position)
    {
        if (template.Name is not ("tile11" or "tile12" or "trap04")) return template;
        int column = (int)(position.X / tileWidth);
        int row = (int)((baseHeight + position.Y + 8) / tileHeight);
        var name = column switch
        {
            13 => template.Name == "trap04" ? "trap04_right_edge" : "tile12",
            0 => row % specialEdgeTileFrequency == 0 ? "tile13" : "tile11",
            _ => template.Name,
        };
        return Template.Named(name) ?? template;
    }

    /// <summary>The template that a name in a chunk file stands for on this day.</summary>
    private Template? getTileTemplate(string name)
    {
        if (EnemyInstancer.instance is { } enemies)
        {
            name = name switch
            {
                "fruit0" => enemies.getFruitToSpawn(),
                "fruit1path" => enemies.getFruitOnPathToSpawn(),
                "fruit2" => enemies.getBigFruitOnPathToSpawn(),
                _ => name,
            };
        }
        name = name.Replace("tropical", Level.GetThemePrefix(Level.currentTheme));
        if (Template.Named(name) is { } template) return template;
        Scene.Log.Warn("Can't find " + name);
        return null;
    }

    /// <summary>
    /// The plain walker stands in for a key without a template, but not in silence: he would look like a finished enemy.
    /// </summary>
    private Template? EnemyTemplate(string key)
    {
        if (Template.Named(key) is { } template) return template;
        Scene.Log.Lack($"No enemy template is called '{key}'.");
        return Template.Named(EnemyInstancer.instance!.backupEnemyBasic);
    }

    // ---- height

    public void setChunkName(string path)
    {
        chunkName = path;
        chunkNameContainsCheckpoint = path.Contains("checkpoint");
    }

    public float getHeight(bool ignoreExtra)
        => tileHeight * (chunkNameContainsCheckpoint ? height - checkpointOverlap : height)
            + (ignoreExtra ? 0 : GetExtraHeight());

    public float GetExtraHeight() => appendedChunk?.getHeight(false) ?? 0;
    internal float StackedHeight { get; private set; }
}
