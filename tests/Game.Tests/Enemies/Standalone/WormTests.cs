/*
 * Follows the hanging worm from its ceiling through the drop to the burst into flies, and the
 * walking worm through its own drop. Stand builds the cellar and waits until the worm is visible;
 * Bait goes on from there and leaves it swelling in EXPLODE. Both fill the stage and worm fields,
 * so a test calls one of them first.
 */
namespace Plinder.Tests;

public class WormTests
{
    private const string Cellar = """
        #..#######...#
        #.....E......#
        #............#
        #............#
        #............#
        #............#
        #...........P#
        ##############
        """;

    private Stage stage = null!;
    private Worm worm = null!;

    private void Stand()
    {
        var body = Worm.Template.Build();
        stage = new Stage(Cellar, ('E', () => body));
        worm = body.Get<Worm>()!;
        stage.Player.rb.Freeze = Freeze.All;
        stage.StepsUntil(worm.ad!.isVisible);
    }

    private void Bait()
    {
        Stand();
        // Standing right below makes it let go; he is then moved to the far side, so that it does
        // not come down on him.
        stage.Player.Position = new Vector2(worm.Position.X, 24);
        stage.StepsUntil(() => worm.state == Worm.STATE.DANGLE, atMost: 5);
        stage.Player.Position = new Vector2(196, 24);
        stage.StepsUntil(() => worm.state == Worm.STATE.EXPLODE, atMost: 100);
    }

    [Fact]
    public void It_keeps_to_its_ceiling()
    {
        Stand();
        // The ceiling spans 48 to 160, and the worm stays at least 12 inside either end, with 112
        // being its underside.
        for (int i = 0; i < 40; i++, stage.Steps(10)) Assert.True(worm.Position is { X: > 60 and < 148, Y: 112 });
    }

    [Fact]
    public void It_drops_on_nobody_below_a_cloud()
    {
        Stand();
        stage.Put("Autotile_cloud", worm.Position.X, 56);
        stage.Player.Position = new Vector2(worm.Position.X, 24);
        // Ten steps are twice what Bait allows for the drop to begin, so still being idle means
        // that the cloud blocks it.
        stage.Steps(10);
        Assert.Equal(Worm.STATE.IDLE, worm.state);
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 0)]
    public void It_bursts_into_flies_that_reach_him_and_end_with_him_unless_it_has_seen_him_die(bool sawHimDie, int flies)
    {
        Bait();
        worm.playerDied = sawHimDie;
        // He has to outlive the flies for 300 steps, since they end with him. With no flies, the
        // checks over the swarm pass emptily and the count alone decides.
        stage.Player.invulnerable = true;
        stage.StepsUntil(() => worm.Dead, atMost: 100);
        var swarm = stage.Scene.FindAll<Fly>();
        Assert.Equal(flies, swarm.Count);
        stage.Steps(50);
        Assert.All(swarm, fly => Assert.True(fly.curving));
        stage.Steps(250);
        Assert.All(swarm, fly => Assert.True(fly.Exists()));
        stage.Player.invulnerable = false;
        stage.Player.StartDeath(true);
        stage.Steps(60);
        Assert.Empty(stage.Scene.FindAll<Fly>());
    }

    [Fact]
    public void A_stomp_while_it_swells_spares_him_the_flies()
    {
        Bait();
        stage.Steps(35);
        // Stand froze him completely, so the freeze is loosened to let him come down on the worm
        // at 200.
        stage.Player.Position = worm.Position;
        (stage.Player.rb.Freeze, stage.Player.rb.Velocity) = (Freeze.Angle, new(0, -200));
        stage.StepsUntil(() => worm.Dead, atMost: 5);
        stage.Steps(50);
        Assert.False(stage.Player.dying);
        Assert.Empty(stage.Scene.FindAll<Fly>());
    }

    [Fact]
    public void The_walking_worm_lets_go_above_him_and_walks_on_from_the_floor()
    {
        var grub = new EnemyOnStage<EnemyWalking>(
            WalkingWorm.Template, "########\n#......#\n#......#\n#......#\n#.E....#\n########");
        grub.Stage.StepsUntil(() => grub.Enemy.crawlingCeiling && grub.Enemy.Position.X > 50);
        grub.Player.invulnerable = true;
        // He is held below the room, under the worm but out of its reach, so his position alone
        // sets off the drop.
        grub.HoldPlayerAt(new(grub.Enemy.Position.X, -40));
        grub.Stage.StepsUntil(() => grub.Enemy.state == EnemyBase.STATE.IDLE, atMost: 30);
        grub.Stage.StepsUntil(() => grub.Enemy.state == EnemyBase.STATE.WALKING, atMost: 60);
        grub.Stage.Steps(10);
        Assert.Equal((0, true), (grub.Enemy.PositiveAngle, grub.Enemy.grounded));
        Assert.Equal(24, grub.Enemy.Position.Y, 0.5f);
    }
}
