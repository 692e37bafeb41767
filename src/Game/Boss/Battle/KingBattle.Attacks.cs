/*
 * Runs four attacks, each as a chain: a Start method places the King and sets off a timed sequence
 * on the rig, whose end calls the next step and at last an End method. The End methods put the
 * gear away and, with ignoreEnd false, go on to EndAttack, which changes the state to WAIT.
 * ResetAttack calls the same End methods with ignoreEnd true, to clear up after an attack that is
 * cut short.
 */
namespace Plinder;

/// <summary>The King's attacks in the arena.</summary>
public sealed partial class KingBattle
{
    private const float SPIKES_LANE_CENTER_X = Middle, SPIKES_LANE_OFFSET_X = 50;
    private const float MINES_LANE_CENTER_X = Middle, MINES_LANE_OFFSET_X = 40;
    private const float BULLETS_LANE_CENTER_X = Middle, BULLETS_LANE_SIDE_X = 50, BULLETS_LANE_BORDER_X = 80;
    /// <summary>
    /// The King enters at 552 and drops to 302 for the first shot; the volley then gets 280 as its
    /// whole way down.
    /// </summary>
    private const float BULLETS_INITIAL_POS_Y = 552, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT = 280, FirstShotY = 302;
    private const float MINE_MOVE_DOWN_AMOUNT = 240, mineMoveDownTime = 1.4f, mineMoveOutTime = 0.5f;
    private const float MinesStartY = CHUNK_HEIGHT + 160, DrillsStartY = -100;
    private const int Shots = 6;

    /// <summary>The King lets the mine go from above the view, so he dips in first and shows his face.</summary>
    private static readonly Func<float, float> mineMoveDownCurve =
        Ease.Curve((0, 0), (0.3f, 1.25f), (0.5f, 1.33f), (0.75f, 1.3f), (1, 1));
    private static readonly Func<float, float> mineMoveOutCurve = Ease.InQuad;

    public static float GetSpikesVerticalLaneXPos(King.VerticalLane verticalLane)
        => SPIKES_LANE_CENTER_X + King.SideOf(verticalLane) * SPIKES_LANE_OFFSET_X;

    public static float GetMinesVerticalLaneXPos(King.VerticalLane verticalLane)
        => MINES_LANE_CENTER_X + King.SideOf(verticalLane) * MINES_LANE_OFFSET_X;

    /// <summary>In the tower, not from the chunk's foot.</summary>
    public float GetStartingPosY() => tileMap!.Position.Y + CHUNK_HEIGHT + 170;

    // ---- the mincer

    private void StartSpikeChargeAttack()
    {
        // Position is set in the tower, so GetStartingPosY adds the tile map's own Y; the other
        // attacks set LocalPosition instead. tileMap must be there by now.
        Position = new(GetSpikesVerticalLaneXPos(KingRig.RandomLane()), GetStartingPosY());
        rig.SpikeCharge(descent: 300).Then(() => EndSpikeChargeAttack(ignoreEnd: false));
    }

    private void EndSpikeChargeAttack(bool ignoreEnd)
    {
        rig.StowMincer();
        // Back to the middle at the height he started from, whichever lane was drawn.
        Position = new(SPIKES_LANE_CENTER_X, GetStartingPosY());
        if (!ignoreEnd) EndAttack();
    }

    // ---- the cannon

    private void StartBulletAttack()
    {
        rig.cannonCollider.On = true;
        var direction = rig.PrepareCannon();
        // The sign is turned round: an orientation of 1 puts him at Middle - 50. The direction
        // from PrepareCannon is handed on to the aiming and the volley, so all three agree.
        float x = BULLETS_LANE_CENTER_X - BULLETS_LANE_SIDE_X * Directions.GetOrientationValue(direction);
        Object.LocalPosition = new(x, BULLETS_INITIAL_POS_Y);
        var attack = rig.NewSequence()
            .Wait(0.5f)
            .Append(MoveTo(new(x, FirstShotY), 0.7f).Ease(KingRig.moveBorderCannonCurve))
            .Append(rig.PlayPressButtonAnim)
            .Wait(1);
        rig.AppendTakeAim(attack, direction, BULLETS_LANE_BORDER_X).Then(() => ContinueBulletAttack(direction));
    }

    private void ContinueBulletAttack(Directions.Direction direction)
        => rig.Volley(direction, Shots, TOTAL_BULLETS_ATTACK_MOVE_DOWN_AMOUNT).Then(() => EndBulletAttack(ignoreEnd: false));

    private void EndBulletAttack(bool ignoreEnd)
    {
        rig.StowCannon();
        if (!ignoreEnd) EndAttack();
    }

    // ---- the mine

    private void StartMinesAttack()
    {
        rig.ToggleMines(true);
        rig.ToggleWings(true);
        Object.LocalPosition = new(GetMinesVerticalLaneXPos(KingRig.RandomLane()), MinesStartY);
        // The move down overshoots: at half time he is 1.33 * 240 = 319 below his start, and he
        // settles at 240. The way out adds the same 240, so he ends where he began.
        rig.NewSequence()
            .Append(rig.MoveBy(0, -MINE_MOVE_DOWN_AMOUNT, mineMoveDownTime).Ease(mineMoveDownCurve))
            .Append(rig.PlayPressButtonAnim)
            .Wait(0.5f)
            .Append(() => rig.ReleaseMine().Activate(KingMine.DEFAULT_DROP_TIME))
            .Wait(1)
            .Append(rig.MoveBy(0, MINE_MOVE_DOWN_AMOUNT, mineMoveOutTime).Ease(mineMoveOutCurve))
            .Then(() => EndMinesAttack(ignoreEnd: false));
    }

    private void EndMinesAttack(bool ignoreEnd)
    {
        rig.ToggleMines(false);
        if (!ignoreEnd) EndAttack();
    }

    // ---- the drills, which no round draws: he comes up through the floor

    private void StartDrillAttack()
    {
        rig.PrepareDrills();
        // From -100 the rise of 100 takes him to 0, where the drills come out.
        Object.LocalPosition = new(Middle, DrillsStartY);
        rig.AppendTakeOutDrills(rig.NewSequence().Append(rig.MoveBy(0, 100, 1))).Then(ContinueDrillAttack);
    }

    private void ContinueDrillAttack() => rig.StartDrilling(climb: 50, seconds: 2).Then(HideDrillAttack);

    private void HideDrillAttack() => rig.NewSequence()
        .Append(rig.EndBigThrusterAnim)
        .Wait(0.7f)
        .Append(rig.MoveBy(0, -200, 0.7f).Ease(KingRig.drillMoveCurve))
        .Then(() => EndDrillAttack(ignoreEnd: false));

    private void EndDrillAttack(bool ignoreEnd)
    {
        rig.StowDrills();
        if (!ignoreEnd) EndAttack();
    }

    // ---- over, or cut short

    private void EndAttack() => ChangeState(State.WAIT);

    /// <summary>
    /// Puts away the gear of the running attack only. As ignoreEnd passes over EndAttack, nothing
    /// here moves on to WAIT, and the next state is left to the caller.
    /// </summary>
    private void ResetAttack()
    {
        switch (currentActiveAttack)
        {
            case State.SPIKES: EndSpikeChargeAttack(ignoreEnd: true); break;
            case State.BULLETS: EndBulletAttack(ignoreEnd: true); break;
            case State.MINES: EndMinesAttack(ignoreEnd: true); break;
            case State.DRILLS: EndDrillAttack(ignoreEnd: true); break;
        }
        // With NONE set, a second call finds nothing to put away.
        currentActiveAttack = State.NONE;
    }
}
