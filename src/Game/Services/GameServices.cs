namespace Plinder;

/// <summary>The player's account at the games service.</summary>
public static partial class GameServices
{
    /// <summary>Writes the cloud text to the slot <see cref="PlayerPrefsUtil.usingSlot"/>.</summary>
    public static void saveData(string s) { }

    /// <summary>Asks for both slots; the answers go to <see cref="PlayerPrefsUtil.ProcessLoaded1"/> and 2.</summary>
    public static void loadData() { }

    /// <summary>No advert is ever shown on a desktop.</summary>
    public static bool isIntermissionScreenOpen => false;
    public static void LoadRewardedAd() { }

    /// <summary>Signed out for good: nobody hears it.</summary>
    public static void ReportAchievement(Achievements.ACHIEVEMENT ach) { }

    public static void LoadRemoteValue() { }

    public static void InitializeAds() { }

    /// <summary>Who signs in hears again of all that he has won.</summary>
    public static void GooglePlayServicesUserSignIn() => Achievements.RefreshPrefs();
    public static void ForceSignIn() => Achievements.RefreshPrefs();

    /// <summary>One box at a time.</summary>
    public static void ShowExitConfirm()
    {
        if (Scene.Current.Find<ExitPopUp>() == null) ExitPopUp.Template.Copy(null, Scene.Current.Drawing.Cameras[0].Position);
    }
}
