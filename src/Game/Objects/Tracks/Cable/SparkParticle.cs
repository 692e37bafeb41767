/*
 * Shows a crackle for a set time, then puts it away. Init must be called for each showing: it
 * switches the object on, refills the time and picks a quarter turn, and FrameStep counts down to
 * EndAnimation.
 */
namespace Plinder;

/// <summary>A short crackle: where the player enters a cable, and behind him while he rides it.</summary>
public sealed class SparkParticle : Component
{
    private static readonly float[] POSSIBLE_ROTATIONS = [0, 90, 180, 270];

    public float endAnimationTime = 0.25f;
    private ObjectPool? objectPool;
    private float timeLeft;

    public static readonly Template Template = new("cable_spark", o => o
        .Add(new SpriteRenderer("cable.crackle", Spawning.EffectOrder))
        .Add(new Animator { InRealTime = true }.Clip("crackle", "cable.crackle"))
        .Add(new SparkParticle()));

    public void Init(ObjectPool? pool = null)
    {
        // The first pool given is kept for good; later calls may leave it out.
        objectPool ??= pool;
        Object.Active = true;
        timeLeft = endAnimationTime;
        RandomizeRotation();
    }

    public void RandomizeRotation() => Object.LocalAngle = POSSIBLE_ROTATIONS[Chance.Range(0, POSSIBLE_ROTATIONS.Length)];

    protected override void FrameStep()
    {
        timeLeft -= Clock.Frame;
        if (timeLeft <= 0) EndAnimation();
    }

    public void EndAnimation()
    {
        // A pooled spark goes back to its pool, one without a pool only goes dark and waits for
        // the next Init.
        if (objectPool != null) objectPool.AddObject(Object);
        else Object.Active = false;
    }
}
