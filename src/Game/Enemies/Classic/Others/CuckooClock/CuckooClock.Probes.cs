/*
 * Tells the clock's walking code whether a wall stands before it and whether the floor goes on
 * under its leading edge. Two short rays, cast on the side it is heading for, fill four flags, and
 * the overrides hand these to the base class. The floor is probed in each frame, the wall only
 * while the clock is in WALK.
 */
namespace Plinder;

/// <summary>The short rays by which the clock finds the ends of its floor, in place of those of other walkers.</summary>
public sealed partial class CuckooClock
{
    public const float CHECK_WALL_DISTANCE = 1, CHECK_GROUNDED_DISTANCE = 1;

    // From its origin; the points on the left are the mirror images of those on the right.
    private static readonly Vector2 initialFloorPoint = new(0, 0.5f - ClassicBodies.Feet);
    private static readonly Vector2 rightCheckWallPoint = new(Width / 2 + 1, 0);
    /// <summary>
    /// Starts at x = 16 / 2 - 2 = 6, inside the body's edge, and half a unit above the floor; the
    /// ray of length 1 thus ends half a unit below it.
    /// </summary>
    private static readonly Vector2 rightCheckGroundedPoint = initialFloorPoint with { X = Width / 2 - 2 };

    public uint floorLayerMask = Layers.Ground;
    public uint groundLayerMask = Layers.Ground;
    public uint wallLayerMask = Layers.Mask(Layers.scenery);
    private bool rightCheckWallActive, leftCheckWallActive;
    private bool rightCheckGroundedActive, leftCheckGroundedActive;

    public override bool IgnoreGrounded() => true;
    public override bool IsNewRightSideColliding() => rightCheckWallActive;
    public override bool IsNewLeftSideColliding() => leftCheckWallActive;
    public override bool IsNewRightGrounded() => rightCheckGroundedActive;
    public override bool IsNewLeftGrounded() => leftCheckGroundedActive;
    /// <summary>
    /// Lets a hit pass only while the clock walks towards its door: Facing 1 and Side 1 give 1, but
    /// walking backwards gives -1 and the hit is dropped.
    /// </summary>
    public override bool GetNoUpdateScaleRightCollide(bool rightCollide) => rightCollide && GetWalkDirection() > 0;
    public override bool GetNoUpdateScaleLeftCollide(bool leftCollide) => leftCollide && GetWalkDirection() < 0;

    private Vector2 Leading(Vector2 point) => Position + point with { X = point.X * Facing };

    private void CheckNewWall()
    {
        bool wall = Scene.Physics.Ray(Leading(rightCheckWallPoint), new(Facing, 0), CHECK_WALL_DISTANCE, wallLayerMask);
        // One ray serves both flags: the side it is not heading for is set to false, which clears
        // an old hit after a turn.
        rightCheckWallActive = wall && goingRight;
        leftCheckWallActive = wall && !goingRight;
    }

    private void CheckNewGrounded()
    {
        bool ground = Scene.Physics.Ray(
            Leading(rightCheckGroundedPoint), -Vector2.UnitY, CHECK_GROUNDED_DISTANCE, groundLayerMask);
        rightCheckGroundedActive = ground && goingRight;
        leftCheckGroundedActive = ground && !goingRight;
    }
}
