namespace Plinder;

/// <summary>Rolls down beside the column once the player is back from the room, then waves.</summary>
public sealed class Flag : Component
{
    private const float pause = 1, above = 5;

    public Look[] flagOpenSprites = Look.All("flag.unroll")[..4], flagWaveSprites = Look.All("flag.unroll")[3..];
    public float flagOpenFPS = 12, flagWaveFPS = 3;
    private readonly FrameAnimation flagOpen = new(), flagWave = new();
    private SpriteRenderer sr = null!;
    private bool opening, waving;
    private float openedTime;

    /// <summary>
    /// The flag hangs high, but its place is on the floor: it rolls down once the player stands there, and he sees it.
    /// </summary>
    public static SceneObject Make(float x, float floor, float high, int order = 5) => new SceneObject("flag").At(x, floor)
        .Add(new SceneObject("picture").At(0, high).Add(new SpriteRenderer("flag.unroll", order)))
        .Add(new Flag());

    protected override void Created() => sr = Object.GetInChildren<SpriteRenderer>()!;

    protected override void Started()
    {
        flagOpen.Init(flagOpenSprites, flagOpenFPS, loop: false);
        flagWave.Init(flagWaveSprites, flagWaveFPS, loop: true);
    }

    public void showFlag()
    {
        if (opening || waving) return;
        opening = true;
        openedTime = Clock.Game;
    }

    protected override void PhysicsStep()
    {
        if (opening) Unfurl();
        else if (waving) flagWave.UpdateAnimation(sr);
    }

    private void Unfurl()
    {
        // Nobody would see it from inside the room, nor from below.
        if (GameCamera.instance is { isOnOtherScreen: true }
            || Player.instance is { } player && Position.Y > player.Position.Y + above)
            openedTime = Clock.Game;
        if (Clock.Game - openedTime < pause)
        {
            flagOpen.Reset();
            flagOpen.UpdateAnimation(sr, 0);
            return;
        }
        flagOpen.UpdateAnimation(sr);
        if (!flagOpen.IsFinished()) return;
        opening = false;
        waving = true;
        flagWave.Reset();
    }
}
