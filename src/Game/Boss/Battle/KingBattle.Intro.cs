/*
 * Runs the King's entrance, from the INTRO state to the first WAIT. StartIntroSequence picks the
 * long or the short version; both are one sequence made of ComeDown, a middle of their own and
 * FlyOff. EnterState has turned cutscene mode on beforehand, and each version turns it off itself,
 * the long one after the roar and the short one at once.
 */
namespace Plinder;

/// <summary>The King comes down, shuts the arena and roars. Once the player has seen all of it, he gets the roar alone.</summary>
public sealed partial class KingBattle
{
    private static readonly Vector2 bossBarrierPoint = new(Middle, 236), introOutscreenPoint = new(Middle, 560);

    private static readonly Func<float, float> bossBarrierMoveCurve = Ease.OutBack, defaultMoveCurve = Ease.InOutBack;

    private bool playFullIntro = true;

    private bool ShouldPlayFullIntro() => playFullIntro;

    private void StartIntroSequence()
    {
        rig.ToggleWaveMoves(true);
        rig.ToggleWings(true);
        if (ShouldPlayFullIntro()) PlayFullIntroSequence();
        else PlayFastIntroSequence();
    }

    private void PlayFullIntroSequence()
    {
        rig.StartBigThrusterAnim();
        var intro = ComeDown(after: 1)
            .Append(rig.PlayPressButtonAnim)
            .Wait(0.75f)
            .Append(() => bossBarrier?.Appear())
            .Wait(2)
            .Append(() => rig.PlayScreamAnimLoop(1))
            .Wait(1.5f)
            .Append(Globals.DisableCutsceneMode);
        FlyOff(intro).Then(EndFullIntroSequence);
    }

    private void EndFullIntroSequence()
    {
        // Reached only when the whole sequence has run. If the fight is reset before that, the
        // long version plays again.
        playFullIntro = false;
        EndIntroSequence();
    }

    /// <summary>
    /// This WAIT counts as pause 1. The engine comes out once 3 &lt; waitTurnsIndex, so at pause 4,
    /// after three attacks.
    /// </summary>
    private void EndIntroSequence() => ChangeState(State.WAIT);

    private void PlayFastIntroSequence()
    {
        Globals.DisableCutsceneMode();
        bossBarrier?.InstantAppear();       // it is open after a fight that was won
        var intro = ComeDown(after: 0.5f)
            .Wait(0.5f)
            .Append(() => rig.PlayScreamAnimLoop(1))
            .Wait(1);
        FlyOff(intro).Then(EndIntroSequence);
    }

    private Sequence ComeDown(float after) => rig.NewSequence()
        .Wait(after)
        .Append(rig.StartSteeringAnim)
        .Append(MoveTo(bossBarrierPoint, 0.5f).Ease(bossBarrierMoveCurve))
        .Append(rig.EndSteeringAnim);

    private Sequence FlyOff(Sequence intro) => intro
        .Append(MidIntro)
        .Append(rig.StartSteeringAnim)
        .Append(rig.StartBigThrusterAnim)
        .Append(MoveTo(introOutscreenPoint, 0.5f).Ease(defaultMoveCurve))
        .Append(rig.EndSteeringAnim)
        .Append(rig.EndBigThrusterAnim)
        .Wait(1);

    private void MidIntro()
    {
        // The King finishes his intro even if the player has died, but by then Abandon has raised
        // onBossBattleExit.
        if (!abandoned) onBossBattleMidIntro?.Invoke();
    }
}
