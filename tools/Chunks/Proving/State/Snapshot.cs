using System.Reflection;
using System.Runtime.CompilerServices;

namespace Plinder.Chunks;

/// <summary>
/// The whole state of the running game: all that the scene and the static fields reach, also through delegates and
/// iterators. It knows no class of the game. Restoring writes the fields back into the very same objects, so every
/// reference stays good, and what was made since is simply forgotten.
/// </summary>
sealed class Snapshot
{
    static readonly FieldInfo[] writable = [.. Statics.Fields.Where(field => !field.IsInitOnly)];
    static readonly FieldInfo[] roots = [.. Statics.Fields.Where(field => !field.FieldType.IsPrimitive && !field.FieldType.IsEnum)];

    // The walk. Nothing runs beside the game, so all snapshots share them.
    static readonly HashSet<object> met = new(ReferenceEqualityComparer.Instance);
    static readonly List<object> queue = [];
    static readonly List<Kept> found = [];

    readonly record struct Kept(object Live, object Copy, Action<object, object> WriteBack);

    readonly object?[] values = Array.ConvertAll(writable, field => field.GetValue(null));
    readonly Kept[] objects;

    public Snapshot(Scene? scene)
    {
        Meet(scene);
        foreach (var field in roots) Meet(field.GetValue(null));
        for (int i = 0; i < queue.Count; i++)
        {
            var item = queue[i];
            var layout = TypeLayout.Of(item.GetType());
            if (item is Array { Length: 0 }) continue;
            if (layout.CopyFields != null) found.Add(new Kept(item, Clone(item), layout.CopyFields));
            layout.MeetReferences?.Invoke(item);
        }
        objects = [.. found];
        met.Clear();
        queue.Clear();
        found.Clear();
    }

    /// <summary>The objects that it can write back.</summary>
    public IEnumerable<object> Objects => objects.Select(kept => kept.Live);

    public void Restore()
    {
        for (int i = 0; i < writable.Length; i++) writable[i].SetValue(null, values[i]);
        foreach (var (live, copy, writeBack) in objects) writeBack(copy, live);
    }

    /// <summary>Takes an object into the snapshot that is being made.</summary>
    public static void Meet(object? item)
    {
        if (item is not (null or string) && met.Add(item)) queue.Add(item);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "MemberwiseClone")]
    static extern object Clone(object item);
}
