/*
 * Offers each kind of fruit small and big, and places it on its path in each physics step unless a
 * pull moves it or it was stopped.
 */
namespace Plinder;

/// <summary>Rides its chunk's path; without one it stands still.</summary>
public sealed class FruitOnPath : FruitBase
{
    public static readonly Template[] Templates =
    [
        .. Enumerable.Range(0, 6).Select(k => Make($"fruit{k}path", k, big: false, () => new FruitOnPath(), rides: true)),
        .. Enumerable.Range(0, 6).Select(k => Make($"fruit{k}big", k, big: true, () => new FruitOnPath(), rides: true)),
    ];

    protected override void Started()
    {
        base.Started();
        ComeInFrontOfCables();
    }

    protected override void PhysicsStep()
    {
        if (FliesToPlayer(playerPull)) return;
        // PlaceOf may return null; then the place noted by the base in Started is used.
        if (_magnetiseToTransform && _targetTransform.Exists()) FlyToTarget(1);
        else if (!stopped) Object.LocalPosition = OnPath.PlaceOf(Object) ?? originalPosition;
    }
}
