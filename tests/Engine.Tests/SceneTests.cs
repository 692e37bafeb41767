namespace Plinder.Engine.Tests;

public class SceneTests
{
    private sealed class Diary(List<string> lines, string name) : Component
    {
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

    [Order(-10)]
    private sealed class First(List<string> lines) : Component
    {
        protected override void Created() => lines.Add("first created");
        protected override void FrameStep() => lines.Add("first frame");
    }

    private readonly List<string> lines = [];
    private readonly Scene scene = new();

    public SceneTests() => scene.Log.Strict = true;

    private string Written()
    {
        var text = string.Join(", ", lines);
        lines.Clear();
        return text;
    }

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
        Scene.Describe("two", () => [
            new SceneObject("a").Add(new Diary(lines, "a")),
            new SceneObject("b").Add(new First(lines)).Add(new Diary(lines, "b")),
            new SceneObject("sleeper").Add(new Diary(lines, "c")).Off()]);
        scene.Load("two");
        scene.RunFrame();
        Assert.Equal("first created, a created, b created, c created, a on, b on, a started, b started, "
            + "first frame, a frame, b frame, a late, b late", Written());
        scene.Load("two");
        scene.RunFrame();
        Assert.StartsWith("a off, a destroyed, b off, b destroyed, c destroyed, first created", Written());
    }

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
        Assert.Equal(1, ticks);
        for (int i = 0; i < 7; i++) scene.RunFrame();
        Assert.Equal(2, ticks);
        item.Active = false;
        for (int i = 0; i < 20; i++) scene.RunFrame();
        item.Active = true;
        for (int i = 0; i < 20; i++) scene.RunFrame();
        Assert.Equal((2, 1), (ticks, calls));
    }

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
}
