/*
 * Follows a snake of totem parts as it steps along a closed track, cell by cell. BuildWith puts a
 * row of part signs into a fixed room, and Build lays the track and keeps the stage and the snake
 * in fields for the rest of the test. Holds and BottomRow ask the physics what fills a cell, so
 * the tests judge by what the player would meet and not by the pictures. The totem_turn sound
 * marks a step, and the tests time themselves by it.
 */
using static Plinder.Tests.TrackStage;
using Type = Plinder.TotemSnakePartData.Type;

namespace Plinder.Tests;

public class TotemSnakeTests
{
    private Stage stage = null!;
    private TotemSnake snake = null!;

    /// <summary>A snake whose track goes up from the head and round to the left.</summary>
    private void Build(string picture)
    {
        // The track starts at the head in (9, 3) and names that cell again at the end, so it is a
        // ring: 3 up, 6 left, 3 down and 6 right make 18 steps.
        stage = new Stage(picture,
            ('H', Along("totem_snake", (9, 3), (9, 6), (3, 6), (3, 3), (9, 3))),
            ('n', Plain("totem_normal")),
            ('e', Plain("totem_empty")),
            ('s', Plain("totem_spike")),
            ('t', Plain("totem_end")));
        snake = stage.Scene.FindAll<TotemSnake>().Single();
    }

    /// <summary>
    /// The row becomes row 3 of the room, counted from the floor as 0. It has to be 14 characters
    /// wide with H in column 9, where the track begins.
    /// </summary>
    private void BuildWith(string row) => Build($"""
        ##############
        #............#
        #............#
        #............#
        #............#
        #............#
        {row}
        #............#
        #P...........#
        ##############
        """);

    private bool Holds(byte layer, int column, int row)
        => stage.Scene.Physics.At(MiddleOf(column, row), Layers.Mask(layer)) != null;

    /// <summary>
    /// Reads columns 3 to 9 of the snake's row. Deadly is asked first, so a cell that has both
    /// layers shows as x.
    /// </summary>
    private string BottomRow() => string.Concat(Enumerable.Range(3, 7)
        .Select(column => Holds(Layers.deadly, column, 3) ? 'x' : Holds(Layers.scenery, column, 3) ? '#' : '.'));

    [Fact]
    public void Cells_change_before_the_step_but_spikes_only_with_it()
    {
        BuildWith("#...tnesnH...#");
        // The parts are listed from the head backwards, which is the drawn row read from right to
        // left.
        Assert.Equal([Type.HEAD, Type.NORMAL, Type.SPIKE, Type.EMPTY, Type.NORMAL, Type.END],
            snake.snakeParts.Select(part => part.partType));

        stage.StepsUntil(() => stage.Sounds.Contains("totem_turn"));
        stage.Steps(35);
        // After the first step the snake fills columns 5 to 9 and its head is in (9, 4). At 35
        // steps the next move has not shown yet, so (9, 5) is free.
        Assert.Equal(("..##.x#", false), (BottomRow(), Holds(Layers.scenery, 9, 5)));
        stage.Steps(5);
        // At 40 steps the blocks already stand as after the next move: column 5 is empty, 7 is
        // filled and the head's new cell is solid. The spike has left column 8 but is not yet
        // deadly in column 9.
        Assert.Equal(("...##.#", true), (BottomRow(), Holds(Layers.scenery, 9, 5)));
        stage.Steps(14);
        // At 54 the step is done and the spike has arrived.
        Assert.Equal(("...##.x", true), (BottomRow(), Holds(Layers.scenery, 9, 5)));
    }

    [Fact]
    public void No_block_grows_in_a_gap_that_stays_one()
    {
        BuildWith("#...tneenH...#");
        // Each cell is taken over by the part behind it. The gap at index 2 is followed by another
        // gap and stays empty, while the one at index 3 is followed by a block, which has to grow
        // there.
        var ahead = snake.snakeParts[2].Object.GetInChildren<SpriteRenderer>()!;
        var behind = snake.snakeParts[3].Object.GetInChildren<SpriteRenderer>()!;
        stage.StepsUntil(() => stage.Sounds.Contains("totem_turn"));
        int grownAhead = 0, grownBehind = 0;
        for (int i = 0; i < 49; i++)
        {
            stage.Steps(1);
            // The highest frame seen is kept, because a picture that grew and was put back would
            // be missed at the end.
            grownAhead = Math.Max(grownAhead, ahead.Frame);
            grownBehind = Math.Max(grownBehind, behind.Frame);
        }
        Assert.Equal((0, 3), (grownAhead, grownBehind));
    }

    [Fact]
    public void After_a_round_with_pauses_and_sleep_it_is_as_it_was()
    {
        BuildWith("#...tnesnH...#");
        string before = BottomRow();
        // One step for each tile of the track brings the snake back to where it began.
        for (int step = 1; step <= snake.totemPathTiles.Count; step++)
        {
            // The growing wait moves the break to another moment of each step. Even steps are
            // broken by sleep, odd ones by a pause.
            stage.Steps(step * 2);
            if (step % 2 == 0) snake.Object.Active = false;
            else stage.Pause(true);
            for (int frame = 0; frame < 20; frame++) stage.Scene.RunFrame();
            snake.Object.Active = true;
            stage.Pause(false);
            // The count has to meet the number of the step exactly, so a step too many during the
            // break would never match.
            stage.StepsUntil(() => stage.Sounds.Count(name => name == "totem_turn") == step);
        }
        Assert.Equal(before, BottomRow());
    }

    [Fact]
    public void A_step_does_not_move_whoever_runs_on_it()
    {
        BuildWith("#...tnnnnH...#");
        stage.Steps(45);
        // Row 4 is right above the snake, and the 0.1 sets him down just clear of it shortly
        // before a step.
        stage.Player.Position = MiddleOf(6, 4) + new Vector2(0, 0.1f);
        stage.Steps(10);

        Assert.Contains("totem_turn", stage.Sounds);
        // Ten steps at his own 115 a second make 23 pixels; if the snake carried him along he
        // would be up to a cell of 16 off.
        Assert.InRange(Vector2.Distance(MiddleOf(6, 4) + new Vector2(23, 0), stage.Player.Position), 0, 1);
    }

    [Fact]
    public void The_head_pushes_him_out_of_the_cell_that_it_takes()
    {
        BuildWith("#...tnnnnH...#");
        stage.Steps(80);
        // He is put back into the cell each frame until the head's collider is in it, so the two
        // are sure to meet.
        while (!Holds(Layers.scenery, 9, 5))
        {
            stage.Player.Position = MiddleOf(9, 5) + new Vector2(0, 0.1f);
            stage.Scene.RunFrame();
        }
        stage.Steps(10);

        Assert.True(stage.Player.IsAlive());
        // Nothing solid may be at his middle: he has to be pushed out, neither crushed nor left
        // inside.
        Assert.Null(stage.Scene.Physics.At(stage.Player.Position, Layers.Mask(Layers.scenery)));
    }
}
