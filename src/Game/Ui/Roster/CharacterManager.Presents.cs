namespace Plinder;

/// <summary>
/// How characters and selfies are won: cups bring points, eight points a present. Special characters are granted.
/// </summary>
public sealed partial class CharacterManager
{
    public enum PresentType { CHARACTER, SELFIE }

    /// <summary>What a present holds: the position of a character or of a selfie.</summary>
    public readonly record struct Winnings(PresentType type, int index);

    /// <summary>A present with a price of its own.</summary>
    public readonly record struct Present(PresentType type, int cost);

    /// <summary>Of a hundred presents, so many hold a selfie.</summary>
    public const float GET_SELFIE_CHANCES = 10;
    private const int presentCost = 8;

    /// <summary>The special characters that are granted now need no announcement.</summary>
    public static bool grantingGiftCharacter;

    /// <summary>Points of all cups, and presents had for them.</summary>
    public int currentCups, currentLevel;

    /// <summary>The character and the selfie won last. In a save from before the lists: all up to these are won.</summary>
    public int latestChar, latestSelfie = NOT_FOUND;
    public PresentType latestUnlocked;

    /// <summary>Won and not handed over yet, in the order that they were won.</summary>
    public readonly List<Winnings> owedPresents = [];

    /// <summary>A price list by level. The bar does not ask it: there all presents cost the same.</summary>
    public readonly List<Present> presentList = [];

    public List<int> availableLockedCharacters => lockedCharacters.FindAll(IsRegular);

    public Winnings LatestPresent => new(latestUnlocked, latestUnlocked == PresentType.SELFIE ? latestSelfie : latestChar);
    public CharacterPack GetLatestCharacterUnlock() => characterPacks[IsCharacter(latestChar) ? latestChar : 0];
    public SelfieShot? GetLatestSelfieUnlocked() => IsSelfie(latestSelfie) ? selfieShots[latestSelfie] : null;

    // ---- points

    public static bool IsUserFirstPoints() => instance is { currentCups: 0, currentLevel: 0 };
    public int CupsForNextPresent() => presentCost;
    public int TotalCupsForNextPresent() => presentList.ElementAtOrDefault(currentLevel).cost;
    public int CupsCollectedForPresent() => currentCups - presentCost * currentLevel;
    public bool areSelfiesAvailable() => availableSelfies.Exists(IsSelfie);
    public bool isThereAnythingLeftToUnlock()
        => lockedCharacters.Count > 0 || areSelfiesAvailable() || lockedSelfies.Exists(IsSelfie);

    /// <summary>Says whether a present was given, at most one. The first cup ever fills a whole bar.</summary>
    public bool AddCups(int amount)
    {
        if (!isThereAnythingLeftToUnlock()) return false;
        SetCups(currentCups + (IsUserFirstPoints() ? presentCost : amount));
        if (CupsCollectedForPresent() < presentCost) return false;
        // Counted before the draw, whose save also goes to the cloud: there a present must never stand without its price.
        PlayerPrefsUtil.SetInt(levelKey, ++currentLevel);
        unlockStuff();
        owedPresents.Add(LatestPresent);
        SaveOwed();
        return true;
    }

    /// <summary>The first of those owed has been in its window.</summary>
    public void PresentHandedOver()
    {
        owedPresents.RemoveAt(0);
        SaveOwed();
    }

    public void AddJustCups(int amount)
    {
        SetCups(currentCups + amount);
        Outside.Prefs.Save();
    }

    private void SetCups(int cups) => PlayerPrefsUtil.SetInt(cupsKey, currentCups = Math.Min(cups, CloudKeys.MaxCount));

    // ---- what a present holds

    public void unlockStuff()
    {
        var characters = availableLockedCharacters;
        bool selfie = Chance.Range(0f, 100f) < GET_SELFIE_CHANCES || characters.Count == 0;
        if (selfie && areSelfiesAvailable()) UnlockSelfie(AnyOf(availableSelfies.FindAll(IsSelfie)));
        else if (characters.Count > 0) UnlockCharacter(AnyOf(characters));
        saveCharactersAndSelfies();
    }

    /// <summary>Saved at once: the lists are read anew with every save, and would forget him.</summary>
    public void unlockCharacterWithIndex(int index)
    {
        if (!lockedCharacters.Contains(index)) return;
        UnlockCharacter(index);
        if (IsRegular(index)) saveCharactersAndSelfies();
    }

    public void UnlockCharacter(int index)
    {
        if (!IsCharacter(index)) return;
        Admit(index);
        latestUnlocked = PresentType.CHARACTER;
        if (IsRegular(index)) PlayerPrefsUtil.SetInt(latestCharKey, latestChar = index);
    }

    public void UnlockSelfie(int index)
    {
        if (!IsSelfie(index)) return;
        Move(index, to: unlockedSelfies, availableSelfies, lockedSelfies);
        (latestSelfie, latestUnlocked) = (index, PresentType.SELFIE);
    }

    private void Admit(int character)
    {
        Move(character, to: unlockedCharacters, lockedCharacters);
        makeCharactersSelfiesAvailable();
    }

    public void makeCharactersSelfiesAvailable()
    {
        foreach (int character in unlockedCharacters)
            for (int i = lockedSelfies.Count - 1; i >= 0; i--)
                if (IsSelfieOf(lockedSelfies[i], character)) Move(lockedSelfies[i], to: availableSelfies, lockedSelfies);
    }

    private static void Move(int value, List<int> to, params ReadOnlySpan<List<int>> from)
    {
        foreach (var list in from) list.Remove(value);
        if (!to.Contains(value)) to.Add(value);
    }

    // ---- special characters and gifts

    public void GrantSpecialCharacter(CharacterPack specialChar, bool activatePopup)
        => GrantSpecialCharacter(GetIndexForCharacter(specialChar), activatePopup);

    /// <summary>The first grant has the calendar announce all of them, once an installation.</summary>
    public void GrantSpecialCharacter(int specialCharIndex, bool activatePopup)
    {
        if (activatePopup && SpecialCharactersPopup.IsToBeFilled() && !grantingGiftCharacter) SpecialCharactersPopup.SetPending();
        if (IsCharacter(specialCharIndex)) Admit(specialCharIndex);
    }

    /// <summary>Unlocks one of those still locked and returns it, or <see cref="NOT_FOUND"/> when all are won.</summary>
    public int UnlockRegularCharacterAsGift()
    {
        if (GetLockRegularCharacters() is not { Count: > 0 } locked) return NOT_FOUND;
        int gift = AnyOf(locked).characterID;
        unlockCharacterWithIndex(gift);
        return gift;
    }

    public int UnlockSpecialCharacterAsGift()
    {
        if (GetLockSpecialCharacters() is not { Count: > 0 } locked) return NOT_FOUND;
        int gift = AnyOf(locked).characterID;
        Outside.Prefs.SetString("SPECIAL_GIFT_DATE", Globals.GetCurrentDayStr());
        Outside.Prefs.SetInt("SPECIAL_GIFT_ID", gift);
        Outside.Prefs.Save();
        grantingGiftCharacter = true;
        ListsUpdated();
        grantingGiftCharacter = false;
        return gift;
    }

    private void ListsUpdated()
    {
        onUpdateCharactersPrefs?.Invoke();
        foreach (var special in GetSpecialCharacters()) GrantSpecialCharacter(special, activatePopup: true);
    }
}
