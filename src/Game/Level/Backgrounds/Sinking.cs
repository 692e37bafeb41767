namespace Plinder;

/// <summary>Hangs on the camera, the lower the higher that has climbed. Whole units only, so its pixels stay in line.</summary>
public sealed class Sinking : Component
{
    /// <summary>How much on the whole way up.</summary>
    public float by;
    private Vector2 onTheGround;

    protected override void Started() => onTheGround = Object.LocalPosition;

    protected override void LateStep()
    {
        float climbed = Object.Parent!.Position.Y - Level.LEVEL_OFFSET;
        Object.LocalPosition = onTheGround - new Vector2(0, MathF.Round(climbed / Backgrounds.TOWER_HEIGHT * by));
    }
}
