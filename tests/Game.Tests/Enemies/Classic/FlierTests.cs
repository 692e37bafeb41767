/*
 * Flies the airborne enemies through drawn rooms: skull, birds, pigbat, stomping face and squids.
 * Each test puts one on an EnemyOnStage, which returns once the puff is over, then moves the
 * player or the enemy itself and checks positions, state and sounds step by step. The player's
 * place and his jumpAllowance are the signals that the enemies answer, so the order in which a
 * test sets them and lets steps pass matters. Columns are 16 wide with the first one centred on x
 * = 0.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class FlierTests
{
    /// <summary>
    /// Tall enough for a bird to lay an egg from high up and for the egg to fall and break on the
    /// floor.
    /// </summary>
    private const string Hall = """
        ##############
        #............#
        #............#
        #............#
        #......E.....#
        #............#
        #............#
        #............#
        #............#
        ##############
        """;

    [Theory]
    [InlineData("#......E.....#")]
    [InlineData("#E...........#")]      // half in the wall, which turns it into the wall
    public void The_skull_keeps_rebounding_between_walls_and_clouds(string row)
    {
        // Clouds close the room above and below, and only the walls are solid, so rebounds off
        // both kinds are needed to stay within the limits.
        var skull = new EnemyOnStage<EnemyFlying>(
            FireSkull.Template, $"#============#\n#............#\n#............#\n{row}\n#............#\n#============#");
        var way = skull.Watch(700, e => e.Position);
        Assert.All(way, place => Assert.InRange(place.Y, 20, 76));
        // The space between the walls is 12 * 16 = 192 wide; a span above 170 means that it has
        // crossed nearly all of it.
        Assert.True(way.Max(place => place.X) - way.Min(place => place.X) > 170);
        Assert.Contains("fire_skull", skull.Stage.Sounds);
        // Stomp returns when the player is thrown up or dies. For the skull it has to be the
        // second.
        skull.Stomp();
        Assert.True(skull.Player.dying);
    }

    [Fact]
    public void A_bird_that_is_shoved_into_a_row_of_clouds_flies_out_of_it()
    {
        var bird = new EnemyOnStage<EnemyFlying>(Bird.Template, """
            ##############
            #.E..........#
            #............#
            #....====....#
            ##############
            """);
        // The clouds fill columns 5 to 8, from 72 to 136, and 104 is their middle. One position
        // beyond the limits is enough to show that the bird is not caught.
        bird.Enemy.Position = new Vector2(104, 30);
        Assert.Contains(bird.Watch(250, e => e.Position.X), x => x is < 72 or > 152);
    }

    [Fact]
    public void The_bird_halts_for_each_egg_and_lays_none_while_it_leaves()
    {
        var bird = new EnemyOnStage<EnemyFlying>(Bird.Template, Hall);
        bird.Stage.StepsUntil(() => bird.Enemy.windingup);
        float x = bird.Enemy.Position.X;
        // The windup lasts about 30 steps. The position taken at its start must still hold at the
        // end, give or take 1.5, which shows that the bird halts.
        Assert.InRange(bird.Stage.StepsUntil(() => bird.Enemy.spawnCount == 1), 29, 31);
        Assert.Equal(x, bird.Enemy.Position.X, 1.5f);
        bird.Stage.StepsUntil(() => bird.Stage.Sounds.Contains("egg_break"), atMost: 50);
        Assert.Contains("bird_lay", bird.Stage.Sounds);

        bird.Stage.StepsUntil(() => bird.Enemy.windingup);
        // 20 steps are short of the 29 that an egg needs, so this egg is still due when the bird
        // is told to leave, and the count has to stay at 1.
        bird.Stage.Steps(20);
        bird.Enemy.animBase.disappear();
        bird.Stage.StepsUntil(() => !bird.Enemy.Exists());
        Assert.Equal(1, bird.Enemy.spawnCount);
    }

    [Fact]
    public void Who_lands_on_the_bird_as_it_lays_does_not_die_of_the_egg()
    {
        // The egg comes 29 to 31 steps into the windup, so leads of 25 to 32 make the player land
        // just before, during and just after the laying. Each lead gets a fresh stage.
        for (int lead = 25; lead < 33; lead++)
        {
            var bird = new EnemyOnStage<EnemyFlying>(Bird.Template, Hall);
            bird.Stage.StepsUntil(() => bird.Enemy.windingup);
            bird.Stage.Steps(lead);
            bird.Stomp();
            // Gives an egg laid in that moment time to hit him.
            bird.Stage.Steps(8);
            Assert.Equal((true, false), (bird.Enemy.dead, bird.Player.dying));
        }
    }

    [Fact]
    public void The_bird_flies_at_the_height_of_the_day_and_stays_near_where_it_finds_no_floor()
    {
        var bird = new EnemyOnStage<EnemyFlying>(Bird.Template, Hall);
        // The height comes from the day and not from the picture: a height of 2, for example, asks
        // for 16 + 64 = 80.
        Assert.Equal(16 + 32 * FlyerPlacement.HeightOn(Globals.lastPlayedDay, 0), bird.Enemy.Position.Y, 0.1f);

        // There is no floor at this depth. The bird may shift by some 250 at most, rather than be
        // carried off to a far place.
        var stray = Bird.Template.Copy(null, new Vector2(100, -7000));
        bird.Stage.Steps(1);
        Assert.InRange(stray.Position.Y, -7251, -6749);
    }

    [Fact]
    public void A_piece_with_a_bird_is_proven_at_all_its_heights()
    {
        // The row fills the width of 14: 1 + 5 + 1 + 6 + 1. The enemy tile is in column 6, which
        // is the sx of the enemy entry.
        const string piece = """
            <level w="14" h="1"><active>tile11,-:5,ennemy0,-:6,tile12</active><enemy sx="6" sy="0" properties="bird"/></level>
            """;
        // The added null stands for the day that the rig takes when none is given; the prover
        // supplies the days for the remaining heights.
        var days = new Prover("Levels/room", piece).DaysOfOtherHeights().Select(day => (DateTime?)day).Append(null);
        var heights = days.Select(
            day => new PieceRig("Levels/room", piece, day: day).Piece.enemiesInThisChunk[0].Get<FlyerPlacement>()!.ran);
        // The whole list is compared, so a height that is missing or proven twice fails the test.
        Assert.Equal([1, 2, 3], heights.Order());
    }

    [Theory]
    [InlineData("#............#", 60, true)]
    [InlineData("#============#", 60, false)]
    [InlineData("#............#", 120, false)]
    public void The_pigbat_chases_whom_it_sees_and_patrols_when_he_is_gone(string between, float above, bool chases)
    {
        // The varied row lies three rows, or 48, above the pigbat. A player 60 above is thus just
        // beyond it: open air lets him be seen, clouds hide him, and at 120 he is too far away
        // even with nothing between.
        var pigbat = new EnemyOnStage<EnemyFlying>(
            Pigbat.Template, $"{between}\n#............#\n#............#\n#......E.....#\n#............#");
        var start = pigbat.Enemy.Position;
        pigbat.HoldPlayerAt(start + new Vector2(-10, above));
        pigbat.Stage.Steps(25);
        Assert.Equal(chases, pigbat.Enemy.Position.Y > start.Y + 10);
        pigbat.SendPlayerAway();
        pigbat.Stage.Steps(2);
        // After a chase it heads left, since he hung 10 to its left; without one it still goes
        // right. In both cases it is bouncing on patrol again.
        Assert.Equal((new Vector2(chases ? -1 : 1, 0), true), (pigbat.Enemy.currentDirection, pigbat.Enemy.shouldBounce));
    }

    [Fact]
    public void The_face_drops_once_however_long_he_stood_below_and_comes_back_to_its_height()
    {
        var face = new EnemyOnStage<EnemyFlying>(Stomper.Face, "#......E.....#\n#............#\n#............#\n##############");
        var (stomper, start) = (face.Enemy.Get<Stomper>()!, face.Enemy.Position);
        face.HoldPlayerAt(new(start.X, 24));
        // After 48 steps it is still winding up at its old height, so the whole drop happens after
        // the player has left.
        face.Stage.Steps(48);
        Assert.Equal(("face.windup", start.Y), (face.Shows, face.Enemy.Position.Y));

        face.HoldPlayerAt(new(30, 24));
        var way = face.Watch(220, e => e.Position.Y);
        Assert.InRange(way.Min(), 26, 28);
        // The last height must equal the first exactly, or repeated drops would make the face
        // drift.
        Assert.Equal((start.Y, false, false), (way[^1], stomper.stomping, stomper.Ascending));
        Assert.Equal(-Vector2.UnitX, face.Enemy.currentDirection);
    }

    [Fact]
    public void A_face_that_only_its_outermost_edge_holds_up_rises_again()
    {
        var face = new EnemyOnStage<EnemyFlying>(Stomper.Face, "#.....E......#\n#............#\n#............#\n#####........#");
        float height = face.Enemy.Position.Y;
        // The floor ends at 4 * 16 + 8 = 72, so the middle of the face is 16.5 past the edge and
        // only its rim can land.
        face.Enemy.Position = new Vector2(88.5f, height);
        face.Enemy.Get<Stomper>()!.StartMovement();
        // The drop has to be awaited first: the face begins at its full height, so the second wait
        // would prove nothing by itself.
        face.Stage.StepsUntil(() => face.Enemy.Position.Y < height - 10, 100);
        face.Stage.StepsUntil(() => face.Enemy.Position.Y >= height, 300);
    }

    [Theory]
    [InlineData("##############", 112)]
    [InlineData("#============#", 112)]
    [InlineData("##############", 202)]      // it brushes the wall all the way
    public void The_red_squid_changes_sides_when_he_jumps(string ceiling, float x)
    {
        string air = string.Concat(Enumerable.Repeat("#............#\n", 4));
        var squid = new EnemyOnStage<EnemyFlying>(Squid.Red, $"{ceiling}\n{air}#......E.....#\n#============#");
        // The wall begins at 13 * 16 - 8 = 200, so x = 202 puts the squid's middle 2 into it; 112
        // is the open middle of the room.
        squid.Enemy.Position = squid.Enemy.Position with { X = x };
        foreach (var (angle, low, high) in new[] { (180, 86f, 94f), (0, 18.5f, 19.5f) })
        {
            squid.Player.jumpAllowance = 1;
            // The next jump is signalled only when the squid rests, so that each round of the loop
            // brings one change of sides.
            squid.Stage.StepsUntil(() => squid.Enemy.state == EnemyBase.STATE.IDLE);
            squid.Player.jumpAllowance = Player.maxJumpAllowance;
            squid.Stage.StepsUntil(() => squid.Enemy.PositiveAngle == angle, atMost: 100);
            Assert.All(squid.Watch(60, e => e.Position.Y), y => Assert.InRange(y, low, high));
        }
        // The exact list also rules out a further leap during the 60 steps watched on either side.
        Assert.Equal(["squid_up", "squid_down"], squid.Stage.Sounds.Where(sound => sound.StartsWith("squid")));
    }

    [Fact]
    public void A_squid_that_was_shoved_against_the_ceiling_clings_to_it_when_it_leaps()
    {
        var squid = new EnemyOnStage<EnemyFlying>(Squid.Red, "##############\n.\n.\n.\n.\n......E\n##############");
        squid.Player.jumpAllowance = Player.maxJumpAllowance;
        // Places it right below the ceiling without a leap, so it has hardly any way to go when
        // the signal comes.
        squid.Enemy.Position = squid.Enemy.Position with { Y = 84 };
        squid.Stage.Steps(5);
        squid.Player.jumpAllowance = 1;
        squid.Stage.StepsUntil(() => squid.Enemy.PositiveAngle == 180, atMost: 60);
    }

    [Fact]
    public void The_blue_squid_keeps_to_its_ledge_and_leaps_only_at_a_player_above_it()
    {
        var squid = new EnemyOnStage<EnemyFlying>(Squid.Blue, "##############\n.\n.\n.\n......E\n....#####");
        squid.Player.jumpAllowance = 0;
        // The ledge reaches from 56 to 136. A constant height of 19 over 300 steps shows that it
        // neither fell nor leapt while the player was far off.
        Assert.All(squid.Watch(300, e => e.Position), place => Assert.True(place is { X: > 70 and < 138, Y: 19 }));
        squid.HoldPlayerAt(squid.Enemy.Position + new Vector2(0, 48));
        squid.Stage.StepsUntil(() => squid.Player.dying, atMost: 40);
    }
}
