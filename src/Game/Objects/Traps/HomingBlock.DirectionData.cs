using static Plinder.Directions;

namespace Plinder;

public sealed partial class HomingBlock
{
    /// <summary>One of the ways that a block may slide, and how far it would get.</summary>
    public struct DirectionData(Direction direction, Vector2 dirVector)
    {
        public const float RAYCAST_OFFSET = 0.25f, MINIMUM_MOVEMENT_DISTANCE = 2;
        private const float longestStride = 5;

        public readonly Direction direction = direction;
        public readonly Vector2 dirVector = dirVector;
        public bool isFree;
        /// <summary>Where the block's middle would stop.</summary>
        public Vector2 nextPos;

        public readonly bool IsFree() => isFree;
        public readonly Vector2 GetTargetPos() => nextPos;
        public void ResetAvailability() => (isFree, nextPos) = (false, default);

        /// <summary>
        /// Looks ahead from the middle and both ends of the leading face. Where a look meets nothing, the way is shut.
        /// </summary>
        public void RefreshAvailability(Vector2 blockPos, uint layerMask, float halfSize)
        {
            if (direction == Direction.NONE) return;
            var physics = Scene.Current.Physics;
            var face = blockPos + dirVector * (halfSize + RAYCAST_OFFSET);
            var aside = new Vector2(-dirVector.Y, dirVector.X) * (halfSize - 1);
            var hit = GetClosestTargetHit(
                physics.Ray(face + aside, dirVector, layers: layerMask),
                physics.Ray(face, dirVector, layers: layerMask),
                physics.Ray(face - aside, dirVector, layers: layerMask));
            isFree = hit.Distance > MINIMUM_MOVEMENT_DISTANCE;
            if (isFree) nextPos = GetClosestPointOnCenter(blockPos, hit.Point) - dirVector * halfSize;
        }

        /// <summary>
        /// Measures the way of a block that slides, for another may have come into it, or left it. Where both moved into each
        /// other in the same step, the way leads back out.
        /// </summary>
        public void RefreshTarget(SceneObject block, uint layerMask, float halfSize)
        {
            var face = block.Position + dirVector * (halfSize - longestStride);
            var width = new Vector2(dirVector.Y, dirVector.X) * 2 * (halfSize - 1);
            var hit = Scene.Current.Physics.BoxCast(
                face, Vector2.Abs(width), dirVector, float.PositiveInfinity, layerMask, except: block);
            if (!hit) return;
            var stop = hit.Distance > 0
                ? GetClosestPointOnCenter(block.Position, hit.Point) - dirVector * halfSize
                : block.Position;
            if (Vector2.Distance(stop, nextPos) > RAYCAST_OFFSET) nextPos = stop;
        }

        public static Hit GetClosestTargetHit(params ReadOnlySpan<Hit> hits)
        {
            var closest = hits[0];
            foreach (var hit in hits)
                if (hit.Distance < closest.Distance) closest = hit;
            return closest;
        }

        public readonly Vector2 GetClosestPointOnCenter(Vector2 blockPos, Vector2 point)
            => new(IsVertical(direction) ? blockPos.X : point.X, IsHorizontal(direction) ? blockPos.Y : point.Y);
    }
}
