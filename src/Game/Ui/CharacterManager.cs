/*
 * Hands out the lists of the roster as the strings that stand in the preferences, without taking
 * them apart. Nothing is kept here, so a change in the preferences shows at the next call.
 */
namespace Plinder;

/// <summary>The roster: who is unlocked, who is on the way, who plays.</summary>
public sealed partial class CharacterManager
{
    public static CharacterManager? instance;

    public void checkIfUpdated() { }
    public void reloadPrefs() { }

    public string getUnlockedCharactersString() => Outside.Prefs.GetString("pl_unlockedCharacters");
    public string getLockedCharactersString() => Outside.Prefs.GetString("pl_lockedCharacters");
    public string getLockedSelfiesString() => Outside.Prefs.GetString("pl_lockedSelfies");
    public string getUnlockedSelfiesString() => Outside.Prefs.GetString("pl_unlockedSelfies");
    public string getAvailableSelfiesString() => Outside.Prefs.GetString("pl_availableSelfies");
}
