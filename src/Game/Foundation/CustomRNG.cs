namespace Plinder;

/// <summary>
/// The generator that decides every level of every day. Its arithmetic is part of the game's content: with one other
/// digit in it, all towers since 2016 are different ones.
/// </summary>
public sealed class CustomRNG
{
    public int last;

    public void initSeed(int s) => last = s;

    /// <summary>0 to 32767.</summary>
    public int getRandomInt()
    {
        var stepped = Step(last);
        last = (int)(stepped & 0x7FFFFFFF);
        return Output(stepped);
    }

    /// <summary>From min to below max. Equal bounds give 0, and still cost a draw.</summary>
    public int Range(int min, int max) => HalvernUtils.wrapIntToRange(getRandomInt(), min, max);

    /// <summary>What a fresh generator with this seed would draw first.</summary>
    public int getSeededRandom(int seed) => Output(Step(seed));

    public int getSeededRange(int seed, int min, int max) => HalvernUtils.wrapIntToRange(getSeededRandom(seed), min, max);

    private static uint Step(int state) => unchecked((uint)state * 1103515245u + 12345u);

    private static int Output(uint stepped) => (int)(stepped >> 16) & 0x7FFF;
}
