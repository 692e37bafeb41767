namespace Plinder;

/// <summary>
/// The special characters whom the calendar has still to introduce, each in a present. That happens once an installation.
/// </summary>
public static class SpecialCharactersPopup
{
    public enum State { NOT_FOUND = -1, PENDING, DONE }

    public const string PENDING_PREFS_KEY = "SpecialCharacterPending";

    public static readonly List<CharacterManager.CharacterPack> specialCharactersRemaining = [];
    /// <summary>The list lives only as long as the program. Who closes that first meets them the next time.</summary>
    private static bool isFilled;

    public static State GetCurrentState() => (State)Outside.Prefs.GetInt(PENDING_PREFS_KEY, (int)State.NOT_FOUND);
    public static bool IsNotSet() => GetCurrentState() == State.NOT_FOUND;
    public static bool IsPending() => GetCurrentState() == State.PENDING;
    public static bool IsDone() => GetCurrentState() == State.DONE;
    public static bool IsToBeFilled() => !IsDone() && !isFilled;
    public static void SetDone() => Outside.Prefs.SetInt(PENDING_PREFS_KEY, (int)State.DONE);

    public static void SetPending()
    {
        Outside.Prefs.SetInt(PENDING_PREFS_KEY, (int)State.PENDING);
        if (CharacterManager.instance is not { } roster) return;
        isFilled = true;
        Outside.Log.Line("Adding special characters to remaining list...");
        specialCharactersRemaining.AddRange(roster.GetLockSpecialCharacters());
    }

    public static bool AreSpecialCharactersRemaining() => specialCharactersRemaining.Count > 0;
    public static CharacterManager.CharacterPack GetNextSpecialCharacterRemaining() => specialCharactersRemaining[0];

    public static void RemoveSpecialCharacterRemaining()
    {
        Outside.Log.Line("Remove remaining special character: " + specialCharactersRemaining[0].characterName);
        specialCharactersRemaining.RemoveAt(0);
    }
}
