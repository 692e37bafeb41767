namespace Plinder.Engine;

/// <summary>The same throws at every start, so an effect always sounds the same.</summary>
internal struct Dice(int seed)
{
    private uint state = (uint)seed * 2654435761 + 12345;

    /// <summary>-1 to 1.</summary>
    public float Next()
    {
        state = state * 1664525 + 1013904223;
        return state / 2147483648f - 1;
    }
}
