namespace Plinder.Chunks;

/// <summary>
/// The little fellow as the proof plays him: a box of 16 x 16 around his middle. What he does in one fiftieth of a second
/// stands in <see cref="World.Step"/> and must stay what the game's own player does.
/// </summary>
struct Runner
{
    public const double Speed = 115, JumpSpeed = 370, FallCap = 400, Gravity = 981, StepTime = 0.02;

    public double X, Y, VX, VY;
    public sbyte Run, Face;                                 // where he wants to run, where he looks: -1 or +1
    public byte Jumps, Touch, Side;                         // jumps left; steps of contact since the last refill; grounded steps at a wall
    public bool WasGround, Jumped, Ground, AtLeft, AtRight;
    public byte Thrown;                                     // steps until a spring may throw him again
    public bool Bounced;                                    // off rubber, since his last tap
    public bool BlueTurn, Inside;                           // which blocks are solid, and whether those still wait for him to leave

    public static Runner At(double x, double y, int way) => new()
    {
        X = x,
        Y = y,
        VX = Speed * way,
        Run = (sbyte)way,
        Face = (sbyte)way,
        Jumps = 2,
        WasGround = true,
    };
}
