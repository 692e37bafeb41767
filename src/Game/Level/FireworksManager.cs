/*
 * Runs the celebration from a call of startFireworks until a press leads away. That call lets
 * FrameStep launch bursts at uneven intervals and sets a timer, after which a press may hand over
 * to IngameCog. The shared instance is set on start and cleared on destruction.
 */
namespace Plinder;

/// <summary>Bursts over the finish, and the press that leads on to the calendar.</summary>
public sealed class FireworksManager : Component
{
    private const float every = 0.6f, jitter = 0.3f, readyAfter = 3, touchable = 0.6f;
    public static FireworksManager? instance;

    public Template[] fireworkTemplates =
    [
        new("firework", o => o.Add(new SpriteRenderer("fx.firework", order: -5))
            .Add(new AnimatedElement("fx.firework") { looping = false, destroyAtEnd = true })),
    ];
    public bool started, ready;
    private float lastTime;

    protected override void Started() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }

    public void startFireworks()
    {
        if (started) return;
        started = true;
        lastTime = Clock.Game;
        After(readyAfter, endFireworks);
    }

    /// <summary>
    /// Only lets presses through: the bursts go on, since started stays true.
    /// </summary>
    public void endFireworks() => ready = true;
    public void flash() => BackgroundFlash.instance?.flashBackground();

    protected override void FrameStep()
    {
        if (started && Clock.Game - lastTime > every) Burst();
        if (!ready || !Scene.Pointer.Pressed || Globals.IsPointerOverUIElement() || Scene.Pointer.Place.Y >= touchable || !Globals.canPressCOG || !Globals.IsLeaderboardSubmitComplete()) return;
        Scene.Log.Line("Go Back To Calendar!");
        // Cleared before the cog is pressed, so that later presses do nothing unless endFireworks
        // runs again.
        ready = false;
        IngameCog.instance?.PressCog();
    }

    private void Burst()
    {
        // Shifting the last time by up to 0.3 either way makes the next gap 0.3 to 0.9. Set before
        // the camera check, it also spaces out the tries while there is no camera.
        lastTime = Clock.Game + Chance.Range(-jitter, jitter);
        if (GameCamera.instance is not { } camera) return;
        float reach = Scene.Drawing.HalfHeight - 30;
        var place = new Vector2(Chance.Range(30, 194), Chance.Range(camera.Position.Y - reach / 2, camera.Position.Y + reach));
        var burst = fireworkTemplates[Chance.Range(0, fireworkTemplates.Length)].Copy(null, place);
        burst.Get<SpriteRenderer>()!.Tint = ConfettiParticle.colors[Chance.Range(0, ConfettiParticle.colors.Length)];
    }
}
