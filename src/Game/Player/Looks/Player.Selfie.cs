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
        // Whole, also when he clings to a side wall.
        var view = Scene.Drawing.MainCamera!.View;
        float room = selfieRenderer.LocalBounds.Width / 2 + halfWidth;
        selfieRenderer.Position = Position with { X = Math.Clamp(Position.X, view.Left + room, view.Right - room) };
    }

    /// <summary>Ends the pose. A player who was out of sight, in a pipe or a cannon, stays so.</summary>
    public void EndPose()
    {
        if (selfieRenderer.Name == null) return;
        selfieRenderer.Name = null;
        ToggleSpriteRendererVisible(seenBeforePose);
    }
}
