using System.Globalization;
using System.Reflection;

namespace Plinder.Chunks;

/// <summary>What a <see cref="Snapshot"/> leaves alone: content that is read once, and what belongs to the machine.</summary>
static class Unchanging
{
    static readonly Type[] types =
    [
        typeof(string), typeof(MemberInfo), typeof(Assembly), typeof(Task), typeof(TimeProvider), typeof(Lock),
        typeof(CultureInfo), typeof(CompareInfo), typeof(StringComparer), typeof(Exception),
        typeof(Template), typeof(Sprite), typeof(SpriteSheets), typeof(Picture), typeof(Typeface),
        typeof(Mixer), typeof(SoundLibrary), typeof(Clip),
        typeof(ChunkPlan), typeof(AutotileTextures), typeof(NewThemeFilter), typeof(Level.DATESTAMPED_CHUNK_LIST),
        typeof(CastMember), typeof(CharacterManager.CharacterPack), typeof(CharacterManager.SelfieShot),
        typeof(Log),        // a fault stays known when the game is turned back to before it
        typeof(Preferences.Writes),     // the disk is not turned back: what was saved before still has to arrive first
    ];

    /// <summary>Classes of the game whose static fields are large tables. Copying them would only cost time.</summary>
    static readonly string[] tables =
    [
        "Cast", "ChunkCatalogue", "ChunkHeaders", "ChunkLibrary", "DatedNames", "HandMadeDays", "NewEndChunkSystem", "TestLists",
        "WishSets",
    ];

    /// <summary>Of the runtime, only these hold state of the game: collections, generators, iterators.</summary>
    static readonly Assembly[] runtime =
        [typeof(object).Assembly, typeof(Stack<>).Assembly, typeof(SortedSet<>).Assembly, typeof(Enumerable).Assembly];

    public static bool Holds(FieldInfo field) => field.IsInitOnly && tables.Contains(field.DeclaringType!.Name);

    public static bool Holds(Type type)
    {
        if (types.Any(type.IsAssignableTo) || tables.Contains(type.Name)) return true;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Lazy<>)) return true;
        return !type.IsArray && type.Assembly.FullName!.StartsWith("System.", StringComparison.Ordinal)
            && !runtime.Contains(type.Assembly);
    }
}
