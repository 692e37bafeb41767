using System.Numerics;
using static Plinder.KingParts;

namespace Plinder;

/// <summary>His engine falls out, and he flies to and fro in a panic until it is hit or he finds the button.</summary>
public sealed partial class KingBattle
{
    public const int VULNERABLE_STATE_LOOPS = 3;

    /// <summary>One jump from the cloud in the middle reaches the engine, and two from the low ones at the walls.</summary>
    private const float PanicY = 266;
    private const float firstMoveTime = 1, secondMoveTime = 0.8f, loopMoveTime = 2.2f, hitPanicAngryTime = 0.6f, escapeMoveTime = 0.6f;
    private const float EngineSlideTime = 0.2f;

    private static readonly Vector2 INITIAL_ENGINE_POS = new(0.5f, -47), TARGET_ENGINE_POS = new(0.5f, -83);
    private static readonly Vector2 firstPanicPos = new(Middle, 520), secondPanicPos = new(Middle, PanicY);
    private static readonly Vector2 thirdPanicPos = new(Middle - 40, PanicY), finalPanicPos2 = new(Middle + 40, PanicY);
    private static readonly Vector2 hitEngineShoutPos = new(Middle, 240), escapePos = new(Middle, 560);

    // On his body.
    private static readonly Vector2 sweatSpawnPoint = new(0, -4), sweatSpawnRadius = new(20, 6);
    private static readonly Vector2 smokeBallSpawnPoint = new(26, -74), engineSmokeSpawnPoint = new(0, -82), engineSmokeSpawnRadius = new(18, 5);

    private readonly SceneObject engineGO = Playing("pan.engine", Ply.Tool), bounceCollisionsGO = new("bumper");
    private readonly WaveEffect panicVerticalWaveEffect = new(0.14f, 5, Vector3.UnitY);
    private readonly ObjectPool sweatPool = new(KingSweat.Template, 24), smokeBallPool = new(KingSmoke.Template, 12);
    private readonly DebrisSpawner sweat, smokeBalls, engineSmoke;

    public bool isVulnerable { get; private set; }

    public Vector2 EnginePosition => engineGO.Position;

    private void BuildEngine() => rig.parentTransform
        .Add(engineGO.In(Layers.IgnoreRaycast).At(INITIAL_ENGINE_POS).Off()
            .Add(new BoxCollider(36, 20, 0, -9) { IsTrigger = true })
            .Add(new KingEngine(this)))
        .Add(bounceCollisionsGO.In(Layers.IgnoreRaycast).At(0, -40).Off()
            .Add(new BoxCollider(64, 60) { IsTrigger = true })
            .Add(new KingBumper()));

    private Sequence NewVulnerableSequence() => rig.NewSequence().Named(KING_VULNERABLE_ID);

    private void StartVulnerableState()
    {
        isVulnerable = true;
        Object.LocalPosition = firstPanicPos;
        sweat.Start();
        rig.ToggleWings(true);
        rig.StartPanicAnim();
        rig.StartThrusterPanicAnim();
        engineGO.LocalPosition = TARGET_ENGINE_POS;
        engineGO.Active = true;
        NewVulnerableSequence()
            .Insert(0, MoveTo(secondPanicPos, firstMoveTime).Ease(Ease.OutBack))
            .Insert(firstMoveTime - 0.1f, MoveTo(thirdPanicPos, secondMoveTime).Ease(Ease.InOutSine))
            .Insert(firstMoveTime, () =>
            {
                bounceCollisionsGO.Active = true;
                smokeBalls.Start();
                engineSmoke.Start(atOnce: true);
                rig.verticalWaveMovement.ChangeAndStartEffect(panicVerticalWaveEffect);
            })
            .Then(ContinueVulnerableState);
    }

    private void ContinueVulnerableState() => NewVulnerableSequence()
        .Wait(0.04f)
        .Append(MoveTo(finalPanicPos2, loopMoveTime).Ease(Ease.InOutSine))
        .Wait(0.04f)
        .Loop(VULNERABLE_STATE_LOOPS, Loops.BackAndForth)
        .Then(Recover);

    /// <summary>Nobody has hit him.</summary>
    private void Recover() => NewVulnerableSequence()
        .Append(MoveTo(secondPanicPos, secondMoveTime).Ease(Ease.InOutSine))
        .Append(rig.EndPanicAnim)
        .Append(rig.PlayPressButtonAnim)
        .Append(sweat.Stop)
        .Wait(0.5f)
        .Append(HideEngine)
        .Append(rig.StartBigThrusterAnim)
        .Append(rig.verticalWaveMovement.EndWaveEffect)
        .Wait(0.8f)
        .Append(MoveTo(escapePos, escapeMoveTime).Ease(Ease.InBack))
        .Then(() => EndVulnerableState(ignoreEnd: false));

    private void EndVulnerableState(bool ignoreEnd)
    {
        engineGO.Active = false;
        sweat.Stop();
        StopSmoke();
        rig.ToggleWings(false);
        rig.EndSteeringAnim();
        rig.EndBigThrusterAnim();
        if (!ignoreEnd) ChangeState(State.WAIT);
    }

    private void HideEngine()
    {
        StopSmoke();
        rig.EndThrusterPanicAnim();
        rig.Own(Scene.Tweens.MoveLocal(engineGO, INITIAL_ENGINE_POS, EngineSlideTime)).Then(() => engineGO.Active = false);
    }

    // ---- hit

    /// <summary>Only the first touch of a round counts.</summary>
    public void AttemptHitEngine(Vector2 playerVelocity)
    {
        if (!isVulnerable) return;
        isVulnerable = false;
        currentHealthPoints--;
        onBossBattleDamage?.Invoke();

        Scene.Tweens.Kill(KING_VULNERABLE_ID);
        rig.verticalWaveMovement.ResetOriginalWaveEffect();
        FrameFreeze.Apply(0.1f);
        rig.EndPressButtonAnim();
        rig.Own(Scene.Tweens.PunchPosition(rig.parentTransform, new(0, 40), 0.8f, 6, 0.4f));
        Sound("enemy_hit3");
        Sound("king_hurt");
        if (currentHealthPoints < 1) ChangeState(State.DEATH);
        else EscapeAfterHit();
    }

    private void EscapeAfterHit()
    {
        sweat.Stop();
        NewVulnerableSequence()
            .Wait(0.1f)
            .Append(() => Flinch(nextAnim: "Steering"))
            .Wait(1.2f)
            .Append(MoveTo(hitEngineShoutPos, hitPanicAngryTime))
            .Append(rig.EndSteeringAnim)
            .Append(() => rig.PlayScreamAnimLoop(1))
            .Wait(2.4f)
            .Append(rig.StartSteeringAnim)
            .Append(rig.StartBigThrusterAnim)
            .Append(MoveTo(escapePos, 0.5f))
            .Then(() => EndVulnerableState(ignoreEnd: false));
    }

    private void Flinch(string nextAnim)
    {
        rig.EndPanicAnim();
        rig.PlayHitAnim(nextAnim);
        HideEngine();
    }

    // ---- sweat and smoke

    private void RefreshSpawners()
    {
        foreach (var spawner in (ReadOnlySpan<DebrisSpawner>)[sweat, smokeBalls, engineSmoke, cogs]) spawner.Step(Clock.Delta);
    }

    private void StopSmoke()
    {
        smokeBalls.Stop();
        engineSmoke.Stop();
    }

    private Vector2 OnBody(Vector2 place) => rig.parentTransform.ToWorld(place);

    private void SpawnSweatDrop() => sweatPool.GetObject().Get<KingSweat>()!.Init(sweatPool, OnBody(sweatSpawnPoint), sweatSpawnRadius);

    private void SpawnEngineSmoke()
        => smokeBallPool.GetObject().Get<KingSmoke>()!.Init(smokeBallPool, OnBody(engineSmokeSpawnPoint), engineSmokeSpawnRadius);

    private void SpawnSmokeBalls()
    {
        var direction = Directions.GetRandomHorizontalDirection();
        var from = OnBody(smokeBallSpawnPoint * new Vector2(Directions.GetOrientationValue(direction), 1));
        smokeBallPool.GetObject().Get<KingSmoke>()!.InitDirection(smokeBallPool, from, direction);
    }
}
