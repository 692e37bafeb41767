namespace Plinder;

public static partial class DialogManager
{
    public static bool IsActive => false;
    /// <summary>No talk has the player's button.</summary>
    public static bool CanUpdateInput() => true;
    public static SceneObject? GetSpeakerTransform() => null;
}
