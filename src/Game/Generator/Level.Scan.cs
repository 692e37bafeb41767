namespace Plinder;

/// <summary>
/// Looks at every chunk of the day and sorts those that fit into groups, one for each element and difficulty.
/// The order of the groups, and of the chunks in them, decides what the draws give.
/// </summary>
public sealed partial class Level
{
    public struct CHUNK_SCAN_RESULT
    {
        public bool shouldBeDiscarded;
        public string chunkName;
        public float difficulty;
        public List<CHUNK_SCAN_ELEMENT_RESULT> elements;
    }

    public readonly record struct CHUNK_SCAN_ELEMENT_RESULT(ELEMENT_TYPE elementType, string elementName);

    /// <summary>The chunks that show one element at one difficulty. Plain chunks have the type NONE and no name.</summary>
    public sealed class ELEMENT_CHUNKS(ELEMENT_TYPE elementType, string elementName, float difficulty, params string[] chunks)
    {
        public readonly ELEMENT_TYPE elementType = elementType;
        public readonly string elementName = elementName;
        public readonly float difficulty = difficulty;
        public readonly List<string> chunks = [.. chunks];
    }

    /// <summary>A chunk, and the group under which it was found first.</summary>
    public readonly record struct ELEMENT_SIMPLE_DEF(ELEMENT_TYPE type, float difficulty, string chunk, string name);

    public List<string> chunksList = [];
    public List<ELEMENT_CHUNKS> chunksNotUsed = [], chunksUsed = [];

    internal ChunkHeaders headers = ChunkHeaders.Game;

    /// <summary>From the last chunk to the first, so that groups and chunks stand in reverse.</summary>
    public void filterChunks()
    {
        if (GlobalDebug.Says(d => d.LOG_DATE_SEED)) Outside.Log.Line($"number of chunks in chunkslist:{chunksList.Count}");
        for (var i = chunksList.Count - 1; i >= 0; i--)
            if (headers.Of(chunksList[i]) is { } header) assignChunkList(newShouldDiscardChunkNew2(header, chunksList[i]));
    }

    /// <summary>
    /// A chunk fits when each of its enemy places and each of its trap lists names something that the day has chosen, and
    /// nothing that the theme forbids. The variants that it names join the day's enemies, even if the chunk itself does not fit.
    /// </summary>
    public CHUNK_SCAN_RESULT newShouldDiscardChunkNew2(ChunkHeader header, string path)
    {
        var r = new CHUNK_SCAN_RESULT { chunkName = path, difficulty = header.Difficulty ?? 1, elements = [] };
        foreach (var names in header.Enemies)
        {
            var wished = false;
            foreach (var name in names)
                wished |= Look(ELEMENT_TYPE.ELEMENT_ENEMY, EnemyInstancer.instance!.FoldAndAdmit(name, EnemyVariants.Test.Scan));
            r.shouldBeDiscarded |= !wished;
        }
        foreach (var names in header.Traps)
        {
            var wished = false;
            foreach (var name in names) wished |= Look(ELEMENT_TYPE.ELEMENT_TRAP, name);
            r.shouldBeDiscarded |= !wished;
        }
        return r;

        bool Look(ELEMENT_TYPE type, string name)
        {
            r.shouldBeDiscarded |= isElementInForbidden(name, type);
            addElement(r, new(type, name));
            return IsSelected(type, name);
        }
    }

    public static void addElement(CHUNK_SCAN_RESULT r, CHUNK_SCAN_ELEMENT_RESULT el)
    {
        if (!r.elements.Contains(el)) r.elements.Add(el);
    }

    public bool isEnemyInWhatWeSelected(string name) => IsSelected(ELEMENT_TYPE.ELEMENT_ENEMY, name);
    public bool isTrapInWhatWeSelected(string name) => IsSelected(ELEMENT_TYPE.ELEMENT_TRAP, name);
    private bool IsSelected(ELEMENT_TYPE type, string name) =>
        IsIn(whatWeWantSet.mustHaveElements, type, name)
            || IsIn(type == ELEMENT_TYPE.ELEMENT_ENEMY ? chosenEnemies : chosenTraps, type, name);
    public bool isElementInForbidden(string name, ELEMENT_TYPE type) => IsIn(whatWeWantSet.forbiddenElements, type, name);

    private static bool IsIn(List<ELEMENT_NEEDED> wishes, ELEMENT_TYPE type, string name)
    {
        foreach (var wish in wishes) if (wish.elementType == type && wish.elementName == name) return true;
        return false;
    }

    /// <summary>A chunk stands in the group of each element that it shows.</summary>
    public void assignChunkList(CHUNK_SCAN_RESULT r)
    {
        if (r.shouldBeDiscarded) return;
        if (r.elements.Count == 0) Add(ELEMENT_TYPE.ELEMENT_NONE, "");
        foreach (var element in r.elements) Add(element.elementType, element.elementName);

        void Add(ELEMENT_TYPE type, string name)
        {
            var group = findChunks(type, name, r.difficulty, chunksNotUsed);
            if (group == null) chunksNotUsed.Add(new(type, name, r.difficulty, r.chunkName));
            else if (!group.chunks.Contains(r.chunkName)) group.chunks.Add(r.chunkName);
        }
    }

    public static ELEMENT_CHUNKS? findChunks(ELEMENT_TYPE type, string name, float difficulty, List<ELEMENT_CHUNKS> groups)
    {
        foreach (var g in groups) if (g.difficulty == difficulty && g.elementType == type && g.elementName == name) return g;
        return null;
    }

    /// <summary>Draws a chunk of one group and notes it as used. It stays in the groups of its other elements.</summary>
    public string? findAndUseChunk(ELEMENT_TYPE type, string name, float difficulty)
    {
        var group = findChunks(type, name, difficulty, chunksNotUsed);
        if (group == null || group.chunks.Count == 0) return null;
        var path = Take(group.chunks);
        var used = findChunks(type, name, difficulty, chunksUsed);
        if (used == null) chunksUsed.Add(new(type, name, difficulty, path));
        else used.chunks.Add(path);
        return path;
    }

    public static void removeChunkFromAllEntries(string path, List<ELEMENT_CHUNKS> groups)
    {
        foreach (var group in groups) group.chunks.RemoveAll(c => c == path);
    }

    /// <summary>All chunks of a difficulty, each once, under the element of the group that holds it first.</summary>
    public List<ELEMENT_SIMPLE_DEF> findAllDefsOfGivenDifficultyAndType(float difficulty, ELEMENT_TYPE? type = null)
    {
        var found = new List<ELEMENT_SIMPLE_DEF>();
        var seen = new HashSet<string>(StringComparer.Ordinal);
        foreach (var group in chunksNotUsed)
            if (group.difficulty == difficulty && (type == null || group.elementType == type))
                foreach (var chunk in group.chunks)
                    if (seen.Add(chunk)) found.Add(new(group.elementType, difficulty, chunk, group.elementName));
        return found;
    }
}
