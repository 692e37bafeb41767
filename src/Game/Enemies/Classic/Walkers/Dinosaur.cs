/*
 * Puts together a walker with a health of 2 and an Enrage part that holds the time, speed,
 * pictures and smoke of its rage. The speed goes from 26 to 70 for it. The smoke comes from two
 * vents, which Smoke builds while the template's chain runs.
 */
namespace Plinder;

/// <summary>
/// A small dinosaur that takes two stomps. After the first it rages, spikes up, and the second has to wait until it is calm.
/// </summary>
public static class Dinosaur
{
    private static readonly Template smoke = new("rage smoke", o => o
        .Add(new SpriteRenderer("fx.dust.small", EnemyParts.ShotOrder))
        .Add(new BasicAnim { sprites = Look.All("fx.dust.small") }));

    public static readonly Template Template = new("dinosaur", o => o
        .WithStandingBody(width: 14, height: 18)
        .Add(new EnemyWalking
        {
            stompable = true,
            health = 2,
            shouldEnrage = true,
            velocity = 26,
            halfWidth = 8,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimWalking("dinosaur") { puffOffset = new(0, 2) })
        .Add(new Enrage
        {
            enrageTime = 6,
            enrageSpeed = 70,
            enragedWalkFrames = Look.All("dinosaur.rage"),
            enragedParticles = [Smoke(o, x: 10), Smoke(o, x: -2)],
        }));

    /// <summary>
    /// Adds the vent to the dinosaur itself and returns only its emitter, for Enrage to hold. Each
    /// vent has a pool of its own with a capacity of 4.
    /// </summary>
    private static ConstantParticles Smoke(SceneObject dinosaur, float x)
    {
        var puffs = new Particles { particleList = [smoke], capacity = 4 };
        var vent = new ConstantParticles { particles = puffs, xRange = (-1, 1), yVelRange = (20, 40), delay = 14, delayMin = 8 };
        dinosaur.Add(new SceneObject("vent").At(x, 12).Add(puffs).Add(vent));
        return vent;
    }
}
