/*
 * Pins the exact output of both random generators and of the integer wrapping, since levels drawn
 * from a date must come out alike on each run. CustomRNG keeps its state in last, which the tests
 * set directly or through initSeed before they compare a sequence of draws.
 */
namespace Plinder.Tests;

public class GeneratorTests
{
    [Theory]
    [InlineData(20160511, new[] { 15349, 23974, 2438, 22828, 4182 }, 274099896)]
    [InlineData(20200229, new[] { 4320, 13638, 15730, 7442, 12548 }, null)]
    public void A_day_draws_the_same_numbers_for_ever(int seed, int[] expected, int? state)
    {
        var generator = new CustomRNG();
        generator.initSeed(seed);
        Assert.Equal(expected, expected.Select(_ => generator.getRandomInt()));
        if (state != null) Assert.Equal(state, generator.last);
    }

    [Fact]
    public void Ranges_wrap_the_draw_and_an_empty_one_still_costs_it()
    {
        var generator = new CustomRNG { last = 20160511 };
        // These are the draws of the first test taken modulo 10: 15349 gives 9, 23974 gives 4,
        // 2438 gives 8.
        Assert.Equal([9, 4, 8, 8, 2], Enumerable.Range(0, 5).Select(_ => generator.Range(0, 10)));

        generator.last = 20160511;
        // The seeded draw leaves the state alone. The empty range then uses up 15349, so the next
        // plain draw is 23974.
        Assert.Equal(15349, generator.getSeededRandom(20160511));
        Assert.Equal(0, generator.Range(7, 7));
        Assert.Equal(23974, generator.getRandomInt());
    }

    [Fact]
    public void A_negative_state_steps_like_its_unsigned_twin_and_leaves_no_negative_one()
    {
        var generator = new CustomRNG { last = -1 };
        // 4294967295 * 1103515245 + 12345 = 3191464396 (mod 2^32)
        const uint stepped = 3191464396;
        // The shift must be unsigned: 3191464396 >> 16 is 48697, and its low 15 bits give 15929.
        // The state kept is 1043980748, the low 31 bits.
        Assert.Equal((int)(stepped >> 16) & 0x7FFF, generator.getRandomInt());
        Assert.Equal((int)(stepped & 0x7FFFFFFF), generator.last);
    }

    /// <summary>
    /// The upper bound is exclusive, so 5 in 0 to 5 wraps to 0, and an empty range gives 0. Bounds
    /// in reverse order have fixed results too. The last row matters because int.MinValue % -1 can
    /// overflow in C#.
    /// </summary>
    [Theory]
    [InlineData(7, 0, 5, 2)]
    [InlineData(-1, 0, 5, 4)]
    [InlineData(5, 0, 5, 0)]
    [InlineData(0, 3, 6, 3)]
    [InlineData(2, 3, 6, 5)]
    [InlineData(123, 4, 4, 0)]
    [InlineData(1, 5, 2, 1)]
    [InlineData(5, 5, 2, 8)]
    [InlineData(7, 5, 2, 10)]
    [InlineData(int.MinValue, 0, -1, 1)]
    public void Whole_numbers_wrap(int value, int min, int max, int expected) =>
        Assert.Equal(expected, HalvernUtils.wrapIntToRange(value, min, max));

    [Fact]
    public void The_second_generator_keeps_its_signed_shifts()
    {
        CustomRandom.SetSeed(0);
        Assert.Equal([597902826, 458295558, 1779455562], Enumerable.Range(0, 3).Select(_ => CustomRandom.GetRandomNumber()));
    }
}
