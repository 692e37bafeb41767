namespace Plinder;

/// <summary>A written dialog.</summary>
public sealed partial class DialogAsset
{
    public static readonly DialogAsset Notifications = new();
}
