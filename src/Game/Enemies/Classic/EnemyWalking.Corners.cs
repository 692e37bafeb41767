namespace Plinder;

/// <summary>
/// Carries a crawler round the outer corner of a block while it rotates. Left to its velocity it would still hang on the old
/// face, slide back along it, and fly off.
/// </summary>
public partial class EnemyWalking
{
    /// <summary>As long as a quarter turn takes.</summary>
    private const int CornerSteps = 9;
    private const float CornerMargin = 1;

    /// <summary>How far its origin was from the surface when it last felt one.</summary>
    private float standingHeight;
    private Vector2 cornerFrom, cornerBend, cornerTo;
    private int cornerStepsLeft;

    /// <summary>Looks for the face beyond the end of its surface, and sets out for it. False when there is none.</summary>
    private bool BeginCorner()
    {
        Vector2 ahead = Turned(new(Facing, 0)), down = Turned(-Vector2.UnitY);
        float reach = halfWidth + FootReach;
        var beyond = Position + ahead * reach + down * (standingHeight + CornerMargin);
        var face = Scene.Physics.Ray(beyond, -ahead, 2 * reach, Walkable);
        if (face.Distance == 0) return false;

        cornerFrom = Position;
        cornerTo = face.Point + ahead * standingHeight + down * halfWidth;
        cornerBend = cornerFrom + ahead * Vector2.Dot(cornerTo - cornerFrom, ahead);
        cornerStepsLeft = CornerSteps;
        return true;
    }

    private void StepCorner()
    {
        float way = 1 - (float)--cornerStepsLeft / CornerSteps;
        Position = Vector2.Lerp(Vector2.Lerp(cornerFrom, cornerBend, way), Vector2.Lerp(cornerBend, cornerTo, way), way);
        RigidBody.Velocity = default;
        lastActivityCnt = StepsUntilSettled;      // it arrives standing, and the new face may be a single cell long
    }
}
