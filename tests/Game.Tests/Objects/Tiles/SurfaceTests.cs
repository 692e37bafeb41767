/*
 * Lets the player run over, into and up against special surfaces and reads what they do to his
 * speed and place. He runs to the right by himself, at 115 on plain ground, so most tests wait
 * until he has passed a certain x and then look. Stage builds the scene from a drawing with cells
 * of 16 pixels, and Make supplies the object for a sign. The mud's size is also checked on its
 * own, with a path that is handed over in code.
 */
namespace Plinder.Tests;

public class SurfaceTests
{
    private static SceneObject Make(string name) => Template.Named(name)!.Build();

    /// <summary>
    /// The belt multiplies his 115: 172.5 when it runs with him, 57.5 when it runs against him.
    /// </summary>
    [Theory]
    [InlineData("conveyor_right", 115 * 1.5f)]
    [InlineData("conveyor_left", 115 * 0.5f)]
    public void A_belt_hurries_or_slows_him_until_he_leaves_it(string belt, float speed)
    {
        var stage = new Stage("""
            #..............#
            #.P............#
            ###bbbbb########
            """, ('b', () => Make(belt)));
        // The belt covers columns 3 to 7, x from 48 to 128, so 80 is well on it and 150 is past
        // its end.
        stage.StepsUntil(() => stage.Player.Position.X > 80);
        Assert.Equal(speed, stage.Player.rb.Velocity.X, 0.5f);
        stage.StepsUntil(() => stage.Player.Position.X > 150);
        Assert.Equal(115, stage.Player.rb.Velocity.X, 0.5f);
    }

    [Fact]
    public void Ice_carries_him_further_up_a_wall_than_stone()
    {
        // The lead has to be more than one cell of 16. The message is put together even when the
        // test passes, so each wall is climbed twice; the runs are independent, as each has its
        // own stage.
        Assert.True(Climb("ice") > Climb("tile11") + 16, $"ice {Climb("ice")}, stone {Climb("tile11")}");

        static float Climb(string wall)
        {
            var stage = new Stage("""
                #.....i
                #.....i
                #.....i
                #.....i
                #.....i
                #.....i
                #.....i
                #.....i
                #P....i
                #######
                """, ('i', () => Make(wall)));
            // The wall starts at x 96; a jump from 60 brings him against it while he is still in
            // the air.
            stage.StepsUntil(() => stage.Player.Position.X > 60);
            stage.Tap();
            // The highest point of the 60 steps counts, since he may be on his way down again at
            // the end.
            float top = 0;
            for (int i = 0; i < 60; i++)
            {
                stage.Steps(1);
                top = MathF.Max(top, stage.Player.Position.Y);
            }
            return top;
        }
    }

    [Fact]
    public void Rubber_throws_a_runner_back_and_wobbles()
    {
        var stage = new Stage("""
            #......r
            #.P....r
            ########
            """, ('r', () => Make("rubber")));
        stage.StepsUntil(() => stage.Sounds.Contains("rubber"));
        stage.Steps(10);
        Assert.True(stage.Player.rb.Velocity.X < 0);
        // The rubber starts at x 112 and he would touch it with his middle at 104, so below 100 he
        // has really been moved back.
        Assert.True(stage.Player.Position.X < 100);
    }

    [Fact]
    public void A_pin_turns_a_runner_and_flashes_once()
    {
        var stage = new Stage("""
            #............#
            #.P....p.....#
            ##############
            """, ('p', () => Make("bounce_pin")));
        stage.StepsUntil(() => stage.Player.rb.Velocity.X < 0);
        Assert.InRange(stage.Player.Position.X, 96, 104);
        // A frame other than 0 means that the flash is running; 40 steps later it must have ended
        // by itself.
        Assert.NotEqual(0, stage.Scene.Find<BouncePin>()!._sr.Frame);
        stage.Steps(40);
        Assert.Equal(0, stage.Scene.Find<BouncePin>()!._sr.Frame);
    }

    [Fact]
    public void Mud_lies_where_its_path_spans_it_and_holds_him()
    {
        var stage = new Stage("""
            #............#
            #.P..........#
            ##############
            """);
        var mud = Make("mud").At(64, 48);
        var path = new HalvernPath();
        path.processPoints("[4,0]>[8,1]", 3);
        // The path is set before the scene takes the mud, and TakePath then shapes the collider
        // from it.
        mud.Get<OnPath>()!.path = path;
        stage.Scene.Take(mud);
        mud.Get<IPathShaped>()!.TakePath(path);
        var box = mud.Get<BoxCollider>()!;
        // Columns 4 to 8 give x from 4 * 16 = 64 to 9 * 16 = 144. The path spans two rows, so the
        // box reaches 32 down from the mud's top at 48 to the floor at 16.
        Assert.Equal((new Vector2(64, 16), new Vector2(144, 48)), (box.Min, box.Max));
        stage.StepsUntil(() => stage.Player.mudStuck);
        stage.Steps(10);
        // Mud holds him to 50; he is back at 115 once he is past its right edge at 144.
        Assert.Equal(50, stage.Player.rb.Velocity.X, 0.5f);
        Assert.Contains("mud_impact", stage.Sounds);
        stage.StepsUntil(() => stage.Player.Position.X > 160);
        Assert.Equal(115, stage.Player.rb.Velocity.X, 0.5f);
    }

    /// <summary>
    /// The mud ends at x 144, so he jumps 20 pixels before the rim in the first case and 44 before
    /// it in the second.
    /// </summary>
    [Theory]
    [InlineData(124, true)]
    [InlineData(100, false)]        // he sinks too deep on the way
    public void Who_wades_near_the_top_of_the_mud_steps_out_on_to_its_rim(float jumpsAt, bool stepsOut)
    {
        var stage = new Stage("""
            #............#
            #............#
            #............#
            #.P..........#
            ####mmmmm#####
            ##############
            """, ('m', () => Make("mud")));
        stage.StepsUntil(() => stage.Player.Position.X > jumpsAt);
        stage.Tap();
        stage.Steps(60);
        // Only past 144 is he out; whoever did not make it is still in the mud after the 60 steps.
        Assert.Equal(stepsOut, stage.Player.Position.X > 144);
    }

    [Fact]
    public void A_log_rolls_against_whoever_runs_through_it_but_in_a_pause_and_comes_to_rest()
    {
        var stage = new Stage("""
            #............#
            #.P...l......#
            ##############
            """, ('l', () => Make("log")));
        var log = stage.Scene.Find<EnemyBlocker>()!;
        stage.StepsUntil(() => log._sr.Frame != 0);
        // The frames wrap round, so turning back from 0 leads to the high numbers, while rolling
        // along with him would begin with the low ones.
        Assert.True(log._sr.Frame > 4, "he runs right, it turns back");
        int frame = log._sr.Frame;
        stage.Pause(true);
        // RunFrame drives the scene directly, and the frame must stay put for as long as the pause
        // lasts.
        for (int i = 0; i < 5; i++) stage.Scene.RunFrame();
        Assert.Equal(frame, log._sr.Frame);
        stage.Pause(false);
        stage.StepsUntil(() => stage.Player.Position.X > 140);
        stage.Steps(20);
        Assert.Equal(0, log._sr.Frame);
    }
}
