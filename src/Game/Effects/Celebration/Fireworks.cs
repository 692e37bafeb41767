/*
 * Keeps a clock for bursts and places each at random within the view. A subclass supplies the
 * templates and turns bursts on, either through startFireworks, which also sets ready after three
 * seconds, or by writing started itself. FrameStep checks the time and calls Burst.
 */
namespace Plinder;

/// <summary>Bursts in the sky, one every half second or so, left, right and above.</summary>
public abstract class Fireworks : Component
{
    private const float every = 0.6f, jitter = 0.3f, readyAfter = 3;

    public required Template[] fireworkTemplates;
    public bool started, ready;
    private float lastTime;

    protected static Template Firework(int order, float alpha) => new("firework", o => o
        .Add(new SpriteRenderer("fx.firework", order) { Alpha = alpha })
        .Add(new AnimatedElement("fx.firework") { looping = false, destroyAtEnd = true }));

    protected override void Started() => lastTime = Clock.Game;

    public void startFireworks()
    {
        // A second call must not start another timer for ready.
        if (started) return;
        started = true;
        lastTime = Clock.Game;
        After(readyAfter, endFireworks);
    }

    public void endFireworks() => ready = true;
    public void flash() => BackgroundFlash.instance?.flashBackground();

    protected override void FrameStep()
    {
        if (started && Clock.Game - lastTime > every) Burst();
    }

    private void Burst()
    {
        // The jitter shifts the starting point, so the next burst comes between 0.3 and 0.9
        // seconds from now.
        lastTime = Clock.Game + Chance.Range(-jitter, jitter);
        if (GameCamera.instance is not { } camera) return;
        float reach = Scene.Drawing.HalfHeight - 30;
        var place = new Vector2(Chance.Range(30, 194), Chance.Range(camera.Position.Y - reach / 2, camera.Position.Y + reach));
        var burst = fireworkTemplates[Chance.Range(0, fireworkTemplates.Length)].Copy(null, place).Get<SpriteRenderer>()!;
        // Only the colour changes; the alpha from the template is kept, or faint bursts would turn
        // solid.
        burst.Tint = ConfettiParticle.colors[Chance.Range(0, ConfettiParticle.colors.Length)].WithAlpha(burst.Alpha);
    }
}
