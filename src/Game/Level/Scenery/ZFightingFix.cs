namespace Plinder;

/// <summary>Gives sprites that lie at one depth an order of their own, the same in every picture.</summary>
public sealed class ZFightingFix : Component
{
    public float zThreshold = 0.0001f;

    protected override void Started() => RandomizePositionZ();

    public void RandomizePositionZ() => Object.Depth += Chance.Range(0, zThreshold);
}
