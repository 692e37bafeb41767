namespace Plinder.Tests;

/// <summary>
/// One classic enemy on a stage, with a player who waits out of its reach until he is sent to land on it or to run into it.
/// 'E' in the picture is the enemy's cell, as in a chunk; the picture needs no 'P'.
/// </summary>
public sealed class EnemyOnStage<T> where T : EnemyBase
{
    /// <summary>A room as wide as the tower.</summary>
    public const string Room = """
        #............#
        #............#
        #............#
        #............#
        #......E.....#
        ##############
        """;

    private static readonly Vector2 outOfReach = new(112, 600);

    public Stage Stage { get; }
    public T Enemy { get; }
    public Player Player => Stage.Player;
    /// <summary>The name of the sprite that the enemy shows.</summary>
    public string? Shows => Enemy.sprite?.Name;

    /// <summary>Returns when the enemy has come out of its puff.</summary>
    public EnemyOnStage(Template template, string picture = Room) : this(template.Build(), picture) { }

    /// <summary>The same for an enemy that is built, but in no scene yet.</summary>
    public EnemyOnStage(SceneObject enemy, string picture = Room)
    {
        Stage = new Stage("P\n" + picture, ('E', () => enemy));
        Stage.Listen();
        Enemy = enemy.Get<T>()!;
        SendPlayerAway();
        Stage.StepsUntil(() => Enemy.animBase.playingAppear == EnemyAnimBase.EFFECT_STATE.FINISHED);
    }

    /// <summary>He hangs there, to be seen and shot at, until he is sent somewhere else.</summary>
    public void HoldPlayerAt(Vector2 place) => PutPlayer(place, default, Freeze.All);

    public void SendPlayerAway() => HoldPlayerAt(outOfReach);

    /// <summary>Drops the player on the enemy's middle, until the step in which it throws him up again, or kills him.</summary>
    public void Stomp()
    {
        var box = Enemy.Object.GetInChildren<Collider>()!;
        PutPlayer(new((box.Min.X + box.Max.X) / 2, box.Max.Y + 9), new(0, -200), Freeze.Angle);
        Stage.StepsUntil(() => Player.dying || Player.rb.Velocity.Y > 0, atMost: 5);
    }

    /// <summary>The player runs into the enemy's left side, on the level of its feet.</summary>
    public void Touch()
    {
        var box = Enemy.Object.GetInChildren<Collider>()!;
        PutPlayer(new(box.Min.X - 14, box.Min.Y + 8), new(100, 0), Freeze.Angle);
        Stage.Steps(8);
    }

    /// <summary>A value of the enemy after each of so many steps.</summary>
    public List<TValue> Watch<TValue>(int steps, Func<T, TValue> value)
    {
        var seen = new List<TValue>();
        for (int i = 0; i < steps; i++)
        {
            Stage.Steps(1);
            seen.Add(value(Enemy));
        }
        return seen;
    }

    private void PutPlayer(Vector2 place, Vector2 velocity, Freeze freeze)
    {
        Player.Position = place;
        Player.rb.Velocity = velocity;
        Player.rb.Freeze = freeze;
    }
}
