namespace Plinder;

/// <summary>The player's account at the games service.</summary>
public static partial class GameServices
{
    /// <summary>Signed out for good: nobody hears it.</summary>
    public static void ReportAchievement(Achievements.ACHIEVEMENT ach) { }

    /// <summary>Who signs in hears again of all that he has won.</summary>
    public static void GooglePlayServicesUserSignIn() => Achievements.RefreshPrefs();
    public static void ForceSignIn() => Achievements.RefreshPrefs();

    /// <summary>Who asks again has thought better of it.</summary>
    public static void ShowExitConfirm()
    {
        if (Scene.Current.Find<ExitPopUp>() is { } box) box.ButtonContinue();
        else ExitPopUp.Template.Copy(null, Scene.Current.Drawing.Cameras[0].Position);
    }
}
