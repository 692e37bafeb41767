/*
 * Tests the palm tree that grows when the player lands on its crown, shrinks back after a while
 * and drops coconuts on him when he stays below. Plant waits until the tree walks, Land makes one
 * landing, and CrownTop, Trunk and Falling measure what came of it. The tests step from one state
 * to the next and check the number of steps where a delay matters.
 */
namespace Plinder.Tests;

public class PalmTreeTests
{
    /// <summary>
    /// Also used as the lower part of a higher room with a ceiling.
    /// </summary>
    private const string Open = """
        #............#
        #......E.....#
        ##############
        """;

    private static EnemyOnStage<PalmTree> Plant(Template template, string picture = Open)
    {
        var on = new EnemyOnStage<PalmTree>(template, picture);
        on.Stage.StepsUntil(() => on.Enemy.currentState == PalmTree.State.WALK);
        return on;
    }

    private static float CrownTop(PalmTree palm) => palm.palmTop.Get<Collider>()!.Max.Y;
    /// <summary>
    /// The list may hold segments that are not shown, so only those with a live sprite count as
    /// trunk.
    /// </summary>
    private static int Trunk(PalmTree palm) => palm.palmSegments.Count(segment => segment.Get<SpriteRenderer>()!.Live);
    /// <summary>
    /// Nuts are kept for the next volley, so finding one is not enough: it must be live and have
    /// its collider on.
    /// </summary>
    private static int Falling(Stage stage) => stage.Scene.FindAll<Coconut>().Count(nut => nut.Live && nut.Get<Collider>()!.On);

    /// <summary>The player falls on the crown, and stays above it.</summary>
    private static void Land(EnemyOnStage<PalmTree> on)
    {
        // Holding him freezes him entirely; the next line frees only his fall, so he comes
        // straight down and cannot slide off the crown.
        on.HoldPlayerAt(new(on.Enemy.Position.X, CrownTop(on.Enemy) + 12));
        (on.Player.rb.Freeze, on.Player.rb.Velocity) = (Freeze.X | Freeze.Angle, new(0, -200));
        on.Stage.Steps(3);
    }

    [Fact]
    public void Each_landing_adds_three_segments_until_it_blooms_and_carries_then_it_shrinks_back()
    {
        var on = Plant(PalmTree.Biggest);
        var palm = on.Enemy;
        float low = CrownTop(palm);
        // From 4 segments, two landings lead to 7 and 10. A segment is 16 high, so the crown rises
        // by 16 * 3 = 48 and then by 96 in all.
        foreach (int height in new[] { 7, 10 })
        {
            Land(on);
            // The growing tree throws him up, while the one in bloom, further down, lets him stand
            // on it.
            Assert.True(on.Player.rb.Velocity.Y > 200);
            on.Stage.StepsUntil(() => palm.currentState == PalmTree.State.WALK);
            Assert.Equal(height, Trunk(palm));
            Assert.Equal(low + 16 * (height - 4), CrownTop(palm), 0.1f);
            Assert.True(on.Player.IsAlive() && on.Player.GetBottomPos().Y > CrownTop(palm) - 1, "the crown has not lifted him");
        }
        Assert.Contains("palmtree_flowerbloom", on.Stage.Sounds);
        Land(on);
        Assert.True(on.Player.bottomColliding && on.Player.rb.Velocity.Y < 1);

        on.SendPlayerAway();
        // The bloom has to last a while after he has left before the tree shrinks to its first 4
        // segments.
        Assert.InRange(on.Stage.StepsUntil(() => palm.currentState == PalmTree.State.GROW_DOWN), 390, 402);
        on.Stage.StepsUntil(() => palm.currentState == PalmTree.State.WALK);
        Assert.Equal(4, Trunk(palm));
        Assert.Equal(low, CrownTop(palm), 0.1f);
    }

    [Fact]
    public void It_shrinks_by_a_single_segment_and_sleep_holds_up_nothing()
    {
        var on = Plant(PalmTree.Small);
        var palm = on.Enemy;
        // Takes two segments out of the list, so that the tree grows and shrinks by one and ends
        // with a trunk of 1.
        palm.palmSegments.RemoveRange(2, 2);
        palm.growDownTime = 0.2f;
        palm.GrowUp();
        foreach (var next in new[] { PalmTree.State.GROW_DOWN, PalmTree.State.WALK })
        {
            // The sleep falls in the middle of a phase, once in growth and once in shrinking. Each
            // phase must still come to its end after waking.
            on.Stage.Steps(13);
            palm.Object.Active = false;
            on.Stage.Steps(50);
            palm.Object.Active = true;
            on.Stage.StepsUntil(() => palm.currentState == next, atMost: 100);
        }
        Assert.Equal(1, Trunk(palm));
    }

    [Fact]
    public void A_growing_crown_crushes_him_under_a_ceiling()
    {
        // Leaves five empty rows between the plant and the ceiling, too few for the crown to rise
        // with him on top.
        var on = Plant(PalmTree.Small, "##############\n" + string.Concat(Enumerable.Repeat("#............#\n", 4)) + Open);
        Land(on);
        on.Stage.StepsUntil(() => on.Player.dying, atMost: 60);
    }

    [Fact]
    public void Who_stays_below_gets_one_volley_and_the_nuts_serve_again()
    {
        var on = Plant(PalmTree.Big);
        var palm = on.Enemy;
        // He has to survive three volleys to show that the nuts are used again.
        on.Player.invulnerable = true;
        for (int volley = 0; volley < 3; volley++)
        {
            on.HoldPlayerAt(palm.Position + new Vector2(17, 24));
            Assert.InRange(on.Stage.StepsUntil(() => Falling(on.Stage) == 2), 24, 28);
            on.Stage.StepsUntil(() => Falling(on.Stage) == 0, atMost: 30);
            // He is still below, yet nothing more falls: the next volley needs him to leave and
            // the tree to walk again.
            Assert.DoesNotContain(on.Watch(80, _ => Falling(on.Stage)), count => count > 0);
            on.SendPlayerAway();
            Assert.InRange(on.Stage.StepsUntil(() => palm.currentState == PalmTree.State.WALK), 60, 65);
        }
        // Three volleys of 2 make 6 falls, but there are only 4 nuts, so some have fallen twice.
        Assert.Equal(4, on.Stage.Scene.Find("Coconuts")!.Children.Count);

        on.Player.invulnerable = false;
        on.HoldPlayerAt(palm.Position + new Vector2(17, 24));
        on.Stage.StepsUntil(() => on.Player.dying, atMost: 50);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Growth_or_death_calls_off_a_volley(bool dies)
    {
        var on = Plant(PalmTree.Big);
        on.Enemy.CoconutFall();
        // Stops short of the 24 steps or more that a volley takes to fall, so there is still one
        // to call off.
        on.Stage.Steps(15);
        if (dies) on.Enemy.die();
        else on.Enemy.GrowUp();
        on.Stage.Steps(60);
        Assert.DoesNotContain("palmtree_coconutfall", on.Stage.Sounds);
        // A dead palm falls through the floor, one that grows stays on it.
        Assert.Equal(dies, on.Enemy.Position.Y < 0);
    }
}
