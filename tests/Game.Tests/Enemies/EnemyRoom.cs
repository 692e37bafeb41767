using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>
/// One enemy in a closed room of the real level, placed by a chunk file as on any day. It has a floor, walls, a ceiling, a
/// path and fruit, so that every species finds what it needs. The player runs up and down beside it, and can't be killed.
/// </summary>
public sealed class EnemyRoom
{
    private const string Air = "-:12", Solid = "Autotile_A:12";
    private const int Column = 6, Row = 5;

    private readonly PieceRig rig;

    /// <param name="key">None for an empty room.</param>
    public EnemyRoom(string? key)
    {
        string[] rows = [Solid, Air, Air, "-:2,fruit0,-:6,fruit0,-:2", Air, key == null ? Air : "-:5,ennemy0,-:6", Solid];
        string enemy = $"""
            <enemy sx="{Column}" sy="{Row}" properties="{key}"/>
            <path x="{Column}" y="{Row}" pts="[{Column},{Row}]>[{Column + 4},{Row}]"/>
            """;
        rig = new PieceRig("Levels/room", $"""
            <level w="14" h="{rows.Length}">
              <active>{string.Join(',', rows.Select(row => $"tile11,{row},tile12"))}</active>
              {(key == null ? "" : enemy)}
            </level>
            """, Log);
        Scene.Log.Strict = true;
        Player.invulnerable = true;
        Player.Position = new Vector2(180, rig.Foot + 24);
    }

    public GameLog Log { get; } = new();
    public Scene Scene => rig.Scene;
    public Player Player => rig.Player;
    public TileMap Chunk => rig.Piece;
    public SceneObject Enemy => Assert.Single(Chunk.enemiesInThisChunk);

    /// <summary>The enemy keys and variants that have a template.</summary>
    public static IEnumerable<string> Keys
    {
        get
        {
            Template.ReadAll(typeof(Player).Assembly);
            return new EnemyInstancer().enemyFullList.Distinct().Where(key => Template.Named(key) != null).Order();
        }
    }

    public void Run(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++) Scene.RunFrame();
    }

    /// <summary>The chunk is off for a while, as when the player is far away.</summary>
    public void Sleep(float seconds, Action? meanwhile = null)
    {
        Level.instance!.On = false;
        Player.Object.Active = false;
        Chunk.Wake(false);
        Run(seconds);
        meanwhile?.Invoke();
        Player.Object.Active = true;
        Level.instance.On = true;
        Scene.RunFrame();
    }

    /// <summary>He dies, and continues below the room or above it. Only in the first case do its enemies come back.</summary>
    public void Die(bool continuesAbove)
    {
        float place = continuesAbove ? rig.Top + 8 : Level.LEVEL_OFFSET + 24;
        Level.checkpoints.Clear();
        Level.checkpoints.Add(new() { height = place - Level.LEVEL_OFFSET, unlocked = true });
        Player.invulnerable = false;
        Player.StartDeath(true);
        Player.Position = new Vector2(100, place);
        for (int frame = 0; frame < 600 && !Player.IsAlive(); frame++) Scene.RunFrame();
        Assert.True(Player.IsAlive(), "he does not come back");
        Player.invulnerable = true;
    }

    /// <summary>The names of all objects, on or off.</summary>
    public HashSet<string> Names() => [.. Scene.RootObjects.SelectMany(Tree).Select(item => item.Name)];

    private static IEnumerable<SceneObject> Tree(SceneObject item) => item.Children.SelectMany(Tree).Append(item);
}
