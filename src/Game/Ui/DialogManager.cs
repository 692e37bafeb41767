namespace Plinder;

public sealed partial class DialogManager : Component
{
    public static DialogManager? Instance;

    public static bool IsActive => false;
    /// <summary>No talk has the player's button.</summary>
    public static bool CanUpdateInput() => true;
    public static SceneObject? GetSpeakerTransform() => null;

    public void StartDialog(DialogAsset dialog, DialogData.Callbacks? callbacks = null) { }

    /// <summary>Moves the box up, out of the way of what it speaks about.</summary>
    public void ChangeOffset(float offset) { }
    public void TurnWorldPositionModeOn(Vector2 place) { }
}
