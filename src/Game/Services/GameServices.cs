namespace Plinder;

/// <summary>What the game asks of its platform; each service has a file of its own.</summary>
public static partial class GameServices
{
    /// <summary>Who asks again has thought better of it.</summary>
    public static void ShowExitConfirm()
    {
        if (Scene.Current.Find<ExitPopUp>() is { } box) box.ButtonContinue();
        else ExitPopUp.Template.Copy(null, Scene.Current.Drawing.Cameras[0].Position);
    }
}
