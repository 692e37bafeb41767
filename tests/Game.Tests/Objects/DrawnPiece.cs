using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>
/// A chunk drawn in text and built by the real level, for things that need their chunk: '#' is wall, '=' terrain, 'E' the
/// plain walker. The player is held wherever a test puts him, at first far below.
/// </summary>
public sealed class DrawnPiece
{
    private readonly PieceRig rig;
    private Vector2? held;

    /// <param name="legend">Each a sign and a tile's name: "i icicle"; "E ghostL" names another enemy.</param>
    public DrawnPiece(string picture, params string[] legend)
    {
        var names = legend.Concat([". -", "# tile11", "= Autotile_A"]).ToDictionary(line => line[0], line => line[2..]);
        string enemy = names.GetValueOrDefault('E', "basic");
        names['E'] = "ennemy0";
        var rows = picture.Split('\n', StringSplitOptions.TrimEntries);
        var cells = string.Concat(rows);
        var enemies = cells.Index()
            .Where(cell => cell.Item == 'E')
            .Select(cell => $"""<enemy sx="{cell.Index % 14}" sy="{cell.Index / 14}" properties="{enemy}"/>""");
        rig = new PieceRig("Levels/drawn", $"""
            <level w="14" h="{rows.Length}">
              <active>{string.Join(',', cells.Select(sign => names[sign]))}</active>
              {string.Concat(enemies)}
            </level>
            """);
        Scene.Log.Strict = true;
        SoundManager.instance.Asked += Sounds.Add;
        Level.checkpoints.Add(new() { height = 24, unlocked = true });
        held = Player.Position;
    }

    public Scene Scene => rig.Scene;
    public Player Player => rig.Player;
    public TileMap Chunk => rig.Piece;
    public List<string> Sounds { get; } = [];

    public T One<T>() where T : class => Chunk.Object.GetAll<T>(alsoInactive: true)[0];

    /// <summary>The middle of a cell; row 0 is the top row.</summary>
    public Vector2 Cell(float column, float row) => Chunk.Position + new Vector2(column + 0.5f, Chunk.height - row - 0.5f) * 16;

    public void Hold(float column, float row) => held = Player.Position = Cell(column, row);
    public void LetGo() => held = null;

    public void Run(float seconds)
    {
        for (int frame = 0; frame < MathF.Round(seconds * 60); frame++) Frame();
    }

    public float SecondsUntil(Func<bool> test)
    {
        int frames = 0;
        for (; !test(); frames++)
        {
            Assert.True(frames < 1200, "it never comes");
            Frame();
        }
        return frames / 60f;
    }

    /// <summary>The chunk is off, as when the player is far away.</summary>
    public void Sleep(float seconds, Action? meanwhile = null)
    {
        Level.instance!.On = false;
        Chunk.Wake(false);
        Run(seconds);
        meanwhile?.Invoke();
        Level.instance.On = true;
        Frame();
    }

    /// <summary>The player dies and comes back below the chunk, where he is held.</summary>
    public void Die()
    {
        Player.StartDeath(true);
        LetGo();
        SecondsUntil(Player.IsAlive);
        held = Player.Position;
    }

    private void Frame()
    {
        if (held is { } place && Player.IsAlive()) (Player.Position, Player.rb.Velocity) = (place, default);
        Scene.RunFrame();
    }
}
