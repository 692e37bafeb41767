namespace Plinder;

/// <summary>A piece of something that bursts: hidden until it is thrown.</summary>
public sealed class ExplosionPart : Component
{
    /// <summary>Counts from the way the piece points.</summary>
    public Vector2 explosionForce;
    public float deactivateTime = 5;
    private Body? rb2d;
    private SpriteRenderer? spriteRenderer;

    protected override void Created() => (rb2d, spriteRenderer) = (Get<Body>(), Get<SpriteRenderer>());

    public void Explode(bool deactivateLater)
    {
        if (spriteRenderer != null) spriteRenderer.Visible = true;
        rb2d?.Push(HalvernUtils.RotateVec2(explosionForce, Object.Angle));
        if (deactivateLater) Scene.Tweens.After(this, deactivateTime, Deactivate);
    }

    public void ResetExplode()
    {
        if (spriteRenderer != null) spriteRenderer.Visible = false;
        if (rb2d != null) (rb2d.Velocity, rb2d.Spin) = (default, 0);
    }

    public void Deactivate() => Object.Active = false;
}
