namespace Plinder;

/// <summary>A pig on a bat's wings. It is slow, but comes after whoever it sees; a floor or a cloud hides him.</summary>
public static class Pigbat
{
    public static readonly Template Template = new("pigbat", o => o
        .WithFlyingBody(width: 12, height: 12)
        .Add(new EnemyFlying
        {
            stompable = true,
            startingDir = Vector2.UnitX,
            velocity = 28,
            shouldBounce = true,
            shouldPlayTurnAnimOnBounce = false,
            nudgeIfStuck = true,
        })
        .Add(new EnemyAnimWalking("pigbat"))
        .Add(new FlyingFollow())
        .Add(new BoundToLevel()));
}
