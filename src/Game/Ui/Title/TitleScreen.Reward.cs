using static Plinder.PushNotificationHelper;

namespace Plinder;

/// <summary>A notification may bring a character along. The title hands him over.</summary>
public sealed partial class TitleScreen
{
    private const float rewardAfter = 2;

    private SceneObject? giftPopUp;
    private float popUpDelay;

    public bool IsGiftPopupActive() => giftPopUp.Exists();

    /// <summary>The gift waits for its turn among the windows, and for the next title if the player has gone on.</summary>
    private void GiveReward()
    {
        if (!IsPushServiceEnabled() || displayRewardType == REWARD_TYPE.NONE || Clock.Game - popUpDelay < rewardAfter) return;
        if (!ready || IsAnyPopupActive() || CalendarPopUp.popupBeingDisplayed) return;
        Scene.Log.Line("=== reward!");
        var roster = CharacterManager.Get();
        int gift = displayRewardType == REWARD_TYPE.SPECIAL_CHARACTER
            ? roster.UnlockSpecialCharacterAsGift()
            : CharacterManager.NOT_FOUND;
        if (gift == CharacterManager.NOT_FOUND) gift = roster.UnlockRegularCharacterAsGift();
        giftPopUp = RewardPopUp.Template.Copy(Object, default);
        giftPopUp.Get<RewardPopUp>()!.SetCharacter(gift, timedGift: false);
        Outside.Prefs.Save();
        displayRewardType = REWARD_TYPE.NONE;
    }
}
