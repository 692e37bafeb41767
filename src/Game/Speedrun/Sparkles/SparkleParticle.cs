namespace Plinder;

/// <summary>A star that twinkles once each time it is lit, and meanwhile chases its generator, if it has one.</summary>
public sealed class SparkleParticle : Component
{
    public float lifeTime = 0.4f, smoothTime = 0.12f;

    private SceneObject? parentTransform;
    private Vector2 localOffset, currentVelocity;
    private float timer;
    private bool isPlaying;

    /// <summary>In front of the prince and his box.</summary>
    public static SceneObject Dress(SceneObject item, string sprite)
        => item.Add(new SpriteRenderer(sprite, Ui.DIALOG + 10)).Add(new SparkleParticle());

    public void Init(SceneObject parent)
    {
        parentTransform = parent;
        localOffset = Object.LocalPosition;
        Stop();
    }

    public void Play() => Light(true);
    public void Stop() => Light(false);

    private void Light(bool lit) => (isPlaying, timer, Object.Active) = (lit, 0, lit);

    protected override void FrameStep()
    {
        if (parentTransform != null)
            Position = Ease.Follow(
                Position, parentTransform.Position + localOffset, ref currentVelocity, smoothTime, Clock.Delta);
        if (!isPlaying) return;
        timer += Clock.Delta;
        var picture = Get<SpriteRenderer>()!;
        picture.Frame = (int)(timer / lifeTime * picture.Sprite!.Frames.Length);
        if (timer > lifeTime) Stop();
    }
}
