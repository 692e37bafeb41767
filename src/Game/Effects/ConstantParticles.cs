namespace Plinder;

/// <summary>Lets particles go, one after another, for a time or for ever.</summary>
public sealed class ConstantParticles : Component
{
    public required Particles particles;
    public bool playOnStart;
    /// <summary>Seconds; 0 or less is endless.</summary>
    public float duration = -1;
    public (float From, float To) xRange, yRange, xVelRange, yVelRange;
    /// <summary>Frames before the first particle; between two, from <see cref="delayMin"/> to one less than this.</summary>
    public int delay, delayMin;
    private bool playing;
    private float timer;
    private int delayCounter;

    public bool Playing => playing;

    protected override void Enabled()
    {
        delayCounter = delay;
        if (!playOnStart) return;
        playing = true;
        timer = duration;
    }

    protected override void FrameStep()
    {
        if (!playing || timer <= 0 && duration > 0 || delayCounter > 0)
        {
            if (delayCounter > 0) delayCounter--;
            return;
        }
        particles.Add(Position + new Vector2(Chance.Range(xRange.From, xRange.To), Chance.Range(yRange.From, yRange.To)),
            new Vector2(Chance.Range(xVelRange.From, xVelRange.To), Chance.Range(yVelRange.From, yVelRange.To)),
            friction: 1, scale: 1, deltaScale: 1, lifeTime: 1, accy: 0);
        timer -= Clock.Step;
        delayCounter = Chance.Range(delayMin, delay);
    }

    public void Play(bool play)
    {
        particles.Stop();
        playing = play;
        timer = duration;
        delayCounter = delay;
    }

    public void Clear()
    {
        particles.Stop();
        playing = false;
    }

    public void HardClear()
    {
        particles.Clear();
        playing = false;
    }
}
