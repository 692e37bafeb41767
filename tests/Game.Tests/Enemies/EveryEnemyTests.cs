namespace Plinder.Tests;

/// <summary>What holds for all enemies. A new one is tried here as soon as a template has its key for a name.</summary>
public class EveryEnemyTests
{
    /// <summary>Seconds in which every shot and splinter has ended.</summary>
    private const float longestLife = 8;

    private static readonly Lazy<HashSet<string>> withoutEnemy = new(() =>
    {
        var room = new EnemyRoom(null);
        room.Run(1);
        room.Die(continuesAbove: true);
        return room.Names();
    });

    public static TheoryData<string> Keys => [.. Plinder.Chunks.EnemyCell.Keys];

    [Theory, MemberData(nameof(Keys))]
    public void It_appears_sleeps_wakes_comes_back_once_and_leaves_nothing_behind(string key)
    {
        var known = withoutEnemy.Value;
        var room = new EnemyRoom(key);
        var first = room.Enemy;
        Assert.Equal(key + "(Clone)", first.Name);
        Assert.True(first.Get<IDisappears>() != null, "without a puff it would stay beside its successor");
        room.Run(2.2f);
        Assert.Contains(first.GetAll<SpriteRenderer>(), picture => picture is { Live: true, Visible: true, Name: not null } && picture.Object.Name != "puff");
        room.Run(2);

        room.Sleep(1, () => Assert.False(first.Active));
        Assert.True(first.Active || !first.Exists() || first.Get<EnemyBase>() is { dead: true }, "it does not wake");
        room.Run(2);

        room.Die(continuesAbove: false);
        room.Run(3);
        Assert.False(first.Exists());
        Assert.Equal([room.Enemy], Level.spawnedEnemies!.Children.Where(item => item.Name == first.Name));

        room.Die(continuesAbove: true);
        room.Run(longestLife);
        Assert.Empty(room.Names().Except(known));
        Assert.False(room.Player.stuck);
        Assert.All(room.Chunk.Object.GetAll<Fruit>(alsoInactive: true), fruit => Assert.True(fruit.Object.Active || fruit.pickedUp));
        Assert.Empty(room.Log.Warnings);
    }
}
