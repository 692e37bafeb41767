namespace Plinder;

/// <summary>Hangs on the camera, the lower the higher that has climbed. Whole units only, so its pixels stay in line.</summary>
public sealed class Sinking : Component
{
    /// <summary>How much for each unit of the climb.</summary>
    public float share;
    private Vector2 onTheGround;

    protected override void Started() => onTheGround = Object.LocalPosition;

    protected override void LateStep()
    {
        float climbed = Object.Parent!.Position.Y - Level.LEVEL_OFFSET;
        Object.LocalPosition = onTheGround - new Vector2(0, MathF.Round(climbed * share));
    }
}
