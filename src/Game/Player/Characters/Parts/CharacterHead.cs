namespace Plinder;

/// <summary>
/// A head that is drawn apart from the player's body. It is hidden, masked, coloured and muddied with the body.
/// </summary>
public sealed class CharacterHead : Component
{
    /// <summary>That of the body; the younger of the two is in front.</summary>
    private const int order = 10;

    public readonly SpriteRenderer picture = new() { Order = order, Visible = false };
    /// <summary>What the animator has chosen; null is no head.</summary>
    public Look? sprite;
    private Player player = null!;

    public static SceneObject Make()
    {
        var head = new CharacterHead();
        return new SceneObject("head")
            .Add(head.picture)
            .Add(head)
            .Add(DuplicateSprite.MudOver(head.picture, isHead: true));
    }

    protected override void Enabled()
    {
        player = Object.GetInParents<Player>()!;
        player.playerEffects.extraRenderers.Add(picture);
    }

    protected override void Disabled() => player.playerEffects.extraRenderers.Remove(picture);

    protected override void LateStep()
    {
        if (sprite is { } look) picture.Show(look);
        picture.Visible = sprite != null && player.playerRenderer.Visible;
        picture.Masking = player.playerRenderer.Masking;
    }
}
