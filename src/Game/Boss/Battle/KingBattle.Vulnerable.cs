/*
 * Runs the VULNERABLE state as a chain of sequences, each starting the next: in from above, to and
 * fro, back to the middle, engine in, and away. AttemptHitEngine can break the chain while
 * isVulnerable is up; it kills the running sequence by name and starts either the hurt chain or
 * DEATH. Both chains reach WAIT through EndVulnerableState, which StopKing also calls to clean up.
 * Flight moves act on Object and punches on rig.parentTransform, so a jolt does not change the
 * flight path.
 */
using System.Numerics;
using static Plinder.KingParts;

namespace Plinder;

/// <summary>The King's engine falls out, and he flies to and fro in a panic until it is hit or he finds the button.</summary>
public sealed partial class KingBattle
{
    public const int VULNERABLE_STATE_LOOPS = 3;

    /// <summary>One jump from the cloud in the middle reaches the engine, and two from the low ones at the walls.</summary>
    private const float PanicY = 266;
    private const float firstMoveTime = 1, secondMoveTime = 0.8f, loopMoveTime = 2.2f;
    private const float hitPanicAngryTime = 0.6f, escapeMoveTime = 0.6f;
    private const float EngineSlideTime = 0.2f, punchPanicDuration = 0.8f, punchPanicElasticity = 0.4f;
    private const int punchPanicVibrato = 6;

    private static readonly Func<float, float> firstMoveCurve = Ease.OutBack, secondMoveCurve = Ease.InOutSine;
    private static readonly Func<float, float> loopMoveCurve = Ease.InOutSine, escapeMoveCurve = Ease.InBack;
    private static readonly Func<float, float> showEngineCurve = Ease.OutQuad, punchPanicCurve = Ease.Linear;

    /// <summary>
    /// The engine hangs out 36 below its resting place. At PanicY that puts it at 266 - 83 = 183
    /// above the chunk's foot, before the wave is added.
    /// </summary>
    private static readonly Vector2 INITIAL_ENGINE_POS = new(0.5f, -47), TARGET_ENGINE_POS = new(0.5f, -83);
    private static readonly Vector2 firstPanicPos = new(Middle, 520), secondPanicPos = new(Middle, PanicY);
    private static readonly Vector2 thirdPanicPos = new(Middle - 40, PanicY), finalPanicPos2 = new(Middle + 40, PanicY);
    private static readonly Vector2 hitEngineShoutPos = new(Middle, 240);
    private static readonly Vector2 escapeAfterHitFinalPos = new(Middle, 560), escapeUnhurtFinalPos = new(Middle, 560);

    private readonly SceneObject engineGO = Playing("pan.engine", Ply.Tool), bounceCollisionsGO = new("bumper");
    private readonly WaveEffect panicVerticalWaveEffect = new(0.14f, 5, Vector3.UnitY);

    /// <summary>
    /// Goes up on entering the state, and down at the first hit or in ExitState, whichever comes
    /// first.
    /// </summary>
    public bool isVulnerable { get; private set; }

    public Vector2 EnginePosition => engineGO.Position;

    private void BuildEngine() => rig.parentTransform
        .Add(engineGO.In(Layers.IgnoreRaycast).At(INITIAL_ENGINE_POS).Off()
            .Add(new BoxCollider(36, 20, 0, -9) { IsTrigger = true })
            .Add(new KingEngine(this)))
        .Add(bounceCollisionsGO.In(Layers.IgnoreRaycast).At(0, -40).Off()
            .Add(new BoxCollider(64, 60) { IsTrigger = true })
            .Add(new KingBumper()));

    /// <summary>
    /// A hit and StopKing kill by this name. A flight sequence made without it would go on moving
    /// him after a hit.
    /// </summary>
    private Sequence NewVulnerableSequence() => rig.NewSequence().Named(KING_VULNERABLE_ID);

    private void StartVulnerableState()
    {
        isVulnerable = true;
        Object.LocalPosition = firstPanicPos;
        StartSweatDrops();
        rig.ToggleWings(true);
        rig.StartPanicAnim();
        rig.StartThrusterPanicAnim();
        ShowEngine(useTween: false);
        // The second move starts at 0.9 s, 0.1 s before the first ends, and the chain goes on at
        // 0.9 + 0.8 = 1.7 s. Bumper, smoke and wave wait until he is down, at 1 s.
        NewVulnerableSequence()
            .Insert(0, MoveTo(secondPanicPos, firstMoveTime).Ease(firstMoveCurve))
            .Insert(firstMoveTime - 0.1f, MoveTo(thirdPanicPos, secondMoveTime).Ease(secondMoveCurve))
            .Insert(firstMoveTime, () =>
            {
                ToggleBounceCollisions(true);
                StartSmokeBalls();
                rig.verticalWaveMovement.ChangeAndStartEffect(panicVerticalWaveEffect);
            })
            .Then(ContinueVulnerableState);
    }

    /// <summary>
    /// One pass takes 0.04 + 2.2 + 0.04 = 2.28 s, for the 80 units between x 72 and 152. Played
    /// back and forth, the two short waits meet at the turn.
    /// </summary>
    private void ContinueVulnerableState() => NewVulnerableSequence()
        .Wait(0.04f)
        .Append(MoveTo(finalPanicPos2, loopMoveTime).Ease(loopMoveCurve))
        .Wait(0.04f)
        .Loop(VULNERABLE_STATE_LOOPS, Loops.BackAndForth)
        .Then(StartRecoveringVulnerableState);

    /// <summary>Nobody has hit him.</summary>
    private void StartRecoveringVulnerableState() => NewVulnerableSequence()
        .Append(MoveTo(secondPanicPos, secondMoveTime).Ease(secondMoveCurve))
        .Append(rig.EndPanicAnim)
        .Append(rig.PlayPressButtonAnim)
        .Append(EndSweatDrops)
        .Wait(0.5f)
        .Then(EndRecoveringVulnerableState);

    /// <summary>
    /// isVulnerable is still up here, so a touch before the engine is switched off counts, and it
    /// kills the escape.
    /// </summary>
    private void EndRecoveringVulnerableState()
    {
        HideEngine();
        EndSmokeBalls();
        rig.StartBigThrusterAnim();
        rig.verticalWaveMovement.EndWaveEffect();
        NewVulnerableSequence()
            .Wait(0.8f)
            .Append(MoveTo(escapeUnhurtFinalPos, escapeMoveTime).Ease(escapeMoveCurve))
            .Then(() => EndVulnerableState(ignoreEnd: false));
    }

    /// <summary>
    /// StopKing passes true, because ResetKing goes to INIT itself and a WAIT in between would
    /// count another pause. That call can come in any state, so each step must do no harm when
    /// there is nothing to undo.
    /// </summary>
    private void EndVulnerableState(bool ignoreEnd)
    {
        InstantHideEngine();
        EndSweatDrops();
        EndSmokeBalls();
        rig.ToggleWings(false);
        rig.EndSteeringAnim();
        rig.EndBigThrusterAnim();
        if (!ignoreEnd) ChangeState(State.WAIT);
    }

    private void ToggleBounceCollisions(bool activate) => bounceCollisionsGO.Active = activate;

    // ---- the engine

    private void ToggleEngine(bool activate) => engineGO.Active = activate;

    internal void ShowEngine(bool useTween)
    {
        ToggleEngine(true);
        BringOut(engineGO, true);
        if (useTween) SlideEngine(TARGET_ENGINE_POS);
        else engineGO.LocalPosition = TARGET_ENGINE_POS;
    }

    private void HideEngine()
    {
        rig.EndThrusterPanicAnim();
        BringOut(engineGO, false);
        // The engine is switched off only when the 0.2 s slide is over. The slide does not carry
        // KING_VULNERABLE_ID, so a hit that kills the flight lets it finish.
        SlideEngine(INITIAL_ENGINE_POS).Then(() => ToggleEngine(false));
    }

    private void InstantHideEngine()
    {
        engineGO.LocalPosition = INITIAL_ENGINE_POS;
        ToggleEngine(false);
    }

    private Tween SlideEngine(Vector2 place)
        => rig.Own(Scene.Tweens.MoveLocal(engineGO, place, EngineSlideTime)).Ease(showEngineCurve);

    /// <summary>A backfire jolts him up and aside.</summary>
    public void SuddenEngineMovePush()
        => rig.Own(Scene.Tweens.PunchPosition(rig.parentTransform, new(11.25f, 15), seconds: 0.75f, vibrato: 5, elasticity: 0.5f))
            .Ease(Ease.OutCubic);

    // ---- hit

    /// <summary>Only the first touch of a round counts.</summary>
    public void AttemptHitEngine(Vector2 playerVelocity)
    {
        if (!isVulnerable) return;
        // Health goes first, because HitEngineVulnerable reads it to choose between the hurt chain
        // and DEATH.
        LoseHealthPoint();
        HitEngineVulnerable();
    }

    private void HitEngineVulnerable()
    {
        isVulnerable = false;
        // Must come before the hurt chain is made, as that carries the same name.
        Scene.Tweens.Kill(KING_VULNERABLE_ID);
        rig.verticalWaveMovement.ResetOriginalWaveEffect();
        FrameFreeze.Apply(0.1f);
        // The hit may come when he has already pressed the button.
        rig.EndPressButtonAnim();
        var body = rig.parentTransform;
        var punch = Scene.Tweens.PunchPosition(body, new(0, 40), punchPanicDuration, punchPanicVibrato, punchPanicElasticity);
        rig.Own(punch).Ease(punchPanicCurve);
        Sound("enemy_hit3");
        Sound("king_hurt");
        if (HaveAnyHealthLeft()) ContinueHitEngineVulnerable();
        else EndVulnerableToDeath();
    }

    /// <summary>
    /// From hit to WAIT takes 0.1 + 1.2 + 0.6 + 1.4 = 3.3 s here and 1 + 0.5 s in the escape, 4.8 s
    /// in all.
    /// </summary>
    private void ContinueHitEngineVulnerable()
    {
        EndSweatDrops();
        NewVulnerableSequence()
            .Wait(0.1f)
            .Append(() => Flinch(nextAnim: "Steering"))
            .Wait(1.2f)
            .Append(MoveTo(hitEngineShoutPos, hitPanicAngryTime).Ease(defaultMoveCurve))
            .Append(rig.EndSteeringAnim)
            .Append(() => rig.PlayScreamAnimLoop(1))
            .Wait(1.4f)
            .Then(EscapeAfterHitEngineVulnerable);
    }

    private void EscapeAfterHitEngineVulnerable() => NewVulnerableSequence()
        .Wait(1)
        .Append(rig.StartSteeringAnim)
        .Append(rig.StartBigThrusterAnim)
        .Append(MoveTo(escapeAfterHitFinalPos, 0.5f))
        .Then(() => EndVulnerableState(ignoreEnd: false));

    /// <summary>
    /// EndVulnerableState is not called on this road. ExitState switches off the bumper and the
    /// wave, Flinch puts away engine and smoke 0.1 s later, and the sweat goes on until DropKing.
    /// </summary>
    private void EndVulnerableToDeath() => ChangeState(State.DEATH);

    private void Flinch(string nextAnim)
    {
        rig.EndPanicAnim();
        rig.PlayHitAnim(nextAnim);
        HideEngine();
        EndSmokeBalls();
    }
}
