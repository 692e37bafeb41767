/*
 * Puts every enemy key through the same life in an EnemyRoom: appearing, sleeping, pausing, being
 * struck, and the player's death. Keys feeds the theories, and each case builds a fresh room. What
 * is left over is judged against withoutEnemy, the names found in a room that had no enemy, which
 * all cases share.
 */
namespace Plinder.Tests;

/// <summary>What holds for all enemies. A new one is tried here as soon as a template has its key for a name.</summary>
public class EveryEnemyTests
{
    /// <summary>Seconds in which every shot and splinter has ended.</summary>
    private const float longestLife = 8;

    /// <summary>
    /// Built once, at first use. The death belongs to it, because whatever a death itself adds to
    /// the scene must not be blamed on an enemy later.
    /// </summary>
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
        Assert.True(first.Get<EnemyPuff>() != null, "without a puff it would stay beside its successor");
        // Long enough for the puff to end, so that a picture of the enemy itself must now be
        // showing.
        room.Run(2.2f);
        Assert.Contains(first.GetAll<SpriteRenderer>(),
            picture => picture is { Live: true, Visible: true, Name: not null } && picture.Object.Name != "puff");
        room.Run(2);

        room.Sleep(1, () => Assert.False(first.Active));
        // An enemy may have ended by itself in the meantime, so one that is gone or dead passes
        // too.
        Assert.True(first.Active || !first.Exists() || first.Get<EnemyBase>() is { dead: true }, "it does not wake");
        room.Run(2);

        room.Die(continuesAbove: false);
        room.Run(3);
        Assert.False(first.Exists());
        // Exactly one object of that name may be there, and it must be the one the chunk lists. A
        // successor made twice, or an old one left beside it, fails here.
        Assert.Equal([room.Enemy], Level.spawnedEnemies!.Children.Where(item => item.Name == first.Name));

        // Going on above the room brings no enemy back, so after the longest life only the names
        // known from the empty room may remain.
        room.Die(continuesAbove: true);
        room.Run(longestLife);
        Assert.Empty(room.Names().Except(known));
        Assert.False(room.Player.stuck);
        Assert.All(room.Chunk.Object.GetAll<Fruit>(alsoInactive: true),
            fruit => Assert.True(fruit.Object.Active || fruit.pickedUp));
        Assert.Empty(room.Log.Warnings);
    }

    [Theory, MemberData(nameof(Keys))]
    public void Nothing_of_it_moves_fires_or_sounds_in_a_pause(string key)
    {
        var room = new EnemyRoom(key);
        var (enemy, sounds) = (room.Enemy, new List<string>());
        SoundManager.instance.Asked += sounds.Add;
        for (int moment = 0; moment < 24; moment++)
        {
            // Moment 13 runs on for 0.6 seconds after the blow, so the pauses of moments 13 and 14
            // fall about 0.6 and 1.2 seconds into whatever the blow set off.
            if (moment == 13) enemy.Strike(Attack.Weapon);      // for those that are dazed, or fly off
            // Every third moment has a tap and a short run, the others a long one, so that the
            // pauses fall at uneven points of the enemy's cycle.
            if (moment % 3 == 0) room.Tap();
            room.Run(moment % 3 == 0 ? 0.2f : 0.6f);

            room.Scene.Clock.Hold(CalendarController.Pause);
            room.Run(0.05f);        // what was due in the last frame still comes
            var before = Poses(room);
            // Cleared only after the three frames of grace, so sounds that were already due do not
            // count.
            sounds.Clear();
            room.Run(0.6f);
            Assert.Equal(before, Poses(room));
            Assert.Empty(sounds);
            room.Scene.Clock.LetGo(CalendarController.Pause);
        }
    }

    /// <summary>The bodies, limbs and shots in the room, without dust and smoke.</summary>
    private static string[] Poses(EnemyRoom room) =>
    [
        .. from item in room.Objects()
           where item.ActiveInTree && (item.Get<Collider>() != null || item.Get<Animator>() != null)
           where !withoutEnemy.Value.Contains(item.Name)
           let picture = item.Get<SpriteRenderer>()
           select $"{item.Name} {item.Position} {item.LocalScale} {picture?.Name} {picture?.Alpha}",
    ];

    [Theory, MemberData(nameof(Keys))]
    public void It_does_not_hurt_him_while_its_puff_hides_it(string key)
    {
        var room = new EnemyRoom(key);
        var (player, puff) = (room.Player, room.Enemy.Get<EnemyPuff>()!);
        room.Run(0.1f);
        player.invulnerable = false;
        // Until the puff shows the enemy, he is set into the middle of its body before every
        // frame, without speed, and must live. Y is held between 8 and 70 above the floor, which
        // keeps him out of the ground. With no collider yet, the frame simply runs.
        for (; !puff.IsVisible; room.Scene.RunFrame())
        {
            Assert.True(player.IsAlive());
            if (room.Enemy.GetInChildren<Collider>() is not { } body) continue;
            var middle = (body.Min + body.Max) / 2;
            player.Position = middle with { Y = Math.Clamp(middle.Y, room.Floor + 8, room.Floor + 70) };
            player.rb.Velocity = default;
        }
    }

    [Theory, MemberData(nameof(Keys))]
    public void Stopped_for_a_blow_that_never_comes_it_still_goes_at_his_death(string key)
    {
        var room = new EnemyRoom(key);
        var stopped = room.Enemy;
        room.Run(2.2f);
        // An enemy that does not take this blow has nothing to show here, and its case passes at
        // once.
        if (!stopped.Strike(Attack.MuscleStop)) return;
        room.Die(continuesAbove: false);
        room.Run(1.2f);
        Assert.False(stopped.Exists());
    }

    [Theory]
    [InlineData("Windmill")]
    [InlineData("SmallCloud")]
    [InlineData("basic")]
    public void The_dead_do_not_fall_for_ever(string key)
    {
        var room = new EnemyRoom(key);
        room.Run(2.2f);
        room.Enemy.Strike(Attack.Pet);
        room.Run(longestLife);
        Assert.False(room.Enemy.Active);
    }
}
