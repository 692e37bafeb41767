namespace Plinder;

/// <summary>
/// The puff of a standalone enemy. It draws the puff only; the species asks <see cref="isVisible"/> and hides its own body.
/// A template gets one by <see cref="EnemyParts.AppearsInPuff"/>.
/// </summary>
public sealed class AppearDisappear : EnemyPuff
{
    /// <summary>Shows the puff.</summary>
    public required SpriteRenderer targetSpriteRenderer;
    /// <summary>Called when it starts with its entrance.</summary>
    public Action? onStartAppearing;

    public EFFECT_STATE state => phase;

    protected override SpriteRenderer PuffPicture => targetSpriteRenderer;

    protected override bool IsDead => Get<NewEnemyBase>() is { dead: true };

    public bool isVisible() => IsVisible;

    public override void clearRenderer()
    {
        if (spriteRenderer != null) spriteRenderer.Name = null;
    }

    protected override void Started()
    {
        base.Started();
        if (shouldPlayAppear && !IsLeaving) onStartAppearing?.Invoke();
    }
}
