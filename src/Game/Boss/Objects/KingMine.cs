using System.Numerics;
using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// A kitchen timer under a propeller. It drops, hovers, shows how far it will reach, and goes off: first near, then far.
/// Until then the player can push it away.
/// </summary>
public sealed class KingMine : Component
{
    public const float DEFAULT_DROP_TIME = 0.5f;
    public const string MOVE_UP_SEQUENCE_ID = "MOVE_UP_SEQUENCE_ID";
    private const byte COLLIDE_WALKS_LAYER = Layers.missile;
    private const float NearRange = 48, FarRange = 96, NearTime = 0.45f, FarTime = 0.15f;
    private const float hoverTime = 1, triggeringTime = 1, triggeringDelay = 0.1f, explosionTime = 0.8f;
    private const float moveUpAmount = 30, moveUpTime = 0.8f;
    private const float PushTime = 0.1f, BounceTime = 0.05f;

    /// <summary>
    /// The blast asks how far off the player's middle is. The ring leaves room for the rest of him: who stands outside it lives.
    /// </summary>
    private const float HisReach = 8, RingRadius = FarRange + HisReach;
    private const int RingDots = 72;
    private const float FillRow = 4, FillAlpha = 0.3f;
    private const int Burning = 2;

    /// <summary>In its drop time it falls from the King's claw to where its blast reaches the arena's floor.</summary>
    private const float Gravity = 155;

    private static readonly Func<float, float> moveUpCurve = Ease.OutQuad;
    private static readonly Template half = Loose("king.timer.half", spin: 600);
    private static readonly Template propeller = Loose("king.timer.propeller", spin: 200);

    // Fireballs are 56 across: these rings of them end where the blast ends. They burn as long as they kill, which is two of
    // their drawings. The near ones never get to the smoke, which would say that it is over.
    private static readonly Template nearBlast = Blast(Burning, NearTime, (0, 1), (22, 7));
    private static readonly Template farBlast = Blast(Look.All("blast").Length, FarTime, (0, 1), (40, 8), (78, 16));

    public float pushForce = 150;

    /// <summary>For trying it out: the blast looks for this in place of the player.</summary>
    public SceneObject? playerDummy;

    private readonly Body rb2d = new() { GravityScale = Gravity, Freeze = Freeze.Angle };
    private readonly CircleCollider shape = new(10);
    private readonly SceneObject looks = new("looks"), warningGO = new("reach");
    /// <summary>Rows of a disc in the ring. It grows with the time, and is as large as the first burst when that comes.</summary>
    private readonly List<Plate> fill = [];
    private readonly WaveMovement hover = new() { waveEffect = new(0.15f, 1.5f, Vector3.UnitY) };
    private readonly Animator mineAnim = Switch("Triggering", "king.timer", "king.timer.ringing");
    private readonly Animator propellarAnim = Switch("TurnOn", "king.timer.propeller", "king.timer.propeller");
    private bool activated, exploded, isPushed, isBouncing, hurtboxActive;
    private float explodeRange;
    private Vector2 currentDirection;

    public static readonly Template Template = new("king_mine", o =>
    {
        var mine = new KingMine();
        mine.looks
            .Add(mine.hover)
            .Add(Part("king.timer.propeller", Ply.Loose, 0, 10).Add(mine.propellarAnim))
            .Add(Part("king.timer", Ply.Loose).Add(mine.mineAnim));
        foreach (var dot in Ring(RingRadius, RingDots)) mine.warningGO.Add(Playing("king.timer.reach", Ply.Loose, dot.X, dot.Y));
        for (float y = FillRow / 2 - RingRadius; y < RingRadius; y += FillRow)
        {
            var row = Warning(0, FillRow);
            row.Alpha = FillAlpha;
            mine.fill.Add(row);
            mine.warningGO.Add(new SceneObject("fill").At(0, y).Add(row));
        }
        // On its way down it meets nobody but the player.
        o.In(Layers.melee)
            .Add(mine.rb2d)
            .Add(mine.shape)
            .Add(mine)
            .Add(mine.looks)
            .Add(mine.warningGO.Off());
    });

    /// <param name="drawings">How many of a fireball's are shown.</param>
    /// <param name="seconds">How long it burns.</param>
    private static Template Blast(int drawings, float seconds, params (float Radius, int Count)[] rings)
        => new("king_mine_blast", o =>
    {
        float fps = Burning / seconds;
        o.Add(new DestroyAfterTime { time = drawings / fps });
        foreach (var place in rings.SelectMany(ring => Ring(ring.Radius, ring.Count)))
            o.Add(Playing("blast", Ply.Blast, place.X, place.Y, fps: fps));
    });

    private static IEnumerable<Vector2> Ring(float radius, int count) =>
        from i in Enumerable.Range(0, count)
        let angle = MathF.Tau * i / count
        select Vector2.Round(new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * radius);

    protected override void Started() => Activate(DEFAULT_DROP_TIME);

    public void TestActivate() => Activate(0);

    /// <summary>Only the first call counts.</summary>
    public void Activate(float dropTime)
    {
        if (activated) return;
        activated = true;
        propellarAnim.Set("TurnOn", true);
        propellarAnim.Speed = 0;
        NewSequence()
            .Wait(dropTime)
            .Append(StopDrop)
            .Append(MoveUp)
            .Wait(hoverTime)
            .Insert(dropTime / 2, SpeedUp(propellarAnim, to: 2, seconds: 0.25f))
            .Then(StopAndTriggerExplosion);
    }

    private Sequence NewSequence() => Scene.Tweens.Sequence(Object).InGameTime();

    private Tween SpeedUp(Animator animator, float to, float seconds)
        => Scene.Tweens.Value(animator, () => animator.Speed, speed => animator.Speed = speed, to, seconds);

    private void StopDrop()
    {
        ToggleWaves(true);
        Object.Layer = COLLIDE_WALKS_LAYER;
        rb2d.GravityScale = 0;
        StopMovement();
    }

    private void ToggleWaves(bool activate)
    {
        if (activate) hover.StartWaveEffect();
        else hover.EndWaveEffect();
    }

    private void StopMovement() => rb2d.Velocity = default;

    private void MoveUp()
        => Scene.Tweens.MoveY(Object, moveUpAmount, moveUpTime)
            .Relative()
            .Ease(moveUpCurve)
            .Named(MOVE_UP_SEQUENCE_ID)
            .InGameTime();

    // ---- it goes off

    private void StopAndTriggerExplosion()
    {
        mineAnim.Set("Triggering", true);
        ShowWarningRadius();
        Sound("bomb_warning");
        NewSequence()
            .Append(SpeedUp(mineAnim, 4, triggeringTime))
            .Wait(triggeringDelay)
            .Then(Explode);
    }

    private void ShowWarningRadius()
    {
        warningGO.Active = true;
        Scene.Tweens.Value(Object, () => 0, Fill, NearRange + HisReach, triggeringTime + triggeringDelay)
            .Ease(Ease.Linear)
            .InGameTime();
    }

    private void Fill(float radius)
    {
        foreach (var row in fill)
        {
            float y = row.Object.LocalPosition.Y;
            row.Size = new(2 * MathF.Round(MathF.Sqrt(MathF.Max(0, radius * radius - y * y))), FillRow);
        }
    }

    private void HideWarningRadius() => warningGO.Active = false;

    private void Explode()
    {
        HurtboxSequence();
        StopMovement();
        shape.On = false;
        ShakeView(seconds: 0.5f, strength: 2.5f);
        Sound("bomb_explosion");
        Scene.Tweens.Kill(MOVE_UP_SEQUENCE_ID);
        exploded = true;
        ShowExplosion(nearBlast);
        NewSequence()
            .Wait(0.1f)
            .Append(HideWarningRadius)
            .Append(HideMine)
            .Append(SpawnParts)
            .Wait(explosionTime)
            .Then(ClearExplosion);
    }

    private void HurtboxSequence()
    {
        (hurtboxActive, explodeRange) = (true, NearRange);
        NewSequence()
            .Wait(NearTime)
            .Append(Widen)
            .Wait(FarTime)
            .Then(() => hurtboxActive = false);
    }

    private void Widen()
    {
        explodeRange = FarRange;
        ShowExplosion(farBlast);
    }

    private void ShowExplosion(Template blast) => blast.Copy(null, Position);

    private void HideMine() => looks.Active = false;

    private void SpawnParts()
    {
        half.Launch(Position, new(-250, 200));
        half.Launch(Position, new(250, 200)).LocalScale = new(-1, 1);
        propeller.Launch(Position, new(-150, 400));
    }

    /// <summary>The fireballs and the parts end by themselves.</summary>
    private void ClearExplosion() => Object.Destroy();

    protected override void FrameStep()
    {
        if (hurtboxActive && Clock.Runs) CheckPlayerExplosion();
        if (Scene.Keys.Pressed("H") && DebugCanvas.IsActive() && !exploded) Push(Vector2.One.Normalized());
    }

    private void CheckPlayerExplosion()
    {
        if ((playerDummy ?? Player.instance?.Object) is not { } target) return;
        if (Vector2.Distance(target.Position, Position) >= explodeRange) return;
        if (Player.instance is { } player) player.StartDeath(forceDeath: false);
        else Scene.Log.Line("KILL PLAYER!");
    }

    // ---- pushed about

    protected override void CollisionBegan(Collision collision) => CheckCollision(collision);

    private void CheckCollision(Collision collision)
    {
        if (exploded) return;
        byte layer = collision.Other.Object.Layer;
        if (layer == Layers.player && !isPushed) Push((Position - collision.Point(0)).Normalized());
        if (layer is Layers.scenery or Layers.CloudPlatform && collision.Held && !isBouncing) BounceWalk(collision.Normal);
    }

    private void Push(Vector2 direction)
    {
        isPushed = true;
        Scene.Tweens.Kill(MOVE_UP_SEQUENCE_ID);
        ChangeMovement(direction);
        Scene.Tweens.After(this, PushTime, EndPush);
    }

    private void EndPush() => isPushed = false;

    private void BounceWalk(Vector2 normal)
    {
        isBouncing = true;
        currentDirection = Vector2.Reflect(currentDirection, normal);
        Scene.Tweens.After(this, BounceTime, EndBounce);
    }

    private void EndBounce()
    {
        isBouncing = false;
        if (!exploded) ChangeMovement(currentDirection);
    }

    private void ChangeMovement(Vector2 direction)
    {
        currentDirection = direction;
        rb2d.Velocity = direction * pushForce;
    }
}
