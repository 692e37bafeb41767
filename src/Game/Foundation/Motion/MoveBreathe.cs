/*
 * Adds a sine offset along targetAxis to the local position recorded in Started, so that must have
 * run before PlayMove or StopMove. PauseMove keeps timer and place, and ResumeMove goes on from
 * there, whereas StopMove returns to the centre and PlayMove begins the wave anew.
 */
namespace Plinder;

/// <summary>Sways about its place by itself.</summary>
public sealed class MoveBreathe : Component
{
    public float amplitude, period = 1;
    public BreatheData.SinWaveMode sinWaveMode;
    public Vector2 targetAxis = Vector2.UnitY;
    public bool startOnBoot = true;
    private bool canMove;
    private float timer;
    private Vector2 initialPos;

    protected override void Started()
    {
        initialPos = Object.LocalPosition;
        if (startOnBoot) PlayMove();
    }

    protected override void FrameStep()
    {
        if (!canMove) return;
        timer += Clock.Delta;
        Object.LocalPosition = initialPos + targetAxis * amplitude * BreatheData.GetSinWave(timer / period, sinWaveMode);
    }

    public void PlayMove()
    {
        StopMove();
        canMove = true;
    }

    public void PauseMove() => canMove = false;
    public void ResumeMove() => canMove = true;

    public void StopMove()
    {
        canMove = false;
        Object.LocalPosition = initialPos;
        timer = 0;
    }
}
