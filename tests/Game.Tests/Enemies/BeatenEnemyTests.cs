/*
 * Pits the player against the enemies named in EnemyCell and lands a blow on one in the very step
 * of his first touch. Both tests go through Meet, which builds a room, hangs a LateBlow on the
 * enemy's colliders and runs frames until the blow has counted, he is dying or 30 frames are over;
 * the tests then judge the pair it returns.
 */
namespace Plinder.Tests;

/// <summary>An enemy that is beaten in the step in which he touches it does not kill him.</summary>
public class BeatenEnemyTests
{
    public static TheoryData<string> Enemies => [.. Plinder.Chunks.EnemyCell.Keys];

    [Theory, MemberData(nameof(Enemies))]
    public void A_blow_that_is_told_after_his_touch_still_comes_in_time(string name)
    {
        var (room, struck) = Meet(name, Attack.Weapon);
        Assert.False(struck && room.Player.dying, "it was beaten, and he died of it");
    }

    /// <summary>
    /// With null no blow is ever given, so struck stays false and the runner must kill; with either
    /// attack the two results must swap.
    /// </summary>
    [Theory, InlineData(null, true), InlineData(Attack.Weapon, false), InlineData(Attack.Pet, false)]
    public void A_runner_kills_whom_it_meets_unless_it_is_struck(Attack? attack, bool kills)
    {
        var (room, struck) = Meet("runner", attack);
        Assert.Equal((!kills, kills), (struck, room.Player.dying));
    }

    /// <summary>Lets him run into the enemy. The blow comes with his first touch, after all that the touch does.</summary>
    private static (EnemyRoom Room, bool Struck) Meet(string name, Attack? attack)
    {
        var room = new EnemyRoom(name);
        room.Run(2.5f);      // it comes out of its puff
        var enemy = room.Enemy;
        bool struck = false;
        // Colliders may sit on children, so the whole tree is searched; struck keeps the first
        // success even if a later Strike returns false.
        foreach (var part in Tree(enemy).ToList())
            if (part.Components.Any(component => component is Collider))
                part.Add(new LateBlow { Strike = () => struck |= attack is { } blow && enemy.Strike(blow) });
        var player = room.Player;
        player.invulnerable = false;
        // He starts 20 short of the enemy along his own run: running right at one that stands at
        // 100, he starts at 80.
        float before = enemy.Position.X - 20 * MathF.Sign(player.currentHorizontalVelocity);
        player.Position = enemy.Position with { X = Math.Clamp(before, 28, 196) };
        for (int frame = 0; frame < 30 && !struck && !player.dying; frame++) room.Scene.RunFrame();
        return (room, struck);
    }

    private static IEnumerable<SceneObject> Tree(SceneObject item) => item.Children.SelectMany(Tree).Append(item);

    private sealed class LateBlow : Component
    {
        public required Action Strike;

        protected override void CollisionBegan(Collision collision) => Touched(collision.Object);
        protected override void TriggerEntered(Collider other) => Touched(other.Object);

        private void Touched(SceneObject other)
        {
            if (other.Tag.Contains("Player")) Strike();
        }
    }
}
