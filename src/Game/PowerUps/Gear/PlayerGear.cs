namespace Plinder;

/// <summary>Something that is shown on or round the player, and out of sight with him in a pipe, a cable or a cannon.</summary>
/// <param name="offset">From his middle.</param>
/// <param name="mirrors">It looks the way he does.</param>
public abstract class PlayerGear(Vector2 offset, bool mirrors) : Component
{
    /// <summary>Drawing orders on both sides of his.</summary>
    public const int Behind = 9, InFront = 11;

    protected Player player = null!;

    protected override void Created() => player = Player.instance!;

    protected override void LateStep()
    {
        Position = player.Object.ShownPosition + offset;
        bool hidden = !player.playerRenderer.Visible || player.pipeStuck;
        Object.LocalScale = hidden ? Vector2.Zero : new Vector2(mirrors && player.Object.LocalScale.X < 0 ? -1 : 1, 1);
    }
}
