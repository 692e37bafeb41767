namespace Plinder;

/// <summary>
/// A toadstool on legs that jumps whenever the player does, and almost as high: he runs under it, or jumps twice.
/// </summary>
public static class Shroom
{
    public static readonly Template Template = new("shroom", o => o
        .WithStandingBody(width: 10, height: 19)
        .Add(new EnemyWalking
        {
            stompable = true,
            velocity = 26,
            halfWidth = 6,
            shouldJumpOffCliffs = false,
            cappedVelocity = 110,       // its cap is a parachute
        })
        .Add(new EnemyAnimWalking("shroom"))
        .Add(new Jump
        {
            jumpForce = new(0, 290),
            jumpingSprite = new("shroom.up"),
            fallingSprite = new("shroom.down"),
        }));
}
