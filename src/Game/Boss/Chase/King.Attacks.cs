/*
 * Carries out one chase attack at a time. ExecuteAttack enters the ATTACK state, notes the attack
 * in currentActiveAttack and calls its start method, which puts the King outside the view and lets
 * the rig play a sequence of moves. When that has run through, the weapon is stowed and EndAttack
 * brings back WAIT. When StopKing cuts an attack short, ResetAttack does the same stowing but
 * leaves the state to its caller.
 */
namespace Plinder;

/// <summary>
/// The King's attacks in the chase. Each begins at a place of the view; while he hangs on the camera, nobody outruns him.
/// </summary>
public sealed partial class King
{
    private const float LANE_SIDE_SCREEN_CAMERA_WIDTH = 54, SIDE_SCREEN_CAMERA_WIDTH = 52;
    private const float OUTSIDE_SCREEN_CAMERA_WIDTH = 200, MINES_ENTER_SCREEN_WIDTH = 150, MineDrop = 20, mineMoveTime = 0.2f;
    private const float TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT = 250, BackOff = 80;
    private const float DrillClimb = 600, DrillClimbTime = 10;
    private const int Shots = 3;

    private static readonly Func<float, float> mineMoveCurve = Ease.OutQuad;

    /// <summary>
    /// One of the two cameras must exist; with neither, this throws.
    /// </summary>
    private static SceneObject GetCameraTransform() => GameCamera.instance?.Object ?? TestCamera.instance!.Object;

    /// <summary>
    /// Entering ATTACK shows the body and sets the attack timer to zero. The attack is remembered
    /// so that ResetAttack knows which weapon to put away.
    /// </summary>
    internal void ExecuteAttack(Attack attack)
    {
        ChangeState(State.ATTACK);
        currentActiveAttack = attack;
        switch (attack)
        {
            case Attack.BULLETS: StartBulletAttack(); break;
            case Attack.SPIKE_CHARGE: StartSpikeChargeAttack(); break;
            case Attack.MINES: StartMinesAttack(); break;
            case Attack.DRILLS: StartDrillAttack(); break;
        }
    }

    private void PlaceInView(Vector2 place)
    {
        // The parent comes first, because the place is measured from the camera; set earlier, it
        // would count from the old parent.
        ParentToCamera();
        Object.LocalPosition = place;
    }

    private void ParentToCamera() => Object.SetParent(GetCameraTransform());

    /// <summary>From here on he keeps his place in the tower.</summary>
    private void Detach() => Object.SetParent(null);

    // ---- the cannon

    private void StartBulletAttack()
    {
        var direction = rig.PrepareCannon();
        // He hangs on the side he fires away from: with an orientation value of 1 that is x -52.
        // He starts at y 252 + 100 = 352 and sinks to 252 - 88 = 164 before he lets go of the
        // camera.
        PlaceInView(new(-SIDE_SCREEN_CAMERA_WIDTH * Directions.GetOrientationValue(direction), HALF_SCREEN_CAMERA_HEIGHT + 100));
        var attack = rig.NewSequence()
            .Wait(1)
            .Append(Scene.Tweens.MoveLocalY(Object, HALF_SCREEN_CAMERA_HEIGHT - 88, 0.7f).Ease(KingRig.moveBorderCannonCurve))
            .Append(rig.PlayPressButtonAnim)
            .Wait(1)
            .Append(Detach);
        rig.AppendTakeAim(attack, direction, BackOff).Then(() => ContinueBulletAttack(direction));
    }

    private void ContinueBulletAttack(Directions.Direction direction)
        => rig.Volley(direction, Shots, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT)
            .Then(() => EndBulletAttack(ignoreEndAttack: false));

    /// <summary>
    /// With ignoreEndAttack only the cannon is stowed. Whoever stopped him picks the next state,
    /// which may be BOSS_FIGHT and not WAIT.
    /// </summary>
    private void EndBulletAttack(bool ignoreEndAttack)
    {
        rig.StowCannon();
        if (!ignoreEndAttack) EndAttack();
    }

    // ---- the mincer

    private void StartSpikeChargeAttack()
    {
        PlaceInView(new(GetVerticalLaneXPos(KingRig.RandomLane()), HALF_SCREEN_CAMERA_HEIGHT + 70));
        rig.SpikeCharge(descent: 150).Then(() => EndSpikeChargeAttack(ignoreEndAttack: false));
    }

    private void EndSpikeChargeAttack(bool ignoreEndAttack)
    {
        rig.StowMincer();
        if (!ignoreEndAttack) EndAttack();
    }

    // ---- the drills

    private void StartDrillAttack()
    {
        rig.PrepareDrills();
        // From 272 below the middle of the view he rises 150, to -122, and only then lets go of
        // the camera.
        PlaceInView(belowView);
        var attack = rig.NewSequence()
            .Append(rig.MoveBy(0, 150, 0.7f))
            .Append(Detach);
        rig.AppendTakeOutDrills(attack).Then(ContinueDrillAttack);
    }

    private void ContinueDrillAttack()
    {
        KingParts.ShakeView(DrillClimbTime, strength: 0.3f, vibrato: 50);
        // 600 units in 10 seconds, so 60 a second on average; the view shakes just as long.
        rig.StartDrilling(DrillClimb, DrillClimbTime).Then(HideDrillAttack);
    }

    private void HideDrillAttack()
    {
        rig.EndSteeringAnim();
        rig.EndBigThrusterAnim();
        rig.ToggleDrillColliders(false);
        rig.HideDrillWings();
        // He is detached by now, so the way out needs a place in the world: the camera's own, plus
        // belowView.
        rig.NewSequence()
            .Wait(1.5f)
            .Append(Scene.Tweens.Move(Object, GetCameraTransform().Position + belowView, 0.3f))
            .Then(() => EndDrillAttack(ignoreEndAttack: false));
    }

    private void EndDrillAttack(bool ignoreEndAttack)
    {
        ParentToCamera();
        rig.StowDrills();
        if (!ignoreEndAttack) EndAttack();
    }

    // ---- the mine, which no pool holds

    private void StartMinesAttack()
    {
        rig.ToggleMines(true);
        float side = Directions.GetOrientationValue(Directions.GetRandomHorizontalDirection());
        // With side 1 he starts at x -200, flies in to -50, drops the mine and leaves for -350,
        // all counted from where the camera stood at the start, since he is detached at once.
        PlaceInView(new(-OUTSIDE_SCREEN_CAMERA_WIDTH * side, GetHorizontalLaneYPos(HorizontalLane.TOP)));
        Detach();
        rig.NewSequence()
            .Append(rig.MoveBy(MINES_ENTER_SCREEN_WIDTH * side, 0, 1))
            .Append(DropMine)
            .Wait(1)
            .Append(rig.MoveBy(-2 * MINES_ENTER_SCREEN_WIDTH * side, 0, 0.5f))
            .Then(() => EndMinesAttack(ignoreEndAttack: false));
    }

    private void DropMine()
        => rig.Own(Scene.Tweens.MoveY(rig.ReleaseMine().Object, -MineDrop, mineMoveTime).Relative().Ease(mineMoveCurve));

    private void EndMinesAttack(bool ignoreEndAttack)
    {
        rig.ToggleMines(false);
        if (!ignoreEndAttack) EndAttack();
    }

    // ---- over, or cut short

    private void EndAttack()
    {
        // Going to WAIT hides the body and starts the count to the next attack from zero.
        currentActiveAttack = Attack.NONE;
        ChangeState(State.WAIT);
    }

    private void ResetAttack()
    {
        // Does nothing between attacks, when the value is NONE. StopKing halts the rig before it
        // calls this.
        switch (currentActiveAttack)
        {
            case Attack.BULLETS: EndBulletAttack(ignoreEndAttack: true); break;
            case Attack.SPIKE_CHARGE: EndSpikeChargeAttack(ignoreEndAttack: true); break;
            case Attack.MINES: EndMinesAttack(ignoreEndAttack: true); break;
            case Attack.DRILLS: EndDrillAttack(ignoreEndAttack: true); break;
        }
        currentActiveAttack = Attack.NONE;
    }
}
