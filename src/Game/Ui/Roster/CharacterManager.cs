namespace Plinder;

/// <summary>
/// The roster: who is won, who is still in a present, and who plays. Characters and selfies are known by their positions in
/// <see cref="Cast"/>. One roster lives as long as the program.
/// </summary>
public sealed partial class CharacterManager
{
    public const int NOT_FOUND = -1;
    private const int mostSelfiesShown = 3;

    /// <summary>None where only a part of the game runs.</summary>
    public static CharacterManager? instance;

    public readonly CharacterPack[] characterPacks = [.. Cast.All.Select(member => new CharacterPack(member))];
    public readonly SelfieShot[] selfieShots =
    [
        .. Cast.Selfies.Select(selfie => new SelfieShot(selfie.Character, new(selfie.Sprite))),
    ];

    public readonly List<int> unlockedCharacters = [], lockedCharacters = [];

    /// <summary>A selfie is locked with its character, then available to presents, then unlocked.</summary>
    public readonly List<int> lockedSelfies = [], availableSelfies = [], unlockedSelfies = [];

    public int currentCharacter;

    /// <summary>The roster in use; the first who asks has it read from the saved data.</summary>
    public static CharacterManager Get()
    {
        if (instance != null) return instance;
        instance = new CharacterManager();
        instance.Load();
        return instance;
    }

    /// <summary>For the statistics, a climb ends when the window loses the focus and begins again when it is back.</summary>
    public static void FocusChanged(bool focused)
    {
        if (focused) Level.LevelEventStart(fromBackground: true);
        else Level.LevelEventQuit();
    }

    // ---- who plays

    public CharacterPack GetCurrentCharacter()
    {
        if (!IsCharacter(currentCharacter)) currentCharacter = 0;
        return characterPacks[currentCharacter];
    }

    public void SetCurrentCharacter(int index, bool save)
    {
        Outside.Log.Line($"current character index:{index}");
        if (!IsCharacter(index)) return;
        currentCharacter = index;
        if (save) PlayerPrefsUtil.SetInt(currentCharacterKey, index);
    }

    public bool IsCurrentCharacterLick() => GetCurrentCharacter().IsCharacterLick();

    // ---- characters

    public CharacterPack GetCharacterWithIndex(int c) => characterPacks[c];
    public int GetIndexForCharacter(CharacterPack character) => Array.IndexOf(characterPacks, character);
    public bool IsCharacterLock(int characterIndex) => !unlockedCharacters.Contains(characterIndex);
    public bool IsCharacterLock(CharacterPack character) => IsCharacterLock(GetIndexForCharacter(character));
    public bool IsCharacterIndexAvailable(int index) => latestChar >= index;

    // ---- the selector's row

    /// <summary>All who are won, then all others.</summary>
    public List<int> SelectorRow => [.. unlockedCharacters, .. lockedCharacters];
    public int GetCharacterAtIndexFromLockedUnlocked(int index) => SelectorRow[index];
    public bool IsCharacterSilhouetteLock(int silhouetteIndex) => silhouetteIndex >= unlockedCharacters.Count;

    // ---- special and regular ones

    public List<CharacterPack> GetSpecialCharacters() => Specials(static _ => true);
    public List<CharacterPack> GetLockSpecialCharacters() => Specials(IsCharacterLock);
    public List<CharacterPack> GetLockRegularCharacters()
        => [.. characterPacks.Where(pack => !pack.isSpecialCharacter && IsCharacterLock(pack))];

    private List<CharacterPack> Specials(Func<CharacterPack, bool> wanted)
    {
        var packs = characterPacks.Where(pack => pack.isSpecialCharacter && wanted(pack)).ToList();
        foreach (var pack in packs) Outside.Log.Line("Add Special Character to remaining list: " + pack.characterName);
        return packs;
    }

    public string GetUnlockedCharactersName() => Names(unlockedCharacters);
    public string GetLockedCharactersName() => Names(lockedCharacters);
    private string Names(List<int> characters)
        => string.Concat(characters.Select(index => characterPacks[index].characterName + "\n"));

    private bool IsCharacter(int index) => index >= 0 && index < characterPacks.Length;
    private bool IsRegular(int index) => IsCharacter(index) && !characterPacks[index].isSpecialCharacter;

    // ---- selfies

    public List<SelfieShot> GetSelfiesForCharacter(int ID) => [.. selfieShots.Where(selfie => selfie.characterRef == ID)];

    public List<SelfieShot> GetUnlockedSelfiesForCharacter(int ID)
        => [.. unlockedSelfies.Where(index => IsSelfieOf(index, ID)).Select(index => selfieShots[index])];

    /// <summary>How many cameras the selector shows under him.</summary>
    [System.Diagnostics.CodeAnalysis.SuppressMessage("Naming", "CA1711", Justification = "It counts what its namesake lists.")]
    public int GetUnlockedSelfiesForCharacterNew(int ID) => Math.Min(mostSelfiesShown, GetUnlockedSelfiesForCharacter(ID).Count);

    public SelfieShot? GetRandomSelfie() => GetRandomSelfie(GetCurrentCharacter().characterID);
    public SelfieShot? GetRandomSelfie(int ID) => GetUnlockedSelfiesForCharacter(ID) is { Count: > 0 } won ? AnyOf(won) : null;

    /// <summary>The saved lists may hold selfies of a newer game. They are kept and passed over.</summary>
    private bool IsSelfie(int index) => index >= 0 && index < selfieShots.Length;
    private bool IsSelfieOf(int index, int character) => IsSelfie(index) && selfieShots[index].characterRef == character;

    private static T AnyOf<T>(List<T> list) => list[Chance.Range(0, list.Count)];

    /// <summary>A photo of a character, which a present can hold once he is won.</summary>
    public sealed record SelfieShot(int characterRef, Look image);
}
