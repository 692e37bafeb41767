/*
 * Moves a small fruit that has no path. Each physics step picks one motion: the player's pull
 * first, then the pull to an object, else hovering about the starting place unless it was stopped.
 * FruitBase keeps the state of both pulls; this class adds their speeds.
 */
namespace Plinder;

/// <summary>Bobs gently in its place.</summary>
public sealed class Fruit : FruitBase
{
    public enum Type { NONE = -1, STRAWBERRY, APPLE, BANANA, CHERRY, KIWI, ORANGE, Length }

    public static readonly Template[] Templates =
    [
        .. Enumerable.Range(0, 6).Select(k => Make($"fruit{k}", k, big: false, () => new Fruit(), rides: false)),
    ];

    public float playerMagnetSpeed = playerPull;
    /// <summary>Logs how far a pull to an object has come.</summary>
    public bool printing;
    private bool fastMoving;

    public static Type GetRandomType() => (Type)Chance.Range(0, (int)Type.Length);

    protected override void Started()
    {
        base.Started();
        // The base switches it off when its chunk number is above the unlocked checkpoint.
        if (!Object.Active) ComeInFrontOfCables();
    }

    protected override void PhysicsStep()
    {
        if (FliesToPlayer(playerMagnetSpeed)) return;
        if (_magnetiseToTransform && _targetTransform.Exists())
        {
            FlyToTarget(fastMoving ? 2 : 1);
            if (printing) Scene.Log.Line($"{_journeyFraction}");
        }
        else if (!stopped) Object.LocalPosition = Hovering.At(originalPosition, Clock.Game);
    }

    public void magnetiseFruitToTransform(SceneObject target, bool fast)
    {
        magnetiseFruitToTransform(target);
        // During the player's pull the base refuses the target, and the old speed stays.
        if (_magnetiseToTransform) fastMoving = fast;
    }

    public override void reset()
    {
        // A speed set before Started survives an early reset.
        if (started) playerMagnetSpeed = playerPull;
        base.reset();
    }
}
