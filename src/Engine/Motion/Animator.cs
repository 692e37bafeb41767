using System.Globalization;

namespace Plinder.Engine;

/// <summary>
/// Plays clips and changes from one to the next by rules. It starts with the first clip.
/// <code>
/// new Animator()
///     .Clip("rest", "gun")
///     .Clip("fire", "gun_fire").OnFrame&lt;Gun>(3, gun => gun.Shot())
///     .Go("rest", "fire", "Shoot")
///     .Go("fire", "rest")
/// </code>
/// Conditions read <c>Shoot</c> (triggered, or not 0), <c>!Shoot</c>, <c>Skin=2</c>, <c>Speed>0.5</c> or <c>Speed&lt;0</c>.
/// </summary>
[Order(100)]        // after the components that tell it what to show
public sealed class Animator : Component
{
    private sealed class Part(string name)
    {
        public readonly string Name = name;
        public string? Sprite;
        public int Frames = 1;
        public float Fps;
        public bool Loops;
        public Action<SceneObject, float>? Track;
        public readonly List<(int Frame, Type Listener, Action<Component> Call)> Events = [];
        public readonly List<Rule> Rules = [];
    }

    private readonly record struct Condition(string Name, char Sign, float Value);
    private sealed record Rule(Part To, float Exit, Condition[] When);

    private readonly List<Part> clips = [];
    private readonly List<Rule> always = [];
    private readonly HashSet<string> known = [], triggers = [];
    private readonly Dictionary<string, float> values = [];
    private SpriteRenderer? picture;
    private Part now = null!;
    private float frame;        // since the clip began, over all rounds
    private int called;         // events before this frame have been called

    /// <summary>1 is as drawn, 0 stands still.</summary>
    public float Speed { get; set; } = 1;
    /// <summary>Goes on while the game stands still.</summary>
    public bool InRealTime { get; init; }
    /// <summary>Else switching the object off and on starts it anew, with all values forgotten.</summary>
    public bool KeepsState { get; init; }
    /// <summary>The child that shows the sprites, as "body/head". Without it the first renderer here or below.</summary>
    public string? Child { get; init; }

    /// <summary>The clip that plays.</summary>
    public string State => now.Name;

    // ---- describing

    /// <summary>A sprite's frames. Rate and looping are the sheet's unless given.</summary>
    public Animator Clip(string name, string sprite, float? fps = null, bool? loops = null)
    {
        var sheet = SpriteSheets.Shared.Find(sprite);
        clips.Add(new Part(name)
        {
            Sprite = sprite,
            Frames = Math.Max(1, sheet?.Frames.Length ?? 1),
            Fps = fps ?? (sheet?.Fps > 0 ? sheet.Fps : 10),
            Loops = loops ?? sheet?.Loop ?? false,
        });
        return this;
    }

    /// <summary>A clip without pictures of its own, of sixty frames a second.</summary>
    public Animator Clip(string name, float seconds, bool loops = false)
    {
        clips.Add(new Part(name) { Frames = Math.Max(1, (int)MathF.Round(seconds * 60)), Fps = 60, Loops = loops });
        return this;
    }

    /// <summary>While the last clip plays: called each frame with the object and the share of the clip gone by, 0 to 1.</summary>
    public Animator Track(Action<SceneObject, float> set) { clips[^1].Track += set; return this; }

    /// <summary>
    /// When the last clip comes to this frame (0 is the first): calls the component of that kind on this object.
    /// </summary>
    public Animator OnFrame<T>(int frame, Action<T> call) where T : Component
    {
        if (frame < 0 || frame > clips[^1].Frames) throw new ArgumentException($"clip \"{clips[^1].Name}\" has no frame {frame}");
        clips[^1].Events.Add((frame, typeof(T), c => call((T)c)));
        clips[^1].Events.Sort(static (a, b) => a.Frame.CompareTo(b.Frame));
        return this;
    }

    /// <summary>When the last clip has shown all its frames.</summary>
    public Animator OnEnd<T>(Action<T> call) where T : Component => OnFrame(clips[^1].Frames, call);

    /// <summary>
    /// Changes clips when all conditions hold; without one at the clip's end. Exit: how many rounds of the clip must be
    /// over first. From "*": from any other clip.
    /// </summary>
    public Animator Go(string from, string to, string? when = null, float exit = -1)
    {
        var conditions = (when ?? "")
            .Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(Read)
            .ToArray();
        foreach (var c in conditions) known.Add(c.Name);
        var rule = new Rule(Named(to), exit < 0 ? conditions.Length == 0 ? 1 : 0 : exit, conditions);
        (from == "*" ? always : Named(from).Rules).Add(rule);
        return this;
    }

    /// <summary>
    /// Values that no rule asks for, but the game reads back or a track uses. Setting any other name is warned of.
    /// </summary>
    public Animator Declare(params string[] names)
    {
        known.UnionWith(names);
        return this;
    }

    private static Condition Read(string text)
    {
        if (text[0] == '!') return new(text[1..], '!', 0);
        int sign = text.IndexOfAny(['=', '<', '>']);
        return sign < 0
            ? new(text, '?', 0)
            : new(text[..sign].Trim(), text[sign], float.Parse(text[(sign + 1)..], CultureInfo.InvariantCulture));
    }

    private Part Named(string name)
        => clips.Find(c => c.Name == name) ?? throw new ArgumentException($"no clip is called \"{name}\"");

    // ---- telling it

    /// <summary>Stays until a change of clips has used it.</summary>
    public void Trigger(string name)
    {
        if (Knows(name)) triggers.Add(name);
    }

    public void Forget(string trigger) => triggers.Remove(trigger);

    public void Set(string name, float value)
    {
        if (Knows(name)) values[name] = value;
    }

    public void Set(string name, bool value) => Set(name, value ? 1 : 0);
    public float Value(string name) => values.GetValueOrDefault(name);
    public bool Is(string name) => Value(name) != 0;

    /// <summary>Goes there at once, to its first frame.</summary>
    public void Play(string clip) => Begin(Named(clip));

    /// <summary>Back to the first clip, with all values forgotten.</summary>
    public void Restart()
    {
        values.Clear();
        triggers.Clear();
        Begin(clips[0]);
    }

    private bool Knows(string name)
    {
        if (known.Contains(name)) return true;
        Scene?.Log.Warn($"The animator of {Object.Name} has no rule that asks for \"{name}\".");
        return false;
    }

    // ---- playing

    protected override void Created()
    {
        now = clips[0];
        picture = Child == null
            ? Object.GetInChildren<SpriteRenderer>(alsoInactive: true)
            : Object.Child(Child)?.Get<SpriteRenderer>();
        foreach (var clip in clips)
        {
            if (clip.Sprite != null && SpriteSheets.Shared.Find(clip.Sprite) == null)
                Scene.Log.Warn($"The animator of {Object.Name} asks for the sprite \"{clip.Sprite}\", which is in no sheet.");
            foreach (var (_, listener, _) in clip.Events)
                if (!Object.Components.Any(listener.IsInstanceOfType))
                    throw new InvalidOperationException(
                        $"clip \"{clip.Name}\" calls a {listener.Name}, and {Object.Name} has none");
        }
    }

    protected override void Enabled()
    {
        if (KeepsState) Show();
        else Restart();
    }

    protected override void FrameStep()
    {
        if (InRealTime || Clock.Runs) frame += Speed * now.Fps * Clock.Frame;
        CallEvents();
        for (int i = 0; i < 8 && Next() is { } rule; i++)       // a ring of rules that all hold must not hang the game
        {
            foreach (var c in rule.When) triggers.Remove(c.Name);
            Begin(rule.To);
            CallEvents();
        }
        Show();
    }

    private Rule? Next()
    {
        float rounds = (frame + 0.001f) / now.Frames;
        foreach (var rule in now.Rules)
            if (Holds(rule)) return rule;
        foreach (var rule in always)
            if (rule.To != now && Holds(rule)) return rule;
        return null;

        bool Holds(Rule rule)
        {
            if (rounds < rule.Exit) return false;
            foreach (var condition in rule.When)
                if (!IsMet(condition)) return false;
            return true;
        }
    }

    private bool IsMet(Condition c) => c.Sign switch
    {
        '?' => triggers.Contains(c.Name) || Is(c.Name),
        '!' => !triggers.Contains(c.Name) && !Is(c.Name),
        '=' => Value(c.Name) == c.Value,
        '<' => Value(c.Name) < c.Value,
        _ => Value(c.Name) > c.Value,
    };

    private void Begin(Part clip)
    {
        now = clip;
        frame = 0;
        called = 0;
        Show();
    }

    private void Show()
    {
        int shown = now.Loops ? (int)(frame + 0.001f) % now.Frames : Math.Min((int)(frame + 0.001f), now.Frames - 1);
        if (picture != null && now.Sprite != null) (picture.Name, picture.Frame) = (now.Sprite, shown);
        now.Track?.Invoke(Object, now.Loops ? frame / now.Frames % 1 : Math.Min(1, frame / now.Frames));
    }

    private void CallEvents()
    {
        var clip = now;
        while (called <= (int)(frame + 0.001f) && (clip.Loops || called <= clip.Frames))
        {
            int at = called++;
            foreach (var (place, listener, call) in clip.Events)
            {
                bool due = place == clip.Frames
                    ? at > 0 && at % clip.Frames == 0
                    : at % clip.Frames == place && (clip.Loops || at < clip.Frames);
                if (!due) continue;
                foreach (var c in Object.Components)
                    if (listener.IsInstanceOfType(c))
                    {
                        call(c);
                        break;
                    }
                if (now != clip || called != at + 1 || !Live) return;       // the call changed the clip
            }
        }
    }
}
