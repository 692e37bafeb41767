namespace Plinder;

/// <summary>For a selfie, a photo of him takes his place.</summary>
public sealed partial class Player
{
    public readonly SpriteRenderer selfieRenderer = new() { Order = Ui.HUD - 1 };
    private bool seenBeforePose;

    /// <summary>Without a photo he is in the picture as he is.</summary>
    public void Pose(Look? selfie)
    {
        if (selfie is not { } photo) return;
        seenBeforePose = playerRenderer.Visible;
        ToggleSpriteRendererVisible(false);
        selfieRenderer.Show(photo);
        selfieRenderer.FlipX = Object.Mirrored;
        // Whole, also when he clings to a side wall, or falls out of the view.
        var view = Scene.Drawing.MainCamera!.View;
        var room = selfieRenderer.LocalBounds.Size / 2 + new Vector2(halfWidth, ShareScreen.hem);
        selfieRenderer.Position = Vector2.Clamp(
            Position, new Vector2(view.Left, view.Bottom) + room, new Vector2(view.Right, view.Top) - room);
    }

    /// <summary>Ends the pose. A player who was out of sight, in a pipe or a cannon, stays so.</summary>
    public void EndPose()
    {
        if (selfieRenderer.Name == null) return;
        selfieRenderer.Name = null;
        ToggleSpriteRendererVisible(seenBeforePose);
    }
}
