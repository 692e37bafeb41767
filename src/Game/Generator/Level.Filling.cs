namespace Plinder;

/// <summary>
/// Four passes fill the slots between the checkpoints: easy, easy-medium, medium, hard. Each prefers chunks that show
/// what the day has chosen and takes plain ones for the rest.
/// </summary>
public sealed partial class Level
{
    public void fillEasyChunks() => FillTyped("Easy", difficulty: 0, getEasyPartTypeForDay(), section: 16, [0, 1, 2]);
    public void fillEasyMediumChunks() => FillTyped("EasyMedium", difficulty: 0.5f, getEasyPartTypeForDay(), section: 15, [4, 6]);
    /// <summary>The end chunk is drawn between the chosen hard chunks and the plain ones.</summary>
    public void fillHardChunks()
        => FillTyped("Hard", difficulty: 2, ELEMENT_TYPE.ELEMENT_TRAP, section: 2, [44, 45], SetEndChunk);

    private void FillTyped(
        string pass, float difficulty, ELEMENT_TYPE chosen, int section, int[] slots, Action? beforePlain = null)
    {
        var found = findAllDefsOfGivenDifficultyAndType(difficulty, ShouldUseNewElementRule() ? null : chosen);
        switch (pass)       // the hard one says only what it places
        {
            case "Easy":
                LogFilling($"setting easy chunks (traps), chunks found:{found.Count}");
                LogFilling($"# fillEasy number of chunks: {found.Count}");
                break;
            case "EasyMedium":
                LogFilling($"setting EasyMedium chunks (traps), chunks found:{found.Count}");
                break;
        }
        var filled = Place(GetSelectedChunks(found, chosen), 0);
        beforePlain?.Invoke();
        var plain = findAllDefsOfGivenDifficultyAndType(difficulty, ELEMENT_TYPE.ELEMENT_NONE);
        LogFilling($"setting {(pass == "Hard" ? "H" : pass)} chunks (none), chunks found:{plain.Count}");
        Place(plain, filled);

        int Place(List<ELEMENT_SIMPLE_DEF> candidates, int k)
        {
            for (; k < slots.Length && candidates.Count > 0; k++)
            {
                var def = Take(candidates);
                setChunk(slots[k], def.chunk, isCheckpoint: false, section, endchunk: false, ind: 0);
                LogFilling($"{pass} chunk added:{def.chunk}");
            }
            return k;
        }
    }

    /// <summary>
    /// The chunks found under an element of the day. One name may be a trap and an enemy that are both chosen: the chunk
    /// then counts twice.
    /// </summary>
    public List<ELEMENT_SIMPLE_DEF> GetSelectedChunks(List<ELEMENT_SIMPLE_DEF> found, ELEMENT_TYPE chosen)
    {
        var both = ShouldUseNewElementRule();
        var selected = new List<ELEMENT_SIMPLE_DEF>();
        foreach (var def in found)
        {
            if ((both || chosen == ELEMENT_TYPE.ELEMENT_TRAP) && isTrapInWhatWeSelected(def.name)) selected.Add(def);
            if ((both || chosen != ELEMENT_TYPE.ELEMENT_TRAP) && isEnemyInWhatWeSelected(def.name)) selected.Add(def);
        }
        return selected;
    }

    /// <summary>
    /// Each wished element gets its chunks at random places among the free slots; plain chunks take what is left.
    /// </summary>
    public void fillMediumChunks2()
    {
        foreach (var wish in whatWeWantSet.mustHaveElements.Concat(chosenEnemies).Concat(chosenTraps))
            for (var i = 0; i < wish.howMany && medChunksUnused.Count > 0; i++)
            {
                LogFilling("looking for:" + wish.elementName);
                var path = findAndUseChunk(wish.elementType, wish.elementName, wish.difficulty);
                if (path == null)
                {
                    LogFilling("No more chunks!");
                    break;
                }
                Place(path, $"added wanted chunk:{wish.elementName}/");
                // A chunk with two chosen trap groups may come up once for each of them.
                if (!chosenTraps.Contains(wish)) removeChunkFromAllEntries(path, chunksNotUsed);
            }

        while (medChunksUnused.Count > 0)
        {
            var path = findAndUseChunk(ELEMENT_TYPE.ELEMENT_NONE, "", 1);
            if (path == null)
            {
                LogFilling("No more normal chunks!");
                return;
            }
            Place(path, "added normal chunk:");
        }

        void Place(string path, string what)
        {
            var slot = Take(medChunksUnused);
            LogFilling($"{what}{path} @{slot.index}");
            setChunk(slot.index, path, isCheckpoint: false, slot.checkpointNumber, endchunk: false, ind: 0);
        }
    }
}
