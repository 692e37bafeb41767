/*
 * Turns two points into a run of evenly spaced cells that TilePath chains into a whole path.
 * Everything is worked out once in the constructor, and the getters only shift the stored points
 * by an owner's local position or turn the direction round.
 */
namespace Plinder;

/// <summary>A straight stretch of a <see cref="TilePath"/>, cut into cells. One that runs askew has no direction.</summary>
public sealed class PathSegment
{
    public enum NeighbourType { PREVIOUS, NEXT, NONE }

    public readonly Vector2 startPos, endPos;
    public readonly List<Vector2> pathPoints = [];
    public readonly Directions.Direction pathDirection;
    public readonly float pathDistance;

    public PathSegment(Vector2 start, Vector2 end)
    {
        (startPos, endPos) = (start, end);
        pathDistance = Vector2.Distance(start, end);
        pathDirection = Directions.GetDirection((end - start) / pathDistance);
        var step = Directions.GetVectorValue(pathDirection) * CableTile.TILE_SIZE;
        // Both ends count, and a remainder shorter than a cell is cut off: a length of 3.5 cells
        // gives four points, at 0, 1, 2 and 3 steps from the start.
        for (int i = 0; i <= (int)(pathDistance / CableTile.TILE_SIZE); i++) pathPoints.Add(start + step * i);
    }

    public Vector2 GetStartPosWithLocal(SceneObject owner) => startPos - owner.LocalPosition;
    public Vector2 GetEndPosWithLocal(SceneObject owner) => endPos - owner.LocalPosition;
    public Vector2 GetPathPointWithLocal(SceneObject owner, int pointIndex) => pathPoints[pointIndex] - owner.LocalPosition;
    public Directions.Direction GetDirection() => pathDirection;

    public Directions.Direction GetDirectionWithElectricity(CableLine.ElectricityDirection electricity)
        => electricity == CableLine.ElectricityDirection.NORMAL ? pathDirection : Directions.GetOpposite(pathDirection);
}
