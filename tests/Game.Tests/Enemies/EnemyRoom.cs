using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>
/// One enemy in an <see cref="EnemyCell"/>, placed by a chunk file as on any day. The player runs up and down beside it.
/// </summary>
public sealed class EnemyRoom
{
    private readonly PieceRig rig;

    /// <param name="key">None for an empty room.</param>
    public EnemyRoom(string? key)
    {
        rig = EnemyCell.Build(key, Log);
        Scene.Log.Strict = true;
    }

    public GameLog Log { get; } = new();
    public Scene Scene => rig.Scene;
    public Player Player => rig.Player;
    public TileMap Chunk => rig.Piece;
    public float Floor => rig.Foot + TileMap.tileHeight;
    public SceneObject Enemy => Assert.Single(Chunk.enemiesInThisChunk);

    public void Run(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++) Scene.RunFrame();
    }

    public void Tap() => rig.Frame(true);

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

    /// <summary>The player dies, and goes on below the room or above it. Only below it do its enemies come back.</summary>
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
    public HashSet<string> Names() => [.. Objects().Select(item => item.Name)];

    public IEnumerable<SceneObject> Objects() => Scene.RootObjects.SelectMany(Tree);

    private static IEnumerable<SceneObject> Tree(SceneObject item) => item.Children.SelectMany(Tree).Append(item);
}
