using System.Reflection;
using System.Runtime.CompilerServices;

namespace Plinder.Engine;

/// <summary>
/// A scene object that the game copies, described once beside the component that gives it life.
/// </summary>
public sealed class Template
{
    private static readonly Dictionary<string, Template> all = [];
    private static readonly HashSet<string> givenTwice = [];
    private static readonly HashSet<Assembly> read = [];
    private readonly Action<SceneObject> build;
    private SceneObject? sample;

    public Template(string name, Action<SceneObject> build)
    {
        Name = name;
        this.build = build;
        lock (all)
        {
            if (all.ContainsKey(name)) givenTwice.Add(name);
            all[name] = this;
        }
    }

    public string Name { get; }

    /// <summary>Templates that nobody looks up may share a name; asking for such a name is a mistake.</summary>
    public static Template? Named(string name)
    {
        lock (all)
            return givenTwice.Contains(name)
                ? throw new InvalidOperationException($"more than one template is called \"{name}\"")
                : all.GetValueOrDefault(name);
    }

    public static IReadOnlyCollection<Template> All
    {
        get { lock (all) return [.. all.Values]; }
    }

    /// <summary>A template in a static field does not exist until its class is touched: this touches them all.</summary>
    public static void ReadAll(Assembly assembly)
    {
        lock (all) if (!read.Add(assembly)) return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.ContainsGenericParameters) continue;
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
                if (field.FieldType == typeof(Template) || field.FieldType == typeof(Template[]))
                {
                    RuntimeHelpers.RunClassConstructor(type.TypeHandle);
                    break;
                }
        }
    }

    /// <summary>Copies are named "name(Clone)". Creation and enabling happen inside this call.</summary>
    public SceneObject Copy(SceneObject? parent, Vector2 at, float angle = 0)
    {
        var copy = Build();
        copy.LocalPosition = at;
        if (angle != 0) copy.LocalAngle = angle;
        if (parent == null) Scene.Current.Take(copy);
        else copy.SetParent(parent, keepWorldPlace: false);
        return copy;
    }

    /// <summary>A copy at a place in the world, whatever hangs above it.</summary>
    public SceneObject CopyInWorld(SceneObject? parent, Vector2 at, float angle = 0)
        => Copy(parent, parent?.ToLocal(at) ?? at, angle - (parent?.Angle ?? 0));

    /// <summary>
    /// Makes the object without a scene, so that a caller can set its values before <see cref="Scene.Take(SceneObject)"/>.
    /// </summary>
    public SceneObject Build()
    {
        var copy = new SceneObject(Name + "(Clone)");
        build(copy);
        return copy;
    }

    /// <summary>An inert copy to ask about; it is in no scene.</summary>
    public SceneObject Sample => sample ??= Build();
    public bool Carries<T>() where T : class => Sample.Get<T>() != null;

    public override string ToString() => Name;
}
