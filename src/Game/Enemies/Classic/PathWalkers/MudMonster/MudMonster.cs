namespace Plinder;

/// <summary>The types of the <see cref="MudMonsterOnPath"/>.</summary>
public static class MudMonster
{
    public enum State { NONE, INITIAL, DOWN, EMERGE, ACTIVE, UNEMERGE }

    /// <param name="moveSpeed">Units a second.</param>
    /// <param name="rotationSpeed">Degrees in a step.</param>
    public readonly record struct StateData(int moveSpeed, float rotationSpeed);
}
