namespace Plinder;

/// <summary>A burning skull that crosses its room on the slant and rebounds from every side. Nobody lands on flames.</summary>
public static class FireSkull
{
    public static readonly Template Template = new("fireskull", o => o
        .WithFlyingBody(width: 12, height: 13)
        .Add(new EnemyFlying
        {
            startingDir = Vector2.One,
            velocity = 32,
            shouldBounce = true,
            nudgeIfStuck = true,
            forcePetKillable = true,
        })
        .Add(new EnemyAnimWalking("fireskull"))
        .Add(new BoundToLevel()));
}
