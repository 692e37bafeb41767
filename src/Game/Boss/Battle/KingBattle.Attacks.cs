namespace Plinder;

/// <summary>His attacks in the arena.</summary>
public sealed partial class KingBattle
{
    private const float SPIKES_LANE_OFFSET_X = 50, MINES_LANE_OFFSET_X = 40, BULLETS_LANE_SIDE_X = 50;
    private const float BULLETS_INITIAL_POS_Y = 552, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT = 280, FirstShotY = 302;
    private const float MINE_MOVE_DOWN_AMOUNT = 240, mineMoveDownTime = 1.4f, mineMoveOutTime = 0.5f;
    private const float SpikesStartY = CHUNK_HEIGHT + 170, MinesStartY = CHUNK_HEIGHT + 160, DrillsStartY = -100;
    private const int Shots = 6;

    /// <summary>He lets the mine go from above the view, so he dips in first and shows his face.</summary>
    private static readonly Func<float, float> mineMoveDownCurve = Ease.Curve((0, 0), (0.3f, 1.25f), (0.5f, 1.33f), (0.75f, 1.3f), (1, 1));

    public static float GetSpikesVerticalLaneXPos(King.VerticalLane verticalLane) => Middle + King.SideOf(verticalLane) * SPIKES_LANE_OFFSET_X;
    public static float GetMinesVerticalLaneXPos(King.VerticalLane verticalLane) => Middle + King.SideOf(verticalLane) * MINES_LANE_OFFSET_X;

    private void StartSpikeChargeAttack()
    {
        Object.LocalPosition = new(GetSpikesVerticalLaneXPos(KingRig.RandomLane()), SpikesStartY);
        rig.SpikeCharge(descent: 300).Then(EndAttack);
    }

    private void StartBulletAttack()
    {
        rig.cannonCollider.On = true;
        var direction = rig.PrepareCannon();
        float x = Middle - BULLETS_LANE_SIDE_X * Directions.GetOrientationValue(direction);
        Object.LocalPosition = new(x, BULLETS_INITIAL_POS_Y);
        var attack = rig.NewSequence()
            .Wait(0.5f)
            .Append(MoveTo(new(x, FirstShotY), 0.7f).Ease(Ease.InOutSine))
            .Append(rig.PlayPressButtonAnim)
            .Wait(1);
        rig.AppendTakeAim(attack, direction)
            .Then(() => rig.Volley(direction, Shots, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT).Then(EndAttack));
    }

    private void StartMinesAttack()
    {
        rig.ToggleMines(true);
        rig.ToggleWings(true);
        Object.LocalPosition = new(GetMinesVerticalLaneXPos(KingRig.RandomLane()), MinesStartY);
        rig.NewSequence()
            .Append(rig.MoveBy(0, -MINE_MOVE_DOWN_AMOUNT, mineMoveDownTime).Ease(mineMoveDownCurve))
            .Append(rig.PlayPressButtonAnim)
            .Wait(0.5f)
            .Append(() => rig.ReleaseMine().Activate(KingMine.DEFAULT_DROP_TIME))
            .Wait(1)
            .Append(rig.MoveBy(0, MINE_MOVE_DOWN_AMOUNT, mineMoveOutTime).Ease(Ease.InQuad))
            .Then(EndAttack);
    }

    /// <summary>He comes up through the floor. No round draws this one.</summary>
    private void StartDrillAttack()
    {
        rig.PrepareDrills();
        Object.LocalPosition = new(Middle, DrillsStartY);
        rig.AppendStartDrilling(rig.NewSequence().Append(rig.MoveBy(0, 100, 1)))
            .Append(rig.MoveBy(0, 50, 2).Ease(Ease.InOutSine))
            .Append(rig.EndBigThrusterAnim)
            .Wait(0.7f)
            .Append(rig.MoveBy(0, -200, 0.7f).Ease(Ease.InOutSine))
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
            case State.SPIKES:
                rig.StowMincer();
                Object.LocalPosition = new(Middle, SpikesStartY);
                break;
            case State.BULLETS: rig.StowCannon(); break;
            case State.MINES: rig.ToggleMines(false); break;
            case State.DRILLS: rig.StowDrills(); break;
        }
        currentActiveAttack = State.NONE;
    }
}
