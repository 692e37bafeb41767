namespace Plinder;

/// <summary>A developer's notepad of who is unlocked. He fills it by hand, and has it written to the log.</summary>
[System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1711", Justification = "It is one, though not of .NET.")]
public sealed class CharacterDictionary : Component
{
    public readonly record struct ID_UNLOCKED(int id, bool unlocked);

    public readonly List<ID_UNLOCKED> characters = [];

    public void debugDict()
    {
        Outside.Log.Line("==========================START");
        foreach (var (id, unlocked) in characters) Outside.Log.Line($"{id}:{unlocked}");
        Outside.Log.Line("============================END");
    }
}
