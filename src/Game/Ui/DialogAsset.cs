/*
 * Holds talks as shared static instances, each created with its default values.
 */
namespace Plinder;

/// <summary>A written dialog.</summary>
public sealed partial class DialogAsset
{
    public static readonly DialogAsset Notifications = new(), FirstCheckpoint = new(), FirstCheckpointWithFruit = new(), CupBar = new(), CheckpointReminder = new();
}
