/*
 * Turns his state into what is seen. UpdateGraphics first settles his facing, then lets death and
 * return, a pipe, a bubble or the finish claim the picture; failing those, the current animator
 * draws him. The facing kept in his scale is read back to aim his run and to mirror jump puffs and
 * skid marks. Marks circulate: a getter takes one from its stack or copies a template, and
 * removeBasicAnim puts it back. The last methods let treadmills, tornados and speed limits act on
 * his body.
 */
namespace Plinder;

/// <summary>Where he looks, what picture he shows, and the dust he raises.</summary>
public sealed partial class Player
{
    private const int skidGap = 13;
    /// <summary>
    /// Indexed by the number of Direction, as is the array below: 0 is LEFT, 1 RIGHT, 2 NONE.
    /// Reordering the enum would turn him the wrong way.
    /// </summary>
    private static readonly Vector2[] directionVector = [new(-1, 1), new(1, 1), new(0, 0)];
    private static readonly Direction[] inverseDirection = [Direction.RIGHT, Direction.LEFT, Direction.NONE];

    public required Particles dust, jumpEffect, doubleJumpEffect, deathEffect, deathTrail, mudSplashEffect, toxicCloudEffect;
    public required ConstantParticles periodicFootDust;
    public Particles.FadeOutData mudParticleFadeData = new() { time = 0.6f }, gasParticleFadeData = new() { time = 1 };
    private readonly Stack<SceneObject> _skidAnimCache = [], _snowAnimCache = [];
    private int _slidAnimGap;

    private void UpdateGraphics()
    {
        UpdateFruitEffects();
        CheckDirection();
        // UpdateDeath comes first because it also drives dying and return forward; the other two
        // are mere flags.
        if (UpdateDeath() || pipeStuck || inBubble) return;
        if (beaming)
        {
            rb.Velocity = default;
            currentPlayerAnimator.UpdateFinishAnimation();
            return;
        }
        currentPlayerAnimator.UpdateGraphics();
        if (frameCount % 2 == 0 && !bottomColliding && !_iceSliding && AnySide) DustFromWall();
    }

    private void DustFromWall()
    {
        // Mirrored offsets put the dust at the touched side: about 3 to 7 left of his middle, or
        // as far right of it.
        int x = leftColliding ? Chance.Range(-3, 1) - 4 : Chance.Range(-1, 3) + 4;
        dust.Add(Position + new Vector2(x, Chance.Range(-3, 3) + 4), default,
                friction: 1, scale: 1, deltaScale: 1, lifeTime: Chance.Range(40, 60), accy: 0, depth: 3);
    }

    // ---- facing: only his scale knows it

    private void CheckDirection()
    {
        if (!ShouldCheckDirection()) return;
        // In the air a wall outranks speed: he looks away from it. Otherwise a speed of 10 or less
        // leaves his facing alone, so that he doesn't flicker when nearly still.
        if (leftColliding && !bottomColliding) ChangeDirection(Direction.RIGHT);
        else if (rightColliding && !bottomColliding) ChangeDirection(Direction.LEFT);
        else if (MathF.Abs(rb.Velocity.X) > 10) ChangeDirection(rb.Velocity.X > 0 ? Direction.RIGHT : Direction.LEFT);
    }

    /// <summary>
    /// In a cable his facing must last, since ExitCableFlags takes his running direction from it.
    /// IsInCable stays true for a moment after he jumps out.
    /// </summary>
    public bool ShouldCheckDirection() => !pipeStuck && !isMuscleYolkPreparing && !IsInCable() && !inBubble;
    public void ChangeDirection(Direction direction) => Object.LocalScale = directionVector[(int)direction];

    public void ChangeDirectionVelocity(Direction direction)
    {
        ChangeDirection(direction);
        // Needs the new facing, so the turn must come first.
        currentHorizontalVelocity = HorizontalVelocity * SignOf(Object.LocalScale.X);
        SetSpeedX(currentHorizontalVelocity);
    }

    public void ToggleDirection() => ChangeDirection(GetDirectionInverse(GetPlayerDirection()));

    public Directions.Direction GetDirection()
        => Object.LocalScale == directionVector[0] ? Directions.Direction.LEFT
        : Object.LocalScale == directionVector[1] ? Directions.Direction.RIGHT : Directions.Direction.NONE;

    /// <summary>
    /// Never NONE: whatever differs from (1, 1), even in height alone, counts as LEFT.
    /// </summary>
    public Direction GetPlayerDirection() => Object.LocalScale == directionVector[1] ? Direction.RIGHT : Direction.LEFT;
    public Direction GetCurrentDirection() => Object.LocalScale.X switch
    {
        -1 => Direction.LEFT,
        1 => Direction.RIGHT,
        _ => Direction.NONE,
    };
    /// <summary>
    /// The enum's number, 0 or 1, and not a sign to multiply a speed by.
    /// </summary>
    public float GetPlayerDirectionValue() => (float)GetPlayerDirection();
    public static Vector2 GetDirectionVector(Direction direction) => directionVector[(int)direction];
    public static Direction GetDirectionInverse(Direction direction) => inverseDirection[(int)direction];

    // ---- particles

    private static float In((float From, float To) range) => Chance.Range(range.From, range.To);

    /// <summary>Some particles around him: how many, where from his middle, how fast, mirrored or not, how long.</summary>
    public void EmitParticle(Particles particles, int count,
        (float, float) x, (float, float) y, (float, float) xSpeed, (float, float) ySpeed,
        float scale, float lifeTime, float accy, Particles.FadeOutData fade = default)
        => EmitParticleExt(particles, count, x, y, xSpeed, ySpeed, scale, lifeTime, Position, accy, fade);

    public void EmitParticle(Particles particles, int count, (float, float) x, (float, float) y, float scale = 1)
        => EmitParticle(particles, count, x, y, xSpeed: default, ySpeed: default, scale, lifeTime: 1, accy: 0);

    private void EmitDust(int count, (float, float) x, (float, float) y, (float, float) xSpeed, (float, float) ySpeed)
        => EmitParticle(dust, count, x, y, xSpeed, ySpeed, scale: 1, lifeTime: 1, accy: 0);

    public void EmitParticleExt(Particles particles, int count,
        (float, float) x, (float, float) y, (float, float) xSpeed, (float, float) ySpeed,
        float scale, float lifeTime, Vector2 position, float accy, Particles.FadeOutData fade = default)
    {
        // Each particle draws its own place and speed. A range with equal ends gives a fixed
        // value, as EmitCross uses it.
        for (int i = 0; i < count; i++)
            particles.Add(fade, position + new Vector2(In(x), In(y)),
                new Vector2(In(xSpeed), In(ySpeed)), friction: 1, scale, deltaScale: 1, lifeTime, accy, depth: 1);
    }

    public void EmitJumpPuff()
        => jumpEffect.Add(Position + new Vector2(8 * Object.LocalScale.X, -8),
            default, friction: 1, Object.LocalScale.X, deltaScale: 1, lifeTime: 1, accy: 0, depth: 1);

    // ---- marks on ice and snow: finished ones wait to be used again

    /// <summary>At most one mark in 13 calls, and none when he is slow. 0 is a floor, 90 and -90 are walls.</summary>
    public void EmitSkidMark(Vector2 place, float angle)
    {
        // A slow call returns before the count is raised, so only calls at speed 50 or more bring
        // the next mark nearer.
        if (rb.Velocity.Length() < 50 || ++_slidAnimGap < skidGap) return;
        _slidAnimGap = 0;
        var s = Object.LocalScale;
        // A vertical speed of 0 counts as falling. With angle 90, rising gives turn -90 and scale
        // (1, -1), falling gives 90 and (1, 1).
        var (turn, x, y) = (angle, rb.Velocity.Y > 0) switch
        {
            (0, _) => (0f, -s.X, 1f),
            ( > 0, true) => (-angle, 1, -1),
            ( < 0, true) => (angle, 1, s.Y),
            ( > 0, false) => (angle, 1, 1),
            _ => (-angle, s.X, -1),
        };
        var mark = getSkidAnim();
        mark.LocalAngle = turn;
        // On a floor x is against his facing: looking right, the mark lies 5 behind him.
        mark.Position = place + new Vector2(5 * x, 0);
        mark.LocalScale = new Vector2(x, y);
        mark.Get<BasicAnim>()?.init();
        // A reused mark is inactive until here, so it never shows at its former place.
        mark.Active = true;
    }

    /// <summary>
    /// A reused mark still has its old place, turn and scale and is inactive; the caller sets all
    /// that.
    /// </summary>
    public SceneObject getSkidAnim() => _skidAnimCache.TryPop(out var old) ? old : IceSkid.Copy(null, Position);
    public SceneObject getSnowAnim() => _snowAnimCache.TryPop(out var old) ? old : SnowMeltAnim.Copy(null, Position);

    public void removeBasicAnim(SceneObject effect)
    {
        effect.Active = false;
        // The name picks the stack, so copies must keep the template's name in theirs.
        if (effect.Name.Contains("IceSkid")) _skidAnimCache.Push(effect);
        else if (effect.Name.Contains("SnowMeltAnim")) _snowAnimCache.Push(effect);
        else effect.Destroy();
    }

    // ---- pushed and held by others

    public void onTreadmill(float xPos)
    {
        // With X frozen, only the tween carries him along.
        rb.Freeze = Freeze.X | Freeze.Angle;
        Scene.Tweens.MoveX(Object, xPos, 0.5f);
    }

    /// <summary>
    /// StartDeath calls this too, so that no frozen X outlasts a death.
    /// </summary>
    public void releaseFromTreadmill() => rb.Freeze = Freeze.Angle;
    public void EnterTornado() => isOnTornado = true;
    public void ExitTornado() => isOnTornado = false;
    public void PushUpwards(float upwardsForce) => rb.Push(new Vector2(0, upwardsForce));
    /// <summary>
    /// A limit of 40 turns -70 into -40. A negative limit makes Clamp throw.
    /// </summary>
    public void RestrictHorizontalSpeed(float restrictedSpeed)
        => SetSpeedX(Math.Clamp(rb.Velocity.X, -restrictedSpeed, restrictedSpeed));
    /// <summary>
    /// The sign comes from his motion, not from his facing.
    /// </summary>
    public void ResetHorizontalSpeed() => SetSpeedX(horizontalVelocity * SignOf(rb.Velocity.X));
}
