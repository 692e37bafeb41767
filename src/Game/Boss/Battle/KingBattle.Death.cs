/*
 * Plays the King's death as one timed sequence, begun when ChangeState enters DEATH and closed by
 * EndDeathState, which moves on to END. The blasts and the wings get side sequences, which run
 * beside the 4 s shake and do not lengthen it. Cogs and sweat come from the spawn timers that
 * FrameStep drives during DEATH. Repair runs at each reset of the fight, so it has to work whether
 * or not he has begun to die.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>The King's machine goes to pieces, and he falls out of the smoke in his underwear, with the pan after him.</summary>
public sealed partial class KingBattle
{
    public const float DEATH_EXPLOSIONS_DELAY = 0.4f;
    public const int NUMBER_DELAYED_EXPLOSIONS = 10;
    /// <summary>
    /// BreakUpTime has to match DEATH_EXPLOSIONS_DELAY times NUMBER_DELAYED_EXPLOSIONS, 0.4 × 10 =
    /// 4 s, for the last burst to fall at the end of the shake.
    /// </summary>
    private const float deathMoveTime = 0.8f, BreakUpTime = 4, deathShakeAmount = 2, deathShakeRandomness = 90;
    private const int deathShakeVibrato = 30;

    private static readonly Func<float, float> deathMoveCurve = Ease.InOutSine;

    /// <summary>Right of the middle, since he falls to the left.</summary>
    private static readonly Vector2 deathMovePoint = new(Middle + 24, 240);

    /// <summary>On his body: ten in a row, then all the rest at once.</summary>
    private static readonly Vector2[] explosionPoints =
    [
        new(-30, -62), new(32, -50), new(44, -30), new(0, -72), new(-36, -20), new(26, -68),
        new(-46, -36), new(34, -8), new(-14, -56), new(20, -44),
        new(0, -10), new(-28, -24), new(28, -24), new(0, -42), new(-34, -58), new(34, -58), new(0, -70),
    ];

    private static readonly Template explosion = Spawning.OneShot("king_explosion", "blast", Order + 1);

    // The King falls slowly, to be looked at. The pan is thrown higher but is heavier, and catches up with him.
    private static readonly Template kingFall = Loose("king.falling", gravity: 26, drag: 1.5f);
    private static readonly Template emptyPan = Loose("pan.empty", gravity: 44, spin: 200, drag: 1.5f);
    private static readonly Template cutlery = Loose("king.cutlery", gravity: 40, spin: -500);
    private static readonly Template crown = Loose("king.crown", gravity: 30, spin: -360, drag: 2);

    /// <summary>
    /// The break-up begins 0.1 + 1.5 + 0.8 + 1 = 3.4 s in. Callbacks take no time of their own, so
    /// blasts, cogs and wings start together with the shake.
    /// </summary>
    private void StartDeathState() => rig.NewSequence()
        .Wait(0.1f)
        .Append(() => Flinch(nextAnim: "Panic"))
        .Wait(1.5f)
        .Append(MoveTo(deathMovePoint, deathMoveTime).Ease(deathMoveCurve))
        .Wait(1)
        .Append(DeathExplosions)
        .Append(StartCogs)
        .Append(DestroyWings)
        .Append(Scene.Tweens.ShakePosition(
            rig.parentTransform, new(deathShakeAmount), BreakUpTime, deathShakeVibrato, deathShakeRandomness, fades: false))
        .Append(() =>
        {
            Sound("king_explosion_end");
            FrameFreeze.Apply(0.1f);
            rig.ToggleSoot(true);
            EndCogs();
        })
        .Wait(0.5f)
        .Append(DropKing)
        .Wait(0.25f)
        .Append(() => bossBarrier?.Dissapear())
        .Wait(1)
        .Then(EndDeathState);

    private void EndDeathState() => ChangeState(State.END);

    private static void StartEndState() => GameCamera.instance?.FinishLockHeight();

    private void DeathExplosions()
    {
        // Flinch ended this animation when it hid the engine, so it is started afresh.
        rig.StartThrusterPanicAnim();
        var steps = rig.NewSequence();
        // Points 0 to 9 go off at 0, 0.4 and so on to 3.6 s; 10 to 16 are capped at step 10 and go
        // off together at 4 s. The place is worked out inside the callback, so a blast lands where
        // the shaking body is by then.
        foreach (var (i, point) in explosionPoints.Index())
            steps.Insert(DEATH_EXPLOSIONS_DELAY * Math.Min(i, NUMBER_DELAYED_EXPLOSIONS), () => Explode(point));
    }

    private void DestroyWings() => rig.NewSequence()
        .Insert(1, () => TearOff(rig.leftWingGO, side: 1))
        .Insert(2.55f, () => TearOff(rig.rightWingGO, side: -1));

    private void Explode(Vector2 point)
    {
        explosion.Copy(null, OnBody(point));
        Sound("king_explosion");
    }

    /// <summary>
    /// The wing itself is only hidden, so that Repair can show it again. The jolt pushes him away
    /// from the lost side: side 1, the left wing, gives +10 on x.
    /// </summary>
    private void TearOff(SceneObject wing, int side)
    {
        wing.Active = false;
        Sound("ui_impact");
        var debris = rig.ThrowWing(side, speed: 200);
        rig.NewSequence()
            .Wait(0.05f)
            .Append(() => KingRig.SlowDownWingDebris(debris))
            .Append(Scene.Tweens.PunchPosition(Object, new(10 * side, 0), 1));
    }

    private void DropKing()
    {
        // A deadly hit leaves the sweat running, so it is stopped here.
        EndSweatDrops();
        Sound("king_end_roar");
        rig.spriteTransform.Active = false;
        // The seven points of the last burst blow a second time, 0.5 s after the first. The span
        // starts at index 10, so the list must not be shorter than that.
        foreach (var point in explosionPoints.AsSpan(NUMBER_DELAYED_EXPLOSIONS)) explosion.Copy(null, OnBody(point));
        emptyPan.Launch(OnBody(new(0, -60)), new(-100, 420));
        kingFall.Launch(OnBody(new(0, -30)), new(-100, 150));
        cutlery.Launch(OnBody(new(30, -30)), new(50, 50));
        crown.Launch(OnBody(new(3, 10)), new(100, 200));
    }

    /// <summary>Undoes his death, or as much of it as there has been.</summary>
    private void Repair()
    {
        EndCogs();
        rig.ToggleSoot(false);
        rig.RestoreWingsDebris();
        rig.spriteTransform.Active = rig.leftWingGO.Active = rig.rightWingGO.Active = true;
    }
}
