/*
 * Moves him by the flight's own arithmetic while he wears the suit. StartFlight frees him from
 * whatever carries him and takes him out of the solver; from then on PhysicsStep calls StepFlight
 * in place of his usual movement. The flight's position and speed are kept in _curPos and
 * _powerVel, and CarryTo puts him there. EndIronsuitPowerup gives him back to the solver with part
 * of his speed.
 */
namespace Plinder;

/// <summary>In the rocket suit he flies up the middle of the shaft, through everything, until a checkpoint ends it.</summary>
public sealed partial class Player
{
    private const float suitAbove = 16, suitCountdown = 1.5f;
    private const float suitThrust = 1.5f, suitThrustBesideShaft = 0.5f, suitTopSpeed = 300, suitSpeedKept = 0.75f;
    private const float laneLeft = 105, laneRight = 115, shaftRight = 220;
    private const float steerRight = 3, steerLeft = 2, steerInLane = 0.95f, suitSideSpeed = 128;
    private const float suitPullRadius = 300, suitCollectRadius = 24;

    /// <summary>Where the flight began.</summary>
    public Vector2 ironSuitStart;
    private Vector2 _powerVel, _curPos;
    private float _powerCoolDown;
    private PowerUpRocketSuit? _rocketSuit;

    private void StartFlight()
    {
        LeaveRides();
        releaseFromTreadmill();
        DisableFlowerNoGravity();
        ResetFlipperParams();
        forceJump = false;
        jumpedOutOfBubble = 0;

        _powerVel.Y = 0;
        _powerCoolDown = suitCountdown;
        ironSuitStart = _curPos = Position;
        _rocketSuit = PowerUpRocketSuit.Template.Copy(Object, new Vector2(0, suitAbove)).Get<PowerUpRocketSuit>();
        LeaveSolver();
        periodicFootDust.Play(false);
        if (!respawning) ShowFirst(jump);
    }

    private void StepFlight()
    {
        UpdateDeath();      // he may have set off while he was still coming back
        // Until the countdown is over he is held where he started, and no fruit is drawn or taken.
        if (_powerCoolDown > 0)
        {
            _powerCoolDown -= Clock.Frame;
            CarryTo(_curPos);
            return;
        }
        ironSuitMovement();
        magnatiseFruit(suitPullRadius);
        warpDetectFruit(suitCollectRadius);
    }

    private void ironSuitMovement()
    {
        // Added per step: from rest, 200 steps of 1.5 make 300. The test comes before the
        // addition, so a mixture of both thrusts can end a little above, as 299.5 + 1.5 = 301.
        if (_powerVel.Y < suitTopSpeed) _powerVel.Y += _curPos.X > shaftRight ? suitThrustBesideShaft : suitThrust;
        // Steers towards the lane between 105 and 115. Inside it the sideways speed only fades, as
        // from 60 to 57 in one step.
        if (_curPos.X < laneLeft) _powerVel.X += steerRight;
        else if (_curPos.X > laneRight) _powerVel.X -= steerLeft;
        else _powerVel.X *= steerInLane;
        _powerVel.X = Math.Clamp(_powerVel.X, -suitSideSpeed, suitSideSpeed);
        _curPos += _powerVel * Clock.Frame;
        CarryTo(_curPos);
    }

    public void EndIronsuitPowerup()
    {
        // Leaves at once when no suit is worn, so EndAllPowerups may call this without asking.
        if (!currentActivePowerups.Remove(Power.ironsuit)) return;
        rb.Type = BodyType.Dynamic;
        // When dying he gets neither the solver nor a speed from here. Otherwise he keeps three
        // quarters of his climb: 300 becomes 225.
        if (!dying)
        {
            JoinSolver();
            currentHorizontalVelocity = 0;
            rb.Velocity = new Vector2(0, suitSpeedKept * _powerVel.Y);
        }
        if (!_rocketSuit.Exists()) return;
        // Let go first, so that the suit disperses on its own and no longer moves with him.
        _rocketSuit.Object.SetParent(null);
        _rocketSuit.disperse();
    }
}
