/*
 * Checks how an Animator picks clips by its rules, calls into the object it sits on and keeps its
 * values. Shooter builds the animator that several tests share, Take puts it into the scene
 * together with the gun, and Frames moves time on before a test looks at the state. xUnit makes a
 * new instance of the class for each test, so the scene, the item and what the gun has said start
 * afresh.
 */
namespace Plinder.Engine.Tests;

public class AnimatorTests
{
    private sealed class Gun : Component
    {
        public string Said = "";
        public Action? OnShot;
        public void Shot() { Said += "shot "; OnShot?.Invoke(); }
        public void Over() => Said += "over ";
    }

    private readonly Scene scene = new();
    private readonly SceneObject item = new("gun");
    private readonly Gun gun = new();

    public AnimatorTests() => scene.Log.Strict = true;

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    private Animator Take(Animator animator)
    {
        scene.Take(item.Add(gun).Add(animator));
        return animator;
    }

    /// <summary>
    /// At 0.1 s "fire" lasts 6 frames, so frame 3 falls half way, where the track gives a scale of
    /// 1.5. The rule from "fire" to "rest" has no condition and is taken when the clip ends. The
    /// last rule needs both Skin at 1 and Whole off.
    /// </summary>
    private static Animator Shooter(bool keeps = false) => new Animator { KeepsState = keeps }
        .Clip("rest", 0.1f, loops: true)
        .Clip("fire", 0.1f)
        .OnFrame<Gun>(3, g => g.Shot())
        .OnEnd<Gun>(g => g.Over())
        .Track((o, t) => o.LocalScale = new Vector2(1 + t))
        .Clip("broken", 1)
        .Go("rest", "fire", "Shoot")
        .Go("fire", "rest")
        .Go("*", "broken", "Skin=1, !Whole");

    [Fact]
    public void A_trigger_waits_until_a_rule_uses_it_and_events_reach_the_object()
    {
        var animator = Take(Shooter());
        animator.Trigger("Shoot");
        Frames(1);
        Assert.Equal(("fire", ""), (animator.State, gun.Said));
        animator.Trigger("Shoot");      // while it fires: for the next round
        Frames(3);
        Assert.Equal(("shot ", 1.5f), (gun.Said, item.LocalScale.X));
        // The second trigger was still waiting: when the clip ends, "rest" is passed through and
        // "fire" begins again before the frame is over.
        Frames(3);
        Assert.Equal(("shot over ", "fire"), (gun.Said, animator.State));
        Frames(6);
        Assert.Equal(("shot over shot over ", "rest"), (gun.Said, animator.State));
        Frames(60);
        Assert.Equal("rest", animator.State);
    }

    [Fact]
    public void Values_choose_clips_and_switching_off_forgets_them_unless_told_to_keep()
    {
        foreach (bool keeps in new[] { false, true })
        {
            var other = new SceneObject();
            var animator = Shooter(keeps);
            scene.Take(other.Add(new Gun()).Add(animator));
            animator.Set("Whole", true);
            animator.Set("Skin", 1);
            Frames(2);
            Assert.Equal("rest", animator.State);
            animator.Set("Whole", false);
            Frames(1);
            Assert.Equal("broken", animator.State);
            // Without KeepsState the values go back to 0 and the first clip starts again. With it
            // Skin stays 1, and so does "broken".
            other.Active = false;
            other.Active = true;
            Assert.Equal(keeps ? ("broken", 1f) : ("rest", 0f), (animator.State, animator.Value("Skin")));
        }
    }

    [Fact]
    public void It_stands_still_at_speed_0_and_while_the_game_does()
    {
        var animator = Take(Shooter());
        // Play starts the clip without any trigger. A scale still at 1 after both waits shows that
        // the track has not moved on.
        animator.Play("fire");
        animator.Speed = 0;
        Frames(20);
        animator.Speed = 1;
        scene.Clock.Hold(this);
        Frames(20);
        Assert.Equal(1, item.LocalScale.X);
        scene.Clock.LetGo(this);
        gun.OnShot = () => animator.Play("rest");       // a call may change the clip: its own end is then not told
        Frames(10);
        Assert.Equal(("shot ", "rest"), (gun.Said, animator.State));
    }

    [Fact]
    public void Mistakes_in_a_description_are_found_when_it_is_made()
    {
        Assert.Throws<ArgumentException>(() => new Animator().Clip("a", 1).Go("a", "b"));
        // A clip of 0.1 s has 6 frames, so there is no frame 7.
        Assert.Throws<ArgumentException>(() => new Animator().Clip("a", 0.1f).OnFrame<Gun>(7, g => g.Shot()));
        Assert.Throws<InvalidOperationException>(() => scene.Take(new SceneObject("no gun").Add(Shooter())));
    }

    [Fact]
    public void A_declared_value_is_kept_though_no_rule_asks_for_it()
    {
        var said = new List<string>();
        scene.Log.Write = said.Add;
        var animator = Take(new Animator().Clip("rest", 1).Declare("Pressed"));
        animator.Set("Pressed", true);
        animator.Set("Presed", true);
        Assert.True(animator.Is("Pressed"));
        Assert.Contains("Presed", Assert.Single(said));
    }
}
