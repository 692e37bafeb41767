namespace Plinder;

/// <summary>
/// A plodder that draws breath and blows a hot pepper at whoever is ahead of it on its floor. One block is cover.
/// </summary>
public static class Trunky
{
    /// <summary>Shots leave 10 above the origin. With the origin this low they fly at the height of the player's head.</summary>
    private const float Feet = 1.75f;

    public static readonly Template Template = new("trunky", o => o
        .WithStandingBody(width: 15, height: 16, Feet)
        .Add(new EnemyWalking
        {
            stompable = true,
            velocity = 24,
            halfWidth = 8,
            shouldJumpOffCliffs = false,
            shooting = true,
            objectToShoot = Missile.Template,
        })
        .Add(new EnemyAnimShooting("trunky")
        {
            SHOOT_FRAME = 6,
            puffOffset = new(0, 7),
            stompEffectOffset = new(0, 6),
        }));
}
