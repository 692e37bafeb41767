/*
 * Steers the tongs while they have no prey; PhysicsStep then calls FollowPlayer once a step.
 * Sideways and upward movement are worked out apart, but share _vels, which Chase damps and Bite
 * clears. _matchingPlayerY tells Display whether they may walk, and _cooldown holds back the next
 * search.
 */
namespace Plinder;

/// <summary>How the tongs keep a little behind the player, at his height.</summary>
public sealed partial class PowerUpPet
{
    private const float above = 4, behind = 16, nearHeight = 16, snapsAt = 3, restAfterSnap = 0.5f;
    private const float accel = 400, maxVelX = 100, maxVelY = 200, bobStep = 0.2f, restingDrag = 0.8f;
    private const float heelHeight = 2, cloudHeight = 40, cloudSway = 16;

    private Vector2 _vels;
    private float side, _bobY, sway;
    private int _bobDir = 1, swayWay = 1;
    private bool _matchingPlayerY;

    private void FollowPlayer() => Position = new Vector2(FollowSideways(Position.X), FollowHeight(Position.Y));

    private float FollowHeight(float y)
    {
        float away = _player.Position.Y + above - y;
        // Up to 16 units of difference are left alone while matched, which gives the bobbing its
        // room.
        if (MathF.Abs(away) > nearHeight) _matchingPlayerY = false;
        if (_matchingPlayerY)
        {
            if (_bobY * _bobDir > 1) _bobDir = -_bobDir;
            // _bobY is added to the height anew in each step, so the rise is its running sum: 0.2,
            // 0.6, 1.2, 2.0 in the first four.
            _bobY += _bobDir * bobStep;
            return y + _vels.Y + _bobY;
        }
        if (MathF.Abs(away) < snapsAt)
        {
            _matchingPlayerY = true;
            _vels.Y = _bobY = 0;
            _bobDir = 1;
            // PhysicsStep looks for no prey until this half second has run out.
            _cooldown = restAfterSnap;
            return y + away;
        }
        // Near him the gap itself is added to the speed: 10 units away adds 10 units a second in
        // each step.
        if (MathF.Abs(away) < nearHeight) _vels.Y += away;
        else _vels.Y = Math.Clamp(_vels.Y + MathF.Sign(away) * accel * Clock.Step, -maxVelY, maxVelY);
        return y + _vels.Y * Clock.Step;
    }

    private float FollowSideways(float x)
    {
        // Standing still keeps the last side; before his first move it is 0, his own place.
        if (MathF.Abs(_player.currentHorizontalVelocity) > 1) side = -behind * MathF.Sign(_player.currentHorizontalVelocity);
        int way = MathF.Sign(_player.Position.X + side - x);
        float push = way * accel * Clock.Step;
        _vels.X = way == 0 ? _vels.X * restingDrag : _vels.X + push;
        if (_vels.X * way < 0) _vels.X += push;     // it brakes twice as hard
        _vels.X = Math.Clamp(_vels.X, -maxVelX, maxVelX);
        return x + _vels.X * Clock.Step;
    }

    // ---- two other places to head for, which no power-up asks of it so far

    /// <summary>Right at his heels.</summary>
    public Vector2 altPetFollowMovement()
        => _targetPos = _player.Position + new Vector2(_player.currentHorizontalVelocity > 0 ? -behind : behind, heelHeight);

    /// <summary>Over his head, a unit higher or lower with each call.</summary>
    public Vector2 cloudFollowMovement()
    {
        // Turns at 16 either way, so the height over him runs between 24 and 56.
        if (sway * swayWay >= cloudSway) swayWay = -swayWay;
        sway += swayWay;
        return _targetPos = _player.Position + new Vector2(0, cloudHeight + sway);
    }
}
