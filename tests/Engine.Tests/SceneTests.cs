/*
 * Checks how Scene drives components and the tree they hang in: the order of life calls, time,
 * routines, places, and changes made in the middle of a frame. Small private components write
 * their calls into a shared list or run hooks handed in by a test; the test moves the scene on
 * with RunFrame and compares what was written. xUnit builds a new instance per test, so list and
 * scene start fresh. The expected counts rest on 60 frames and 50 physics steps to the second,
 * which makes a wait of 0.1 s last 6 frames.
 */
namespace Plinder.Engine.Tests;

public class SceneTests
{
    private sealed class Diary(List<string> lines, string name) : Component
    {
        /// <summary>
        /// Runs after the frame line is written, so a hook that throws still leaves its "frame" in
        /// the list.
        /// </summary>
        public Action? OnFrame;
        protected override void Created() => lines.Add($"{name} created");
        protected override void Enabled() => lines.Add($"{name} on");
        protected override void Started() { lines.Add($"{name} started"); }
        protected override void PhysicsStep() => lines.Add($"{name} step");
        protected override void FrameStep() { lines.Add($"{name} frame"); OnFrame?.Invoke(); }
        protected override void LateStep() => lines.Add($"{name} late");
        protected override void Disabled() => lines.Add($"{name} off");
        protected override void Destroyed() => lines.Add($"{name} destroyed");
    }

    /// <summary>
    /// The low number puts its calls ahead of a diary's, even one on an object listed earlier.
    /// </summary>
    [Order(-10)]
    private sealed class First(List<string> lines) : Component
    {
        protected override void Created() => lines.Add("first created");
        protected override void FrameStep() => lines.Add("first frame");
    }

    private readonly List<string> lines = [];
    private readonly Scene scene = new();

    /// <summary>
    /// Tests that provoke faults on purpose turn Strict off first, since they collect or count them
    /// through the log.
    /// </summary>
    public SceneTests() => scene.Log.Strict = true;

    /// <summary>
    /// Empties the list as it reads it, so an assertion sees just the calls made since the last
    /// one.
    /// </summary>
    private string Written()
    {
        var text = string.Join(", ", lines);
        lines.Clear();
        return text;
    }

    /// <summary>
    /// Take runs Created and Enabled at once, while Started waits for the first frame. That frame
    /// has no physics step, because 1/60 s is shorter than the 1/50 s a step covers. Destroy takes
    /// effect at the end of the next frame, after LateStep, and the object exists until then.
    /// </summary>
    [Fact]
    public void A_component_lives_through_its_steps_in_order()
    {
        var item = scene.Take(new SceneObject("a").Add(new Diary(lines, "a")));
        Assert.Equal("a created, a on", Written());
        scene.RunFrame();
        Assert.Equal("a started, a frame, a late", Written());
        scene.RunFrame();
        Assert.Equal("a step, a frame, a late", Written());
        item.Active = false;
        item.Active = true;
        Assert.Equal("a off, a on", Written());
        item.Destroy();
        Assert.True(item.Exists());
        scene.RunFrame();
        Assert.Equal("a step, a frame, a late, a off, a destroyed", Written());
        Assert.False(item.Exists());
    }

    [Fact]
    public void A_scene_creates_by_order_number_and_starts_all_before_anyone_steps()
    {
        // The sleeper is switched off: it is created along with the others but gets neither
        // Enabled nor Started.
        Scene.Describe("two", () => [
            new SceneObject("a").Add(new Diary(lines, "a")),
            new SceneObject("b").Add(new First(lines)).Add(new Diary(lines, "b")),
            new SceneObject("sleeper").Add(new Diary(lines, "c")).Off()]);
        scene.Load("two");
        scene.RunFrame();
        Assert.Equal("first created, a created, b created, c created, a on, b on, a started, b started, "
            + "first frame, a frame, b frame, a late, b late", Written());
        // Loading again ends the old objects one after the other before new ones are created. c
        // has no "off" line because it was never on.
        scene.Load("two");
        scene.RunFrame();
        Assert.StartsWith("a off, a destroyed, b off, b destroyed, c destroyed, first created", Written());
    }

    /// <summary>
    /// Compares two kinds of delayed work as well: a plain routine ends when its object goes off,
    /// while a call made with After survives the switch.
    /// </summary>
    [Fact]
    public void Whoever_is_off_starts_when_first_switched_on_and_routines_end_with_a_switch_off()
    {
        var item = new SceneObject("a").Add(new Diary(lines, "a")).Off();
        scene.Take(item);
        scene.RunFrame();
        Assert.Equal("a created", Written());
        item.Active = true;
        scene.RunFrame();
        Assert.Equal("a on, a started, a step, a frame, a late", Written());

        int ticks = 0, calls = 0;
        IEnumerator<Wait> Ticking() { while (true) { ticks++; yield return Wait.Seconds(0.1f); } }
        var diary = item.Get<Diary>()!;
        diary.StartRoutine(Ticking());
        diary.After(0.2f, () => calls++);
        // StartRoutine runs the body up to its first wait at once, so one tick is there before a
        // frame has passed.
        Assert.Equal(1, ticks);
        // 7 frames hold one wait of 6, hence the second tick. The third tick and the call are both
        // due after 12, so both are still open when the object goes off.
        for (int i = 0; i < 7; i++) scene.RunFrame();
        Assert.Equal(2, ticks);
        item.Active = false;
        for (int i = 0; i < 20; i++) scene.RunFrame();
        item.Active = true;
        for (int i = 0; i < 20; i++) scene.RunFrame();
        Assert.Equal((2, 1), (ticks, calls));
    }

    /// <summary>
    /// Holds are counted by key: letting go of freeze leaves pause in force, and time stands until
    /// the last holder lets go.
    /// </summary>
    [Fact]
    public void Time_runs_when_nobody_holds_it()
    {
        scene.Take(new SceneObject("a").Add(new Diary(lines, "a")));
        scene.RunFrame();
        object pause = new(), freeze = new();
        scene.Clock.Hold(freeze);
        scene.Clock.Hold(pause);
        scene.Clock.LetGo(freeze);
        float game = scene.Clock.Game;
        lines.Clear();
        for (int i = 0; i < 6; i++) scene.RunFrame();
        Assert.DoesNotContain("step", Written());
        Assert.Equal(game, scene.Clock.Game);
        scene.Clock.LetGo(pause);
        for (int i = 0; i < 60; i++) scene.RunFrame();
        Assert.Equal(50, lines.Count(l => l == "a step"));
    }

    /// <summary>
    /// Scale comes first, then the turn, then the shift: (5, 0) mirrored is (-5, 0), turned by 90
    /// degrees it is (0, -5), and moved by (10, 20) it is (10, 15).
    /// </summary>
    [Fact]
    public void Places_go_through_turned_and_mirrored_parents_and_back()
    {
        var parent = scene.Take(new SceneObject("parent").At(10, 20));
        parent.LocalAngle = 90;
        parent.LocalScale = new Vector2(-1, 1);
        var child = new SceneObject("child").At(5, 0);
        parent.Add(child);
        Assert.Equal(new Vector2(10, 15), child.Position);
        child.Position = new Vector2(11, 22);
        Assert.Equal(new Vector2(11, 22), child.Position);
        // Leaving the parent keeps the place in the world and folds the mirroring into the child's
        // own scale.
        child.SetParent(null);
        Assert.Equal(new Vector2(11, 22), child.LocalPosition);
        Assert.Equal(-1, child.LocalScale.X);
        parent.Position = new Vector2(0, 0);
        Assert.Equal(new Vector2(11, 22), child.Position);
    }

    [Fact]
    public void A_fault_ends_that_step_alone_and_is_said_once()
    {
        var said = new List<string>();
        scene.Log.Strict = false;
        scene.Log.Write = said.Add;
        scene.Take(new SceneObject("a").Add(new Diary(lines, "a") { OnFrame = () => throw new InvalidOperationException("oh") }));
        scene.Take(new SceneObject("b").Add(new Diary(lines, "b")));
        scene.RunFrame();
        scene.RunFrame();
        Assert.Equal(2, lines.Count(l => l == "b frame"));
        Assert.Single(said);
    }

    // ---- whoever changes the tree in its steps

    private sealed class Act : Component
    {
        /// <summary>
        /// A hook may set its own field to null while it runs, because the delegate has been read
        /// before the call.
        /// </summary>
        public Action? OnDisabled, OnDestroyed, OnStep;
        protected override void Disabled() => OnDisabled?.Invoke();
        protected override void Destroyed() => OnDestroyed?.Invoke();
        protected override void PhysicsStep() => OnStep?.Invoke();
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    /// <summary>
    /// Runs once for a switch off and once for a destruction. The carrier's Disabled detaches
    /// rider, which must stay live and keep its place in the world, whereas other shares the
    /// carrier's fate.
    /// </summary>
    [Fact]
    public void Who_only_rides_on_a_thing_gets_off_when_it_goes()
    {
        foreach (bool ends in new[] { false, true })
        {
            var rider = new SceneObject("rider").Add(new Act());
            var other = new SceneObject("other").Add(new Act());
            var carrier = scene.Take(new SceneObject("carrier").At(30, 0).Add(rider).Add(other)
                .Add(new Act { OnDisabled = () => rider.SetParent(null) }));
            if (ends) carrier.Destroy();
            else carrier.Active = false;
            Frames(1);
            Assert.Equal((true, true, false), (rider.Exists(), rider.Get<Act>()!.Live, other.Get<Act>()?.Live ?? false));
            Assert.Equal(30, rider.Position.X);
        }
    }

    /// <summary>
    /// While old is ending it asks for another load and takes a new root object. Neither may
    /// outlast the change of scene: debris must be gone, and three requests for "next" must build
    /// it once.
    /// </summary>
    [Fact]
    public void A_scene_leaves_nothing_behind_that_it_made_while_it_ended()
    {
        int loads = 0;
        Scene.Describe("next", () => { loads++; return [new SceneObject("new")]; });
        scene.Take(new SceneObject("old").Add(new Act
        {
            OnDisabled = () => scene.Load("next"),
            OnDestroyed = () => scene.Take(new SceneObject("debris")),
        }));
        scene.Take(new SceneObject("kept") { Kept = true });
        scene.Load("next");
        scene.Load("next");
        Frames(3);
        Assert.Equal(["kept", "new"], scene.RootObjects.Select(o => o.Name));
        Assert.Equal(1, loads);
    }

    /// <summary>
    /// Passes 400 frames and 100 loads first, so that a drift in the clock would have time to show.
    /// Then a call and a routine of 0.1 s start in the same physics step, and both must come
    /// exactly 6 frames later.
    /// </summary>
    [Fact]
    public void Waits_are_exact_to_the_frame_also_after_many_scenes()
    {
        Scene.Describe("short", () => []);
        for (int i = 0; i < 100; i++)
        {
            scene.Load("short");
            Frames(4);
        }
        var act = new Act();
        var frames = new List<int>();
        IEnumerator<Wait> Waiting() { yield return Wait.Seconds(0.1f); frames.Add(scene.Clock.Frames); }
        // Clears itself so that the measurement starts once. The first number is the frame
        // expected, the other two are noted as the waits end, and success means three equal
        // numbers.
        act.OnStep = () =>
        {
            act.OnStep = null;
            frames.Add(scene.Clock.Frames + 6);
            act.After(0.1f, () => frames.Add(scene.Clock.Frames));
            act.StartRoutine(Waiting());
        };
        scene.Take(new SceneObject("a").Add(act));
        Frames(20);
        Assert.Equal(3, frames.Count);
        Assert.Single(frames.Distinct());
    }

    /// <summary>
    /// The component is off but its object is on, and the routine still ticks once a frame. The
    /// failing one throws in its condition, and three frames leave one fault in the count, not
    /// three.
    /// </summary>
    [Fact]
    public void A_routine_outlives_its_components_switch_but_neither_its_objects_nor_a_fault()
    {
        scene.Log.Strict = false;
        scene.Log.Write = _ => { };
        var act = new Act { On = false };
        var item = scene.Take(new SceneObject("a").Add(act));
        IEnumerator<Wait> Counting(Action first) { first(); while (true) { yield return Wait.Frame; lines.Add("tick"); } }
        IEnumerator<Wait> Failing() { yield return Wait.Until(() => throw new InvalidOperationException()); }
        act.StartRoutine(Counting(() => { }));
        act.StartRoutine(Failing());
        Frames(3);
        Assert.Equal("tick, tick, tick", Written());
        Assert.Equal(1, scene.Log.FaultCount);
        act.StartRoutine(Counting(() => item.Active = false));      // ends itself before its first wait
        item.Active = true;
        Frames(3);
        Assert.Equal("", Written());
    }

    /// <summary>Keeps its own life in order, and in each of its steps does one random thing to the tree.</summary>
    private sealed class Meddler(Random random, List<SceneObject> all) : Component
    {
        /// <summary>
        /// Mirrors the life this component has been told about. The overrides check the flags, set
        /// them, and meddle last, because Meddle may lead back into this same component before it
        /// returns.
        /// </summary>
        private bool created, on, started, destroyed;

        protected override void Created() { Check(!created); created = true; Meddle(); }
        protected override void Enabled() { Check(created && !on && !destroyed); on = true; Meddle(); }
        protected override void Started() { Check(on && !started); started = true; Meddle(); }
        protected override void PhysicsStep() { Check(on && started); Meddle(); }
        protected override void FrameStep() { Check(on && started); Meddle(); }
        protected override void Disabled() { Check(on); on = false; Meddle(); }
        protected override void Destroyed() { Check(!on && !destroyed); destroyed = true; Meddle(); }

        /// <summary>
        /// Meant for the time between frames, when the calls received must agree with Live and with
        /// the switches of the component and its tree.
        /// </summary>
        public void CheckNow() => Check(on == Live && on == (On && Object.ActiveInTree));

        private static void Check(bool rule)
        {
            if (!rule) throw new InvalidOperationException("out of order");
        }

        /// <summary>
        /// Acts in about one call of four. Both picks may be the same object, or one that is
        /// already destroyed.
        /// </summary>
        private void Meddle()
        {
            if (random.Next(4) > 0 || all.Count == 0) return;
            var (one, other) = (all[random.Next(all.Count)], all[random.Next(all.Count)]);
            switch (random.Next(8))
            {
                case 0 or 1: one.Active = !one.Active; break;
                case 2: if (one.Get<Meddler>() is { } component) component.On = !component.On; break;
                case 3: one.Destroy(); break;
                // Hanging an object under itself or its own descendant would close a ring, so such
                // picks are skipped. If other is gone, one becomes a root instead.
                case 4: if (!Above(one, other)) one.SetParent(other.Exists() ? other : null); break;
                case 5: one.SetParent(null); break;
                case 6:
                    // Caps the list, since new objects meddle too and could multiply without end.
                    if (all.Count >= 60) break;
                    var fresh = new SceneObject().Add(new Meddler(random, all));
                    all.Add(fresh);
                    one.Add(fresh);
                    break;
                case 7: if (one.Components.Count < 3) one.Add(new Meddler(random, all)); break;
            }
        }

        /// <summary>
        /// Walks from other up to the root and is true if it meets one on the way, other itself
        /// included. With c under b under a, Above(a, c) is true and Above(c, a) false.
        /// </summary>
        private static bool Above(SceneObject one, SceneObject? other)
            => other != null && (other == one || Above(one, other.Parent));
    }

    /// <summary>
    /// The fixed seed brings the same run again, so a failure can be repeated. A frame adds at most
    /// one object from here, while the list holds fewer than 30.
    /// </summary>
    [Fact]
    public void Whatever_steps_do_to_the_tree_each_life_keeps_its_order()
    {
        var random = new Random(3);
        var all = new List<SceneObject>();
        for (int i = 0; i < 4000; i++)
        {
            if (all.Count < 30)
            {
                var fresh = new SceneObject().Add(new Meddler(random, all));
                all.Add(fresh);
                scene.Take(fresh);
            }
            scene.RunFrame();
            all.RemoveAll(item => !item.Root.Exists() || !item.Exists());
            foreach (var meddler in all.SelectMany(item => item.Components).OfType<Meddler>()) meddler.CheckNow();
        }
    }

    /// <summary>Makes something new in each kind of step, once.</summary>
    private sealed class Maker(string when, Action make) : Component
    {
        protected override void PhysicsStep() => Make("step");
        protected override void PointerPressed() => Make("press");
        protected override void FrameStep() => Make("frame");

        private void Make(string now)
        {
            if (now != when) return;
            // Set before make runs, so that even a call leading back here makes nothing more.
            when = "never again";
            make();
        }
    }

    private sealed class Newcomer(List<string> lines) : Component
    {
        protected override void Started() => lines.Add("started");
        protected override void TriggerEntered(Collider other) => lines.Add("contact");
        protected override void FrameStep() => lines.Add("frame");
        protected override void LateStep() => lines.Add("late");
    }

    /// <summary>
    /// The second word is the call expected right after Started. A thing made in a FrameStep hears
    /// LateStep next, not a FrameStep.
    /// </summary>
    [Theory]
    [InlineData("step", "contact")]
    [InlineData("press", "frame")]
    [InlineData("frame", "late")]
    public void Whoever_is_made_in_the_middle_of_a_frame_starts_before_anything_else_reaches_him(string when, string next)
    {
        scene.Take(new SceneObject("camera").Add(new Camera()));
        scene.Take(new SceneObject("maker").Add(new BoxCollider(50, 50) { IsTrigger = true }).Add(new Maker(when, Make)));
        // The press aims at the middle of the view, where maker's box lies. Two frames are needed
        // because the first has no physics step.
        scene.Pointer.Press(0.5f, 0.5f);
        scene.RunFrame();
        scene.RunFrame();
        Assert.Equal(["started", next], lines.Take(2));

        void Make() => scene.Take(new SceneObject("new").Add(new Body()).Add(new BoxCollider(4, 4)).Add(new Newcomer(lines)));
    }

    /// <summary>
    /// One second is 60 frames. The early routine counts 20, rests while chunk is off, and is due
    /// after 40 more, however long the rest and whether or not the clock was held meanwhile. The
    /// late one, started while its object is off, does not run until chunk is on again.
    /// </summary>
    [Fact]
    public void A_resting_routine_goes_on_with_the_rest_of_its_wait_and_ends_with_its_object()
    {
        var owner = new Shield();
        var chunk = scene.Take(new SceneObject("chunk").Add(new SceneObject("enemy").Add(owner)));
        var routine = owner.StartRoutine(Count("early"), restsWhileOff: true);
        Run(20);
        chunk.Active = false;
        owner.StartRoutine(Count("late"), restsWhileOff: true);
        Run(100);
        scene.Clock.Hold(this);
        Run(30);
        scene.Clock.LetGo(this);
        Assert.Equal("early", Written());
        chunk.Active = true;
        Run(39);
        Assert.Equal("late", Written());
        Run(1);
        Assert.Equal("early", Written());
        chunk.Destroy();
        Run(2);
        Assert.True(routine.Done);

        void Run(int frames)
        {
            for (int i = 0; i < frames; i++) scene.RunFrame();
        }

        IEnumerator<Wait> Count(string name)
        {
            while (true)
            {
                lines.Add(name);
                yield return Wait.Seconds(1);
            }
        }
    }
}
