/*
 * Checks the spitting bud and the tongue plant on left and right walls. Shaft draws a room with
 * inner faces at 16 and 208 and puts the plant at the left wall if it faces right, otherwise at
 * the right one.
 */
namespace Plinder.Tests;

/// <summary>The two plants that live on walls, on either side.</summary>
public class WallPlantTests
{
    private static string Shaft(bool facesRight) => $"""
        ##############
        #............#
        #............#
        #............#
        #{(facesRight ? "E..........." : "...........E")}#
        #............#
        #............#
        #............#
        ##############
        """;

    /// <summary>
    /// The bud sits 13.5 from its wall's face: 208 - 13.5 = 194.5 and 16 + 13.5 = 29.5.
    /// </summary>
    [Theory]
    [InlineData("wallplantL", 194.5f)]
    [InlineData("wallplantR", 29.5f)]
    public void The_bud_clings_to_its_wall_spits_at_who_is_level_and_sways_again(string key, float x)
    {
        var on = new EnemyOnStage<WallPlant>(Template.Named(key)!, Shaft(x < 100));
        Assert.Equal(x, on.Enemy.Position.X, 0.01f);
        on.HoldPlayerAt(new(112, on.Enemy.Position.Y + 10));
        Assert.InRange(on.Stage.StepsUntil(() => on.Player.dying), 35, 50);
        on.SendPlayerAway();
        on.Stage.StepsUntil(() => on.Shows == "wallplant.walk", atMost: 60);
    }

    [Fact]
    public void A_bud_on_a_pillar_does_not_slip_through_to_the_wall_behind()
    {
        var on = new EnemyOnStage<WallPlant>(WallPlant.Right, "#...#...\n#...#E..\n#...#...");
        // The pillar's right face is at 80, and 80 + 13.5 = 93.5; at the outer wall it would be
        // 29.5.
        Assert.Equal(93.5f, on.Enemy.Position.X, 0.01f);
    }

    [Theory]
    [InlineData("tonguePlantL", 16)]
    [InlineData("tonguePlantR", 208)]
    public void The_tongue_is_a_bridge_as_long_as_he_stays_and_its_barb_kills(string key, float farWall)
    {
        var stage = new Stage("P\n" + Shaft(farWall > 100), ('E', Template.Named(key)!.Build));
        var (plant, player) = (stage.Scene.FindAll<TonguePlant>()[0], stage.Player);
        void Put(float x, float y, Freeze freeze) => (player.Position, player.rb.Velocity, player.rb.Freeze) =
            (new(x, y), default, freeze);
        // Far above the room he does not provoke it, so 400 steps show its plain sway, about 26
        // either way from the middle of its row at 72.
        Put(112, 600, Freeze.All);
        float low = 80, high = 80;
        for (int step = 0; step < 400; step++, stage.Steps(1))
            (low, high) = (MathF.Min(low, plant.Position.Y), MathF.Max(high, plant.Position.Y));
        Assert.InRange(low, 45, 47);
        Assert.InRange(high, 97, 99);

        Put(112, plant.Position.Y + 20, Freeze.All);
        stage.Steps(40);
        Assert.Equal(farWall, plant.spikeObject.Position.X, 0.1f);
        // Free to fall now, he comes to rest 11 above the plant's middle, and the tongue must
        // carry him for all 200 steps.
        player.rb.Freeze = Freeze.X | Freeze.Angle;
        stage.Steps(200);
        Assert.Equal(plant.Position.Y + 11, player.Position.Y, 0.5f);

        Put(112, 600, Freeze.All);
        Assert.InRange(stage.StepsUntil(() => !plant.attacking), 35, 45);
        // At the plant's own height he is in the way of the barb as it shoots out, not above the
        // finished bridge.
        Put(112, plant.Position.Y, Freeze.All);
        Assert.InRange(stage.StepsUntil(() => player.dying), 18, 26);
    }
}
