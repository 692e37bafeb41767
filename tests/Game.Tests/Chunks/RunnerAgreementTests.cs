using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>The pieces are proven with a runner of their own, a thousand times faster than the game. He must run as the player does.</summary>
public class RunnerAgreementTests
{
    /// <summary>The floors and walls of a proof, built of what the game builds them of.</summary>
    static Stage Build(Trial proof, Runner start)
    {
        var world = proof.World;
        var rows = new char[world.Rows + 12][];
        for (int r = 0; r < rows.Length; r++)
        {
            int row = rows.Length - 1 - r;
            rows[r] = [.. Enumerable.Range(0, World.Columns).Select(c => world.Drawn(c, row) switch
            {
                Cell.Air => '.', Cell.Cloud => '~', Cell.BeltRight => '>', Cell.BeltLeft => '<', Cell.Rubber => 'r', Cell.Pink => 'p', Cell.Blue => 'b', _ => '#',
            })];
        }
        rows[rows.Length - 1 - (int)(start.Y / 16)][(int)(start.X / 16)] = 'P';
        (char, Func<SceneObject>) Tile(char sign, string name) => (sign, () => Template.Named(name)!.Build());
        var stage = new Stage(string.Join('\n', rows.Select(row => new string(row))),
            Tile('~', "Autotile_cloud"), Tile('>', "conveyor_right"), Tile('<', "conveyor_left"), Tile('r', "rubber"), Tile('p', "block_pink"), Tile('b', "block_blue"));
        stage.Player.Position = new Vector2((float)start.X, (float)start.Y);
        return stage;
    }

    public static TheoryData<string> Pieces => new(ChunkCatalogue.All.Where(Composer.Makes).Where((plan, i) => i % 300 == 7 || plan.Path.Contains("kip_abblock_1")).Select(plan => plan.Path));

    [Theory]
    [MemberData(nameof(Pieces))]
    public void The_player_climbs_where_the_proof_climbed(string path)
    {
        var course = Course.Of(ChunkFile.Read(ChunkLibrary.Text(path)!, path));
        course.Deadly.Clear();                              // a press that comes a step late must not end the climb
        course.Riders.Clear();
        var proof = new Trial(course, new Setting());
        var runner = proof.WayUp()!.Value.Start;
        var stage = Build(proof, runner);
        List<int>? taps = null;
        int step = 0, planned = 0, strayed = 0;
        bool jumped = false;
        void Jumped() => jumped = true;
        Player.onJumpEvent += Jumped;
        for (; stage.Player.Position.Y - 8 < proof.Goal && step < 2000; step++)
        {
            if (taps == null)
            {
                var next = runner;                          // a press reaches him a step later, now and then two: then the way is looked for anew
                proof.World.Step(ref next, false);
                (taps, planned) = (TimedSearch.WayUp(proof.World, next, proof.Goal, proof.MustStand), step + 1);
            }
            bool press = taps?.Contains(step + 1 - planned) == true;
            if (press) stage.Scene.Pointer.Press(new Vector2(0.5f, 0.3f)); else stage.Scene.Pointer.Release();
            jumped = false;
            stage.Steps(1);
            if (jumped != (taps?.Contains(step - planned) == true)) taps = null;
            proof.World.Step(ref runner, jumped);
            var (at, speed) = (stage.Player.Position, stage.Player.rb.Velocity);
            if (Math.Abs(at.X - runner.X) < 0.5 && Math.Abs(at.Y - runner.Y) < 0.5) continue;
            strayed++;                                      // by a hair's breadth at some corner: go on from where he is
            (runner.X, runner.Y, runner.VX, runner.VY, taps) = (at.X, at.Y, speed.X, speed.Y, null);
        }
        Player.onJumpEvent -= Jumped;
        Assert.True(stage.Player.Position.Y - 8 >= proof.Goal, $"stuck at {stage.Player.Position}");
        Assert.True(strayed <= step / 20, $"strayed in {strayed} of {step} steps");
    }
}
