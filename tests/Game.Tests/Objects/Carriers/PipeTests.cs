/*
 * Checks that the player enters one pipe, travels and leaves by the other. Build draws a stage
 * with an entry A and an exit B, and links the two by hand through their connection components.
 * The tests then follow pipeStuck, which is true while he is inside, and look at where and how
 * fast he comes out. Other tests cover mouths that must act as walls, awkward landings and long
 * runs of random taps.
 */
using static Plinder.Tests.TrackStage;

namespace Plinder.Tests;

public class PipeTests
{
    /// <summary>
    /// B stands above A in this picture and in the others, and the tests count on that order:
    /// pipes[0] is the exit B and pipes[1] the entry A.
    /// </summary>
    private const string IntoTheSide = """
        ##############
        #............#
        #............#
        #............#
        #............#
        #............#
        #.....B......#
        #............#
        #............#
        #............#
        #..........A.#
        #P...........#
        ##############
        """;

    private const string IntoTheFloor = """
        ##############
        #............#
        #............#
        #............#
        #.....B......#
        #............#
        #............#
        #............#
        #P...........#
        #########A.###
        #########..###
        ##############
        """;

    private Stage stage = null!;
    private List<Pipe> pipes = [];
    private Player Player => stage.Player;

    /// <summary>
    /// Replaces both the stage and the pipes, so a test may call it again in a loop and start
    /// afresh.
    /// </summary>
    private void Build(string picture, string entry, string exit)
    {
        stage = new Stage(picture, ('A', Plain(entry)), ('B', Plain(exit)));
        pipes = stage.Scene.FindAll<Pipe>();
        // Links only when there are exactly two pipes and both have a connection component;
        // otherwise they stay as built.
        if (pipes is [{ onConnectionComponent: { } one }, { onConnectionComponent: { } other }])
            (one.other, other.other) = (other, one);
    }

    /// <summary>
    /// The expected x is a multiple of his running speed, y only the sign of his vertical speed,
    /// and seconds the time spent inside.
    /// </summary>
    [Theory]
    [InlineData(IntoTheSide, "pipe_left", "pipe_left", -1, -1, 1.6f)]
    [InlineData(IntoTheSide, "pipe_left", "pipe_right", 1, -1, 1.6f)]
    [InlineData(IntoTheSide, "pipe_left", "pipe_up", 1, 1, 1.6f)]
    [InlineData(IntoTheFloor, "pipe_up", "pipe_down", 0, -1, 1.7f)]
    public void He_runs_in_and_comes_out_the_way_that_the_other_mouth_faces(
        string picture, string entry, string exit, int x, int y, float seconds)
    {
        Build(picture, entry, exit);
        stage.StepsUntil(() => Player.pipeStuck, atMost: 100);
        // StepsUntil returns a number of steps, which Clock.Step turns into seconds.
        Assert.InRange(stage.StepsUntil(() => !Player.pipeStuck) * Clock.Step, seconds - 0.05f, seconds + 0.05f);
        // Measured in the very step that frees him, so he must appear at the exit's mouth and not
        // somewhere along the way.
        Assert.InRange(Vector2.Distance(pipes[0].Position, Player.Position), 16, 26);
        stage.Steps(12);

        Assert.False(Player.IsHeld);
        Assert.Equal((x * Player.HorizontalVelocity, y), (Player.rb.Velocity.X, MathF.Sign(Player.rb.Velocity.Y)));
    }

    [Fact]
    public void He_looks_out_of_the_pipe_that_he_will_leave_until_he_leaves_it()
    {
        Build(IntoTheSide, "pipe_left", "pipe_right");
        // The picture is swapped before he enters, so the face at the exit has to take the one he
        // has now.
        Player.jumpSprites[0] = new("nori.jump");
        stage.StepsUntil(() => Player.pipeStuck, atMost: 100);
        stage.StepsUntil(() => pipes[0].face.Active, atMost: 25);
        stage.Scene.RunFrame();
        Assert.Equal("nori.jump", pipes[0].face.GetInChildren<SpriteRenderer>()!.Name);
        stage.StepsUntil(() => !Player.pipeStuck);
        Assert.All(pipes, pipe => Assert.False(pipe.face.Active));
    }

    /// <summary>
    /// The mouth is one row too high for him to run into. He must turn at both ends three times
    /// over; being swallowed or stopping would let one of the waits run out.
    /// </summary>
    [Theory]
    [InlineData("#..........A.#", "pipe_left")]
    [InlineData("#A...........#", "pipe_right")]
    public void A_side_mouth_one_row_above_his_floor_turns_him_like_a_wall(string row, string pipe)
    {
        Build($"""
            #.....B......#
            #............#
            #............#
            {row}
            #............#
            #.....P......#
            ##############
            """, pipe, "pipe_up");
        for (int lap = 0; lap < 3; lap++)
        {
            stage.StepsUntil(() => Player.rb.Velocity.X < -100, atMost: 120);
            stage.StepsUntil(() => Player.rb.Velocity.X > 100, atMost: 120);
        }
    }

    [Fact]
    public void He_runs_in_wherever_he_lands_before_a_side_mouth()
    {
        for (float x = 130; x < 150; x += 0.25f)
        {
            Build(IntoTheSide, "pipe_left", "pipe_up");
            (Player.Position, Player.rb.Velocity) = (new Vector2(x, 75), new Vector2(115, -100));
            // Either being taken in or turning back ends the wait. What fails is a start from
            // which he does neither within 60 steps.
            stage.StepsUntil(() => Player.pipeStuck || Player.rb.Velocity.X < 0, atMost: 60);
        }
    }

    [Fact]
    public void He_does_not_stay_on_a_rim_that_is_between_his_feet()
    {
        Build(IntoTheSide, "pipe_left", "pipe_up");
        stage.Steps(2);
        var rim = pipes[0].Position + new Vector2(14.5f, 16);
        (Player.Position, Player.rb.Velocity, Player.JumpAllowance) = (rim + new Vector2(0, 20), default, 0);
        stage.Steps(2);
        stage.StepsUntil(() => Player.bottomColliding || Player.pipeStuck, atMost: 80);
    }

    [Fact]
    public void Who_flew_into_it_without_weight_falls_out_of_it()
    {
        Build(IntoTheSide, "pipe_left", "pipe_down");
        stage.Steps(2);
        Player.Position = new(100, pipes[1].Position.Y);
        // Flies him level into the left mouth with gravity off. The exit points down, and falling
        // faster than 100 within 12 steps shows that his weight is back.
        Player.FlowerJump(new(750, 0), disableGravity: true);
        stage.StepsUntil(() => Player.pipeStuck, atMost: 20);
        stage.StepsUntil(() => !Player.pipeStuck);
        stage.StepsUntil(() => Player.rb.Velocity.Y < -100, atMost: 12);
    }

    [Fact]
    public void A_barred_pipe_puffs_and_is_a_wall()
    {
        Build(IntoTheSide, "pipe_barred_left", "pipe_right");
        // The entry is the barred one, hence pipes[1]: its puff must show first, and he must turn
        // back soon after.
        stage.StepsUntil(() => pipes[1].warpAnim.Get<SpriteRenderer>()!.Visible, atMost: 100);
        stage.StepsUntil(() => Player.rb.Velocity.X < 0, atMost: 20);
    }

    [Theory]
    [InlineData(IntoTheSide, "pipe_left", "pipe_up")]
    [InlineData(IntoTheFloor, "pipe_up", "pipe_right")]
    [InlineData(IntoTheFloor, "pipe_up", "pipe_down")]
    public void Whatever_happens_in_it_he_gets_out(string picture, string entry, string exit)
    {
        Build(picture, entry, exit);
        // At least 10 must come back from the 12,000 frames, so a run in which too little happens
        // fails as well.
        Assert.InRange(
            stage.TapAtRandom(seed: 1, frames: 12_000, [.. pipes.Select(pipe => pipe.Object.Parent!)]), 10, int.MaxValue);
    }
}
