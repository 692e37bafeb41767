namespace Plinder;

/// <summary>The baby of the castle folk. It scurries, and when the player jumps it starts into the air and turns tail.</summary>
public static class Tiny
{
    /// <summary>Lifts it more than a cell: out of reach of its rays for the floor, so that it turns as at a ledge.</summary>
    private const float Start = 200;

    public static readonly Template Template = new("tiny", o => o
        .WithStandingBody(width: 8, height: 9)
        .Add(new EnemyWalking
        {
            stompable = true,
            velocity = 38,
            halfWidth = 4,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimWalking("tiny") { puffOffset = new(0, -3) })
        .Add(new Jump
        {
            jumpForce = new(0, Start),
            jumpingSprite = new("tiny.up"),
            fallingSprite = new("tiny.down"),
        }));
}
