/*
 * Tests the leapers mostly with a player who hangs frozen in the air and is moved at will. Set
 * puts the enemy on a stage with him out of sight, Hang freezes him in a new place, DropOn lets
 * him fall on the enemy, and Rise measures a leap. Two tests do without this: the puff is watched
 * in an EnemyRoom, and the ram's leap is met by a player who runs freely.
 */
namespace Plinder.Tests;

/// <summary>The standalone enemies that leave the floor: two blobs, the mushroom man and the ram.</summary>
public class LeaperTests
{
    private const string Hall = """
        P.............
        #............#
        #............#
        #............#
        #............#
        #............#
        #...E........#
        ##############
        """;

    /// <summary>
    /// The hall is eight rows or 128 units high, so this is far above its top.
    /// </summary>
    private static readonly Vector2 farAway = new(100, 600);

    /// <summary>The leaper is there from the start; the player hangs out of its sight.</summary>
    private static (Stage, T) Set<T>(Template template, string picture = Hall) where T : StandaloneEnemy
    {
        var enemy = template.Build();
        // This is set on the built enemy before the stage takes it in, so that no appearance
        // delays the first steps.
        enemy.Get<AppearDisappear>()!.shouldPlayAppear = false;
        var stage = new Stage(picture, ('E', () => enemy));
        stage.Listen();
        Hang(stage, farAway);
        return (stage, enemy.Get<T>()!);
    }

    private static void Hang(Stage stage, Vector2 place) => (stage.Player.Position, stage.Player.rb.Freeze) = (place, Freeze.All);

    private static void DropOn(Stage stage, StandaloneEnemy enemy)
    {
        // He starts 10 units above the top of its collider. Freeze.Angle takes the place of
        // Freeze.All, which lets him fall but keeps him upright.
        stage.Player.Position = enemy.Position with { Y = enemy.Get<Collider>()!.Max.Y + 10 };
        (stage.Player.rb.Freeze, stage.Player.rb.Velocity) = (Freeze.Angle, new Vector2(0, -200));
        // Either outcome ends the wait, the enemy's death or his own, and the caller checks which
        // it was.
        stage.StepsUntil(() => enemy.Dead || stage.Player.dying, 5);
    }

    /// <summary>How far it rises within so many steps.</summary>
    private static float Rise(Stage stage, StandaloneEnemy enemy, int steps)
    {
        // The top begins at the starting height, so an enemy that stays down gives 0 and never a
        // negative figure.
        float start = enemy.Position.Y, top = start;
        for (int i = 0; i < steps; i++, stage.Steps(1)) top = MathF.Max(top, enemy.Position.Y);
        return top - start;
    }

    [Fact]
    public void The_ice_blob_slides_after_a_hop_and_goes_from_wall_to_wall()
    {
        var (stage, blob) = Set<IceBlob>(IceBlob.Template);
        stage.StepsUntil(() => blob.jumpCooldown > 0);
        // A jumpCooldown above 0 marks the landing. From here to the next PREJUMP the blob must
        // slide on by 25 to 45 units.
        float landed = blob.Position.X;
        Assert.InRange(stage.StepsUntil(() => blob.state == HoppingBlob.STATE.PREJUMP), 39, 41);
        Assert.InRange(blob.Position.X - landed, 25, 45);
        for (int round = 0; round < 3; round++)
        {
            // The walls have their inner faces at 208 and 16, so both turning points lie within 18
            // units of a wall.
            stage.StepsUntil(() => blob.Position.X > 190);
            stage.StepsUntil(() => blob.Position.X < 34);
        }
    }

    [Fact]
    public void The_valentines_blob_falls_in_love_once_bounds_after_him_and_forgets()
    {
        var (stage, blob) = Set<ValentinesBlob>(ValentinesBlob.Template);
        stage.StepsUntil(() => blob.grounded);
        Assert.InRange(Rise(stage, blob, 50), 40, 46);

        // He now hangs 70 units to its left, in the middle of the row above the floor.
        Hang(stage, blob.Position with { Y = 24 } - new Vector2(70, 0));
        stage.StepsUntil(() => blob.alerted, 30);
        // Once alerted it bounds about twice as high as the 40 to 46 units before.
        Assert.InRange(Rise(stage, blob, 80), 90, 96);
        Assert.Equal(-1, blob.Facing);
        Assert.Single(stage.Sounds, "squid_up");

        Hang(stage, farAway);
        stage.StepsUntil(() => !blob.alerted, 170);
    }

    [Fact]
    public void A_blob_takes_no_cloud_at_its_head_for_a_floor()
    {
        var (stage, blob) = Set<ValentinesBlob>(ValentinesBlob.Template, """
            P.............
            #============#
            #............#
            #...E........#
            ##############
            """);
        // The row of '=' begins at 48, low enough for the blob to enter it on the way up. PREJUMP
        // may only be seen at 24, on the real floor.
        for (int step = 0; step < 150; step++, stage.Steps(1))
            if (blob.state == HoppingBlob.STATE.PREJUMP) Assert.Equal(24, blob.Position.Y, 1f);
    }

    [Fact]
    public void The_mushroom_man_answers_a_jump_with_one_flight_and_can_not_be_stomped()
    {
        var (stage, man) = Set<MushroomMan>(MushroomMan.Template);
        for (int flight = 1; flight <= 2; flight++)
        {
            stage.Steps(10);
            // Hanging frozen he does not land, so his jumps are given back by hand before the tap.
            stage.Player.ReplenishJumpCount();
            stage.Tap();
            Assert.InRange(Rise(stage, man, 60), 48, 58);
            stage.StepsUntil(() => man.state == MushroomMan.STATE.PULLOUT, 100);
            stage.Tap();        // is not remembered
            stage.StepsUntil(() => man.state == MushroomMan.STATE.WALKING, 42);
            // One impact per flight shows that the tap during PULLOUT has not led to a second one.
            Assert.Equal(flight, stage.Sounds.Count(name => name == "blade_impact"));
        }
        DropOn(stage, man);
        Assert.False(man.Dead);
    }

    [Fact]
    public void The_mushroom_man_leaves_his_puff_to_the_right()
    {
        var room = new EnemyRoom("mushroomMan");
        float start = room.Enemy.Position.X;
        room.Run(3);
        Assert.True(room.Enemy.Position.X > start + 10);
    }

    [Theory]
    [InlineData(HornedJumper.STATE.PREPARING, false)]
    [InlineData(HornedJumper.STATE.ROTATE, false)]
    [InlineData(HornedJumper.STATE.STUCK, true)]
    public void The_ram_is_stomped_only_while_it_sticks(HornedJumper.STATE state, bool dies)
    {
        var (stage, ram) = Set<HornedJumper>(HornedJumper.Template);
        // At 70 units to the right he is near enough to provoke the ram, and he drops on it as
        // soon as the wanted state is reached.
        Hang(stage, ram.Position + new Vector2(70, -8));
        stage.StepsUntil(() => ram.state == state, 100);
        DropOn(stage, ram);
        Assert.Equal(dies, ram.Dead);
    }

    [Fact]
    public void The_ram_bristles_for_half_a_second_and_who_runs_on_passes_below_its_leap()
    {
        var (stage, ram) = EnemyStage.With<HornedJumper>(HornedJumper.Template, """
            #..................#
            #..................#
            #..................#
            #..................#
            #P..............E..#
            ####################
            """);
        // The ram is turned to the left, from where he comes running.
        ram.Facing = -1;
        stage.StepsUntil(() => ram.state == HornedJumper.STATE.PREPARING);
        Assert.InRange(stage.StepsUntil(() => ram.state == HornedJumper.STATE.GOING_UP), 25, 35);
        // The wait ends when he is dying or has got 20 units past the ram, and the check after it
        // tells the two apart.
        stage.StepsUntil(() => stage.Player.dying || stage.Player.Position.X > ram.Position.X + 20, 50);
        Assert.False(stage.Player.dying);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_ram_never_leaps_off_its_cloud(int side)
    {
        var (stage, ram) = Set<HornedJumper>(HornedJumper.Template, """
            P..E..
            .====.
            """);
        for (int step = 0; step < 900; step++, stage.Steps(1))
        {
            // He is moved along in each step, 60 units to the same side, which lures the ram
            // towards one edge of a floor only four cells wide.
            Hang(stage, new Vector2(ram.Position.X + side * 60, 24));
            Assert.True(ram.Position.Y > 27);
        }
        // At least two impacts show that it did leap and did not keep its height by standing
        // still.
        Assert.True(stage.Sounds.Count(name => name == "wooly_beast_impact") >= 2);
    }
}
