namespace Plinder;

/// <summary>
/// A sprinter. Whoever lands behind him makes him skid to a turn and give chase, at two thirds of the player's pace.
/// </summary>
public static class Runner
{
    private static readonly Template dust = Spawning.Particle("skid dust", "fx.dust", EnemyParts.BodyOrder - 1);

    public static readonly Template Template = new("runner", o => o
        .WithStandingBody(width: 11, height: 19)
        .Add(new EnemyWalking
        {
            stompable = true,
            velocity = 76,
            halfWidth = 9,
            shouldJumpOffCliffs = false,
            shouldFollow = true,
            shouldPlayTurnAnim = true,
            staticWhileTurning = true,
            backDistance = 64,
        })
        .Add(new EnemyAnimWalking("runner") { puffOffset = new(0, 3) })
        .Add(Heel()));

    private static SceneObject Heel()
    {
        var pool = new Particles { particleList = [dust], capacity = 4 };
        return new SceneObject("heel")
            .At(7, -5)
            .Add(pool)
            .Add(new ConstantParticles
            {
                particles = pool,
                xRange = (-2, 2),
                yVelRange = (10, 30),
                delayMin = 3,
                delay = 4,
            })
            .Add(new SkidParticles());
    }
}
