namespace Plinder;

public sealed partial class Level
{
    private SceneObject? continuePopup;

    /// <summary>Stops the climb and asks whether to go on. Today's game never ends a level this way.</summary>
    public void End()
    {
        continuePopup ??= ContinuePopUp.Template.Copy(Scene.Drawing.MainCamera!.Object, default);
        continuePopup.Active = true;
        Scene.Log.Line("end level");
    }
}
