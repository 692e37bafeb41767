namespace Plinder.Tests;

/// <summary>
/// A small level drawn in text, with the real player in it, stepped by hand. A sign is a cell of 16 units:
/// '#' a solid tile, '=' one that carries from above only, 'P' where the player starts, '.' air; a test may explain others.
/// The picture's lower left corner stands at (0, 0).
/// </summary>
public sealed partial class Stage
{
    public Scene Scene { get; }
    public Player Player { get; private set; } = null!;
    /// <summary>The names of all sounds asked for since the start, in order.</summary>
    public List<string> Sounds { get; } = [];
    /// <summary>Width and height of the picture, in units.</summary>
    public Vector2 Size { get; }

    public Stage(string picture, params (char Sign, Func<SceneObject> Make)[] others)
    {
        Statics.Reset();
        Outside.Prefs.SetInt("sfx enabled", 0);     // what is asked for is heard of; rendering it takes time
        Template.ReadAll(typeof(Player).Assembly);
        Scene = new Scene();
        Scene.Log.Strict = true;
        Layers.Apply(Scene.Physics);
        SoundManager.instance.Asked += Sounds.Add;
        Scene.Take(new SceneObject("ParticlesContainer"));

        var rows = picture.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Size = new Vector2(rows.Select(row => row.Length).DefaultIfEmpty().Max(), rows.Length) * 16;
        for (int r = 0; r < rows.Length; r++)
            for (int c = 0; c < rows[r].Length; c++)
            {
                var corner = new Vector2(c * 16, (rows.Length - r) * 16);
                var sign = rows[r][c];
                if (sign == 'P') Player = Template.Named("Player")!.Copy(null, corner + new Vector2(8, -8)).Get<Player>()!;
                else if (sign == '#') Scene.Take(Tile("tile", Layers.scenery, false).At(corner));
                else if (sign == '=') Scene.Take(Tile("cloud", Layers.CloudPlatform, true).At(corner));
                else if (sign != '.') Scene.Take(Array.Find(others, o => o.Sign == sign).Make().At(corner));
            }
        if (Player == null) return;
        Player.AllowInput = true;
        Scene.RunFrame();
    }

    /// <summary>A plain cell of the tower, its place at the top left corner.</summary>
    public static SceneObject Tile(string name, byte layer, bool oneWay)
        => new SceneObject(name).Tagged(oneWay ? "Cloud" : "Default").In(layer)
            .Add(new BoxCollider(16, 16, 8, -8) { OneWay = oneWay })
            .Add(new Plate(16, oneWay ? 4 : 16, new Rgba(150, 140, 150), order: 2) { Pivot = new(0, 1) });

    /// <summary>Saves the whole room as a PNG, for a look at it.</summary>
    public void Save(string file)
        => Screen.Paint(Scene, Scene.Drawing.Expose(new Area(0, 0, Size.X, Size.Y), ground: null, _ => true), scale: 3)
            .Save(file);

    /// <summary>Runs until so many physics steps have passed.</summary>
    public void Steps(int count)
    {
        for (int end = Scene.Clock.Steps + count; Scene.Clock.Steps < end;) Scene.RunFrame();
    }

    /// <summary>Runs until it is so; says when it never comes.</summary>
    public int StepsUntil(Func<bool> test, int atMost = 1000)
    {
        int start = Scene.Clock.Steps;
        while (!test())
        {
            if (Scene.Clock.Steps - start > atMost) throw new TimeoutException($"not within {atMost} steps");
            Scene.RunFrame();
        }
        return Scene.Clock.Steps - start;
    }

    /// <summary>Sends a thing along a path, in cells of the picture.</summary>
    public OnPath Send(SceneObject thing, string path)
    {
        var rider = thing.Get<OnPath>()!;
        rider.path = new HalvernPath();
        rider.path.processPoints(path, (int)Size.Y / 16);
        rider.init();
        return rider;
    }

    /// <summary>One short press, in the lower middle unless told otherwise.</summary>
    public void Tap(float x = 0.5f, float y = 0.3f)
    {
        Scene.Pointer.Press(new Vector2(x, y));
        Scene.RunFrame();
        Scene.Pointer.Release();
        Scene.RunFrame();
    }
}
