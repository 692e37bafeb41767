/*
 * Tests the tweens of a scene: moves, turns, delayed calls, sequences, loops, and how they end. A
 * test sets up tweens on the shared item, lets frames pass, and compares the item's place with the
 * words that Say has put into lines. Nothing moves or speaks until the scene runs a frame or a
 * tween is completed by hand. At 60 frames to the second, 0.1 s is 6 frames, and the frame counts
 * in the tests follow from that.
 */
namespace Plinder.Engine.Tests;

public class TweenTests
{
    private readonly Scene scene = new();
    private readonly SceneObject item;
    private readonly List<string> lines = [];

    public TweenTests()
    {
        scene.Log.Strict = true;
        item = scene.Take(new SceneObject("item"));
    }

    private Tweens Tweens => scene.Tweens;
    private Action Say(string text) => () => lines.Add(text);
    private string Said => string.Join(" ", lines);

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    /// <summary>
    /// Delay and move last 30 frames each. The item is shifted at frame 20, within the delay, and
    /// the move must start from there: at frame 45 it is half done, at 59 still under way, at 60
    /// exactly on its goal. After that it must leave the item alone.
    /// </summary>
    [Fact]
    public void A_move_reads_its_start_when_it_begins_and_ends_exactly_on_its_goal()
    {
        Tweens.Move(item, new Vector2(0.1f, 30), 0.5f).Delay(0.5f).Then(Say("there"));
        Frames(20);
        item.Position = new Vector2(8, 10);
        Frames(10 + 15);
        Assert.Equal(10 + 20 * 0.75f, item.Position.Y, 0.01f);      // out-quad: three quarters in half the time
        Frames(14);
        Assert.Equal("", Said);
        Frames(1);
        Assert.Equal((new Vector2(0.1f, 30), "there"), (item.Position, Said));
        item.Position = default;
        Frames(2);
        Assert.Equal(default, item.Position);
    }

    /// <summary>
    /// Finds the eases by their shape, one parameter and a float result, so a new one is tested
    /// without being listed here. The steps of 0.01 catch jumps between the ends.
    /// </summary>
    [Fact]
    public void Every_ease_runs_from_nought_to_one()
    {
        foreach (var method in typeof(Ease).GetMethods()
            .Where(m => m.ReturnType == typeof(float) && m.GetParameters().Length == 1))
        {
            var ease = method.CreateDelegate<Func<float, float>>();
            Assert.True(MathF.Abs(ease(0)) < 0.001f && MathF.Abs(ease(1) - 1) < 0.001f, method.Name);
            for (float t = 0; t < 1; t += 0.01f)
                Assert.True(MathF.Abs(ease(t + 0.01f) - ease(t)) < 0.25f, $"{method.Name} jumps at {t}");
        }
        Assert.Equal(1.1f, Enumerable.Range(0, 101).Max(i => Ease.OutBack(i / 100f)), 0.001f);
        var curve = Ease.Curve((0, 0), (0.5f, 2), (1, 1));
        // Outside its points the curve keeps the value of the nearest one: -1 gives 0, and 2 gives
        // 1.
        Assert.Equal([0, 2, 1, 1], new[] { -1, 0.5f, 1, 2 }.Select(curve));
        Assert.True(Enumerable.Range(0, 101).All(i => curve(i / 100f) is >= 0 and <= 2));
    }

    /// <summary>
    /// Real time is the default for After, so that call comes during the hold. The other two wait
    /// although their delay is 0, and once time runs the step comes before the game call.
    /// </summary>
    [Fact]
    public void While_the_game_stands_real_time_runs_and_game_time_and_steps_wait()
    {
        scene.RunFrame();
        scene.Clock.Hold(this);
        Tweens.After(null, 0.1f, Say("real"));
        Tweens.After(null, 0, Say("game")).InGameTime();
        Tweens.After(null, 0, Say("step")).InSteps();
        Frames(60);
        Assert.Equal("real", Said);
        scene.Clock.LetGo(this);
        Frames(2);
        Assert.Equal("real step game", Said);
    }

    /// <summary>
    /// The move has item as its target but other as its owner, and it is the owner's end that stops
    /// it. A call made inside another waits for the next frame even with no delay, so d comes after
    /// c.
    /// </summary>
    [Fact]
    public void Calls_of_equal_time_come_in_the_order_they_were_made_and_those_of_the_dead_do_not()
    {
        var other = scene.Take(new SceneObject("other"));
        Tweens.After(null, 0.1f, Say("a"));
        Tweens.After(other, 0.1f, Say("never"));
        Tweens.Move(item, Vector2.One, 0.1f).OwnedBy(other).Then(Say("never"));
        Tweens.After(null, 0.1f, () => { Say("b")(); Tweens.After(null, 0, Say("d")); });
        Tweens.After(null, 0.1f, Say("c"));
        Frames(1);
        other.Destroy();
        Frames(5);
        Assert.Equal("a b c", Said);
        Frames(1);
        Assert.Equal("a b c d", Said);
        Assert.NotEqual(Vector2.One, item.Position);
    }

    [Fact]
    public void A_sequence_keeps_its_times_and_begins_each_round_anew()
    {
        // One round lasts 0.4 s, or 24 frames: both moves begin at 0, the longer ends at 0.2, the
        // wait runs to 0.3 and the inner sequence to 0.4. The delay of 6 frames comes once, so the
        // rounds end at frames 30 and 54.
        Tweens.Sequence().Delay(0.1f)
            .Append(Say("start"))
            .Append(Tweens.MoveLocalX(item, 10, 0.1f).Relative().Then(Say("x")))
            .Join(Tweens.MoveLocalY(item, 5, 0.2f))
            .Wait(0.1f)
            .Append(Tweens.Sequence().Append(Tweens.MoveLocalX(item, 0, 0.1f)).Append(Say("back")))
            .Insert(0.15f, Say("mid"))
            .Loop(2).Then(Say("end"));
        Frames(5);
        Assert.Equal("", Said);
        Frames(1 + 12);
        Assert.Equal(("start x mid", new Vector2(10, 5)), (Said, item.Position));
        Frames(12);
        Assert.Equal("start x mid back start", Said);
        // The relative move must take its start anew. One frame into round two it is at about 3,
        // on its way from 0 to 10.
        Frames(1);
        Assert.InRange(item.Position.X, 1, 5);
        Frames(22);
        Assert.Equal("start x mid back start x mid", Said);
        Frames(1);
        Assert.Equal(("start x mid back start x mid back end", new Vector2(0, 5)), (Said, item.Position));
        Assert.False(Tweens.Busy(item));
    }

    /// <summary>
    /// The swing takes 12 frames each way. The turn adds 40 degrees every 15 frames instead of
    /// jumping back, which makes 80 after 30.
    /// </summary>
    [Fact]
    public void Loops_swing_and_spin_without_end()
    {
        Tweens.MoveLocalX(item, 12, 0.2f).Ease(Ease.Linear).Loop(loops: Loops.BackAndForth);
        Tweens.TurnLocal(item, 40, 0.25f).Ease(Ease.Linear).Loop(loops: Loops.Onward);
        var seen = new List<float>();
        for (int i = 0; i < 5; i++)
        {
            Frames(6);
            seen.Add(MathF.Round(item.LocalPosition.X, 2));
        }
        Assert.Equal([6, 12, 6, 0, 6], seen);
        Assert.Equal(80, item.LocalAngle, 0.01f);

        var swing = scene.Take(new SceneObject());
        // One way lasts 12 frames, and the way back runs the steps in reverse: at frame 18 y is
        // back at 0 with x still 6, at 21 x is halfway. The call at the top comes at frames 12 and
        // 36, once per arrival.
        Tweens.Sequence()
            .Append(Tweens.MoveX(swing, 6, 0.1f).Ease(Ease.Linear))
            .Append(Tweens.MoveY(swing, 6, 0.1f).Ease(Ease.Linear))
            .Append(Say("top")).Loop(loops: Loops.BackAndForth);
        Frames(9);
        Assert.Equal(new Vector2(6, 3), swing.Position);
        Frames(9);
        Assert.Equal(new Vector2(3 + 3, 0), swing.Position);
        Frames(3);
        Assert.Equal(3, swing.Position.X, 0.01f);
        Frames(15);
        Assert.Equal("top top", Said);
    }

    /// <summary>
    /// From 350 to 20 the shorter way is 30 degrees forward. The angle is not wrapped at 360, so it
    /// ends at 380.
    /// </summary>
    [Fact]
    public void Turning_takes_the_shorter_way()
    {
        item.Angle = 350;
        Tweens.Turn(item, 20, 0.2f).Ease(Ease.Linear);
        Frames(6);
        Assert.Equal(365, item.Angle, 0.01f);
        Frames(6);
        Assert.Equal(380, item.Angle, 0.01f);
    }

    /// <summary>
    /// Complete puts the move on its goal and makes the outstanding calls in order, skipping the
    /// wait of 5 s. A second Complete must not repeat them.
    /// </summary>
    [Fact]
    public void Killing_stops_and_completing_jumps_ahead_with_all_calls()
    {
        Tweens.Move(item, new Vector2(10, 0), 1).Named("group");
        Tweens.Sequence().Named("group").Append(Say("never"));
        Tweens.Kill("group");
        Frames(2);
        Assert.Equal((default, ""), (item.Position, Said));

        var run = Tweens.Sequence()
            .Append(Tweens.Move(item, new Vector2(10, 0), 1))
            .Append(Say("a"))
            .Wait(5)
            .Append(Say("b"))
            .Then(Say("c"));
        Assert.True(Tweens.Busy(item));
        Frames(2);
        run.Complete();
        run.Complete();
        Frames(2);
        Assert.Equal((new Vector2(10, 0), "a b c", true), (item.Position, Said, run.Done));

        // From inside its own call a sequence may end itself and all others.
        lines.Clear();
        Tweens.Sequence().Named("group").Append(Say("d")).Append(() => Tweens.Kill("group")).Append(Say("never"));
        Tweens.After(null, 0, Say("never")).Named("group");
        Frames(2);
        Assert.Equal("d", Said);
    }

    /// <summary>
    /// The shake has no strength in x, so x must not move at all, and the scale may swell but not
    /// fall below 1. After 30 frames, the full 0.5 s, both are back exactly.
    /// </summary>
    [Fact]
    public void Blows_leave_their_target_where_it_was()
    {
        item.LocalPosition = new Vector2(3, 4);
        Tweens.PunchScale(item, new Vector2(0.5f), 0.5f, 10, 0);
        Tweens.ShakePosition(item, new Vector2(0, 40), 0.5f);
        float widest = 0, most = 0;
        for (int i = 0; i < 30; i++)
        {
            scene.RunFrame();
            widest = MathF.Max(widest, item.LocalScale.X);
            most = MathF.Max(most, MathF.Abs(item.LocalPosition.Y - 4));
            Assert.Equal(3, item.LocalPosition.X);
            Assert.True(item.LocalScale.X >= 1);
        }
        Assert.Equal((1.5f, 40f), (MathF.Round(widest, 2), MathF.Round(most, 2)));
        Assert.Equal((new Vector2(3, 4), Vector2.One), (item.LocalPosition, item.LocalScale));
    }

    /// <summary>
    /// The sequence goes on to its next call after the fault. Run lasts a second, yet three frames
    /// add one fault for it, which makes two with the sequence's own.
    /// </summary>
    [Fact]
    public void A_fault_in_a_call_is_logged_and_stops_nobody_else()
    {
        scene.Log.Strict = false;
        scene.Log.Write = _ => { };
        Tweens.Sequence().Append(() => throw new InvalidOperationException()).Append(Say("a"));
        Tweens.Run(null, 1, _ => throw new InvalidOperationException());
        Tweens.After(null, 0, Say("b"));
        Frames(3);
        Assert.Equal(("a b", 2), (Said, scene.Log.FaultCount));
    }
}
