namespace Plinder;

/// <summary>What the game asks of its platform; each service has a file of its own.</summary>
public static partial class GameServices
{
    /// <summary>Asks whether to leave. The back key, pressed again, closes the question and goes on.</summary>
    public static void ShowExitConfirm()
    {
        if (Scene.Current.Find<ExitPopUp>() is { } box) box.ButtonContinue();
        else ExitPopUp.Template.Copy(null, Scene.Current.Drawing.Cameras[0].Position);
    }
}
