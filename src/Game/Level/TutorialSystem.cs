namespace Plinder;

/// <summary>What the player has been shown already.</summary>
public static partial class TutorialSystem
{
    public static bool GetCupBarShown() => true;
    public static void AddCheckpointNoSave() { }
}
