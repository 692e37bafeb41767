namespace Plinder;

/// <summary>A second generator, seeded anew with every level. No rule of the game draws from it.</summary>
public static class CustomRandom
{
    private static int x, y, z, w;

    static CustomRandom() => SetSeed(0);

    public static void SetSeed(int value) => (x, y, z, w) = (123456789, 362436069, 521288629, unchecked(value + 88675123));

    public static int GetRandomNumber()
    {
        var t = x ^ (x << 11);
        t ^= t >> 8;    // signed shifts, here and below, unlike the textbook's
        (x, y, z, w) = (y, z, w, w ^ (w >> 19) ^ t);
        return w;
    }

    public static int Range(int min, int max)
    {
        var span = max - min;
        if (span == 0) return min;
        var drawn = GetRandomNumber() % span + min;
        if (drawn < min) drawn += span;
        return drawn;
    }
}
