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
    const int SliceLength = 128;

    static readonly FieldInfo[] writable = [.. Statics.Fields.Where(field => !field.IsInitOnly)];
    static readonly FieldInfo[] roots =
    [
        .. Statics.Fields.Where(field => !field.FieldType.IsPrimitive && !field.FieldType.IsEnum),
    ];

    /// <summary>The one that is being made. Nothing runs beside the game.</summary>
    static Snapshot? making;

    readonly record struct Kept(object Live, object Copy, TypeLayout Layout);

    /// <summary>A part of a long array, and where it belongs.</summary>
    readonly record struct Slice(Array Live, int Start, Array Copy);

    readonly Snapshot? whole;
    readonly object?[] values = Array.ConvertAll(writable, field => field.GetValue(null));
    readonly List<Kept> objects = [];
    readonly List<Slice> slices = [];
    readonly HashSet<object> met = new(ReferenceEqualityComparer.Instance);
    readonly Stack<object> waiting = [];

    /// <param name="scene">Null for the static fields alone.</param>
    public Snapshot(Scene? scene)
    {
        making = this;
        Meet(scene);
        Walk();
    }

    /// <summary>Only what differs from a whole snapshot. Most of a tower never changes, so this is quick and small.</summary>
    Snapshot(Snapshot whole)
    {
        making = this;
        this.whole = whole;
        foreach (var (live, copy, layout) in whole.objects)
        {
            if (layout.AreEqual!(live, copy)) continue;
            if (live is Array { Length: > SliceLength, Rank: 1 } array) KeepChangedSlices(array, (Array)copy, layout);
            else waiting.Push(live);
        }
        Walk();
        met.Clear();
        met.TrimExcess();
    }

    /// <summary>How many objects it holds itself.</summary>
    public int Size => objects.Count;

    /// <summary>A snapshot of the same game as it is now.</summary>
    public Snapshot TakeAnother() => new(whole ?? this);

    public void Restore()
    {
        whole?.RestoreObjects();
        RestoreObjects();
        for (int i = 0; i < writable.Length; i++) writable[i].SetValue(null, values[i]);
    }

    /// <summary>Takes an object into the snapshot that is being made.</summary>
    public static void Meet(object? item)
    {
        if (item is null or string || making!.whole?.met.Contains(item) == true) return;
        if (making.met.Add(item)) making.waiting.Push(item);
    }

    void KeepChangedSlices(Array live, Array before, TypeLayout layout)
    {
        for (int start = 0; start < live.Length; start += SliceLength)
        {
            int length = Math.Min(SliceLength, live.Length - start);
            if (layout.HaveEqualItems(live, before, start, length)) continue;
            var copy = Array.CreateInstanceFromArrayType(live.GetType(), length);
            Array.Copy(live, start, copy, 0, length);
            slices.Add(new Slice(live, start, copy));
            layout.MeetReferences?.Invoke(copy);
        }
    }

    void Walk()
    {
        foreach (var field in roots) Meet(field.GetValue(null));
        while (waiting.TryPop(out var item))
        {
            if (item is Array { Length: 0 }) continue;
            var layout = TypeLayout.Of(item.GetType());
            if (layout.CopyFields != null) objects.Add(new Kept(item, Clone(item), layout));
            layout.MeetReferences?.Invoke(item);
        }
        making = null;
    }

    void RestoreObjects()
    {
        foreach (var (live, copy, layout) in objects) layout.CopyFields!(copy, live);
        foreach (var (live, start, copy) in slices) copy.CopyTo(live, start);
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "MemberwiseClone")]
    static extern object Clone(object item);
}
