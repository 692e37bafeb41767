/*
 * Moves a pooled puff without gravity for half a second, through the frame step of its base class.
 * A directed puff sets out fast and keeps its direction in a field; the first step at 0.05 seconds
 * or later swaps the throw for a slow drift and clears the field, so this happens once per throw.
 */
namespace Plinder;

/// <summary>A puff of the ailing engine.</summary>
public sealed class KingSmoke() : KingDebris("king.smoke", gravity: 0, DEACTIVATE_TIME)
{
    public const float DEACTIVATE_TIME = 0.5f, INITIAL_SPEED = 100, NORMAL_SPEED = 10;
    private const float BurstTime = 0.05f;

    /// <summary>Where it is being thrown, until it slows down.</summary>
    private Directions.Direction burst;

    public static readonly Template Template = new("king_smoke", o =>
    {
        new KingSmoke().BuildOn(o);
        o.Add(new Animator().Clip("fades", "king.smoke"));
    });

    /// <summary>Hangs beside a point.</summary>
    public void Init(ObjectPool parentPool, Vector2 spawnPos, Vector2 extraPos)
        => SetOut(parentPool, Beside(spawnPos, extraPos, RandomSide()));

    /// <summary>Is thrown down and aside, and drifts on.</summary>
    public void InitDirection(ObjectPool parentPool, Vector2 spawnPos, Directions.Direction direction)
    {
        SetOut(parentPool, spawnPos);
        velocity = GetForce(direction, INITIAL_SPEED);
        burst = direction;
    }

    /// <summary>
    /// Each axis draws its own share: at speed 100 the puff sinks at 50 to 100 units a second.
    /// </summary>
    public static Vector2 GetForce(Directions.Direction direction, float speed)
        => new Vector2(Chance.Range(0.5f, 1) * Directions.GetOrientationValue(direction), -Chance.Range(0.5f, 1)) * speed;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (burst == Directions.Direction.NONE || Age < BurstTime) return;
        // The base step has already moved the puff, so the drift shows from the next frame.
        velocity = GetForce(burst, NORMAL_SPEED);
        burst = Directions.Direction.NONE;
    }
}
