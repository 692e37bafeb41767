namespace Plinder;

/// <summary>Pick, with the new helmet: its spike kills what it touches.</summary>
public sealed partial class Player
{
    public SceneObject? newHelmetGO;

    public void ActivateNewHelmet()
    {
        Scene.Log.Line("Activate Special New Helmet");
        newHelmetGO = PutOn(NewHelmetSpike.Template, SpecialCharactersController.SpecialCharacter.MAUL);
    }

    public void DeactivateNewHelmet() => TakeOff(ref newHelmetGO);
}
