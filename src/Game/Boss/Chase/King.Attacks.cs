namespace Plinder;

/// <summary>His attacks in the chase. Each begins at a place of the view; while he hangs on the camera, nobody outruns him.</summary>
public sealed partial class King
{
    private const float LANE_SIDE_SCREEN_CAMERA_WIDTH = 54, SIDE_SCREEN_CAMERA_WIDTH = 52;
    private const float OUTSIDE_SCREEN_CAMERA_WIDTH = 200, MINES_ENTER_SCREEN_WIDTH = 150, MinesY = 200;
    private const float TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT = 250, DrillClimb = 600, DrillClimbTime = 10;
    private const int Shots = 3;

    private static SceneObject CameraTransform => GameCamera.instance?.Object ?? TestCamera.instance!.Object;

    internal void ExecuteAttack(Attack attack)
    {
        ChangeState(State.ATTACK);
        rig.parentTransform.Active = true;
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
        Object.SetParent(CameraTransform);
        Object.LocalPosition = place;
    }

    /// <summary>From here on he keeps his place in the tower.</summary>
    private void Detach() => Object.SetParent(null);

    private void StartBulletAttack()
    {
        var direction = rig.PrepareCannon();
        PlaceInView(new(-SIDE_SCREEN_CAMERA_WIDTH * Directions.GetOrientationValue(direction), HALF_SCREEN_CAMERA_HEIGHT + 100));
        var attack = rig.NewSequence()
            .Wait(1)
            .Append(Scene.Tweens.MoveLocalY(Object, HALF_SCREEN_CAMERA_HEIGHT - 88, 0.7f).Ease(Ease.InOutSine))
            .Append(rig.PlayPressButtonAnim)
            .Wait(1)
            .Append(Detach);
        rig.AppendTakeAim(attack, direction)
            .Then(() => rig.Volley(direction, Shots, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT).Then(EndAttack));
    }

    private void StartSpikeChargeAttack()
    {
        PlaceInView(new(SideOf(KingRig.RandomLane()) * LANE_SIDE_SCREEN_CAMERA_WIDTH, HALF_SCREEN_CAMERA_HEIGHT + 70));
        rig.SpikeCharge(descent: 150).Then(EndAttack);
    }

    private void StartDrillAttack()
    {
        rig.PrepareDrills();
        PlaceInView(belowView);
        var attack = rig.NewSequence()
            .Append(rig.MoveBy(0, 150, 0.7f))
            .Append(Detach);
        rig.AppendStartDrilling(attack)
            .Append(() => KingParts.ShakeView(DrillClimbTime, 0.3f, 50))
            .Append(rig.MoveBy(0, DrillClimb, DrillClimbTime).Ease(Ease.InOutSine))
            .Then(HideDrillAttack);
    }

    private void HideDrillAttack()
    {
        rig.EndSteeringAnim();
        rig.EndBigThrusterAnim();
        rig.ToggleDrillColliders(false);
        rig.HideDrillWings();
        rig.NewSequence()
            .Wait(1.5f)
            .Append(Scene.Tweens.Move(Object, CameraTransform.Position + belowView, 0.3f))
            .Then(EndAttack);
    }

    /// <summary>No pool holds this one.</summary>
    private void StartMinesAttack()
    {
        rig.ToggleMines(true);
        float side = Directions.GetOrientationValue(Directions.GetRandomHorizontalDirection());
        PlaceInView(new(-OUTSIDE_SCREEN_CAMERA_WIDTH * side, MinesY));
        Detach();
        rig.NewSequence()
            .Append(rig.MoveBy(MINES_ENTER_SCREEN_WIDTH * side, 0, 1))
            .Append(() => rig.Own(Scene.Tweens.MoveY(rig.ReleaseMine().Object, -20, 0.2f).Relative()))
            .Wait(1)
            .Append(rig.MoveBy(-2 * MINES_ENTER_SCREEN_WIDTH * side, 0, 0.5f))
            .Then(EndAttack);
    }

    private void EndAttack()
    {
        ResetAttack();
        ChangeState(State.WAIT);
    }

    private void ResetAttack()
    {
        switch (currentActiveAttack)
        {
            case Attack.BULLETS: rig.StowCannon(); break;
            case Attack.SPIKE_CHARGE: rig.StowMincer(); break;
            case Attack.MINES: rig.ToggleMines(false); break;
            case Attack.DRILLS: rig.StowDrills(); break;
        }
        currentActiveAttack = Attack.NONE;
    }
}
