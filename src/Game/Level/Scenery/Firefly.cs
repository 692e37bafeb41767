/*
 * Rolls its variations once in Started; from then on FrameStep advances two phases and sets the
 * place from them, around the starting point.
 */
namespace Plinder;

/// <summary>A light that dances on two sines. No two dance alike.</summary>
public sealed class Firefly : Component
{
    public float ampX, ampY, progressX, progressY, velX, velY, multX = 1, multY = 1;
    /// <summary>What half of them have less.</summary>
    public float randX, randY, randVelX, randVelY;
    private Vector2 initialLocalPos;

    protected override void Started()
    {
        initialLocalPos = Object.LocalPosition;
        if (Half) progressX -= randX;
        if (Half) progressY -= randY;
        if (Half) velX -= randVelX;
        if (Half) velY -= randVelY;
        if (Half) multX = -multX;
        if (Half) multY = -multY;
    }

    /// <summary>
    /// Rolls anew at each read, so the six choices in Started fall independently of one another.
    /// </summary>
    private static bool Half => Chance.Value < 0.5f;

    protected override void FrameStep()
    {
        progressX += velX * Clock.Delta;
        progressY += velY * Clock.Delta;
        // Set from the stored start rather than added to the last place, so the dance cannot drift
        // away.
        Object.LocalPosition = initialLocalPos
            + new Vector2(ampX * MathF.Sin(progressX * multX), ampY * MathF.Cos(progressY * multY));
    }
}
