namespace Plinder;

/// <summary>The tap that frees the player from a sticky block or a yolk cannon.</summary>
public static class HolderTaps
{
    /// <summary>The strip above belongs to the HUD.</summary>
    private const float highestPlace = 0.775f;

    /// <summary>A new press in this frame that is meant for the game: not one in a pause, in a talk or on a button.</summary>
    public static bool IsFreeingTap(this Scene scene)
        => scene.Pointer is { Pressed: true, Swallowed: false, Place.Y: <= highestPlace }
            && scene.Clock.Runs && DialogManager.CanUpdateInput();
}
