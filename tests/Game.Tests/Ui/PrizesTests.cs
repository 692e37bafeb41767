/*
 * Checks how the four cup flags follow from a day's saved result and change with a new win. A
 * result is stored under its date as yyMMdd, and a result of n marks the first n cups as counted.
 * The flags live in the preferences and belong to no date, so loading a day has to replace what
 * another day left there.
 */
namespace Plinder.Tests;

/// <summary>The flags "bb", "sb", "gb", "fb": 0 not won, 1 won, 2 counted.</summary>
public class PrizesTests
{
    public PrizesTests()
    {
        Statics.Reset();
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14, 12, 0, 0));
    }

    /// <summary>
    /// Reads and writes the four flags as digits in the order bb, sb, gb, fb, so "2100" means the
    /// first is counted, the second won and the others are not.
    /// </summary>
    private static string Flags
    {
        get => string.Concat(new[] { "bb", "sb", "gb", "fb" }.Select(flag => Outside.Prefs.GetInt(flag)));
        set
        {
            foreach (var (flag, i) in new[] { "bb", "sb", "gb", "fb" }.Select((f, i) => (f, i))) Outside.Prefs.SetInt(flag,
            value[i] - '0');
        }
    }

    /// <summary>
    /// A missing result clears the flags just like 0. Results outside 0 to 4 are ignored and leave
    /// "1212" as it was.
    /// </summary>
    [Theory]
    [InlineData(null, "0000")]
    [InlineData(0, "0000")]
    [InlineData(2, "2200")]
    [InlineData(4, "2222")]
    [InlineData(-1, "1212")]
    [InlineData(5, "1212")]
    public void A_day_that_is_started_brings_its_cups_as_counted(int? result, string expected)
    {
        Flags = "1212";
        if (result != null) Outside.Prefs.SetInt("190203", result.Value);
        Prizes.LoadTrophies(new DateTime(2019, 2, 3));
        Assert.Equal(expected, Flags);
    }

    [Fact]
    public void The_first_new_cup_of_a_date_does_not_count_the_old_ones_again()
    {
        Outside.Prefs.SetString("bankedday", "220913");
        Outside.Prefs.SetInt("190203", 1);
        Prizes.LoadTrophies(new DateTime(2019, 2, 3));
        Prizes.ResetBankOnNewDay();
        // This cup was loaded as counted and must stay 2, although the bank has just been reset
        // for a new day. Only "sb" goes from 0 to 1.
        Prizes.Win("bb");
        Prizes.Win("sb");
        Assert.Equal("2100", Flags);
    }

    [Fact]
    public void Cups_of_another_day_do_not_stand_for_todays()
    {
        Outside.Prefs.SetString("bankedday", "220914");
        Outside.Prefs.SetInt("220914", 1);
        Flags = "2221";                     // gold with all fruit on some other day, the fruit not looked at yet
        // Today's result of 1 keeps the first cup, and the counted ones of the other day fall to
        // 0. A cup that is won but not yet counted survives, unlike in LoadTrophies.
        Prizes.LoadTodaysTrophies();
        Assert.Equal("2001", Flags);
    }

    [Fact]
    public void Each_cup_has_two_points_of_the_bar()
        => Assert.Equal("BRONZE BRONZE SILVER SILVER GOLD GOLD FRUIT FRUIT", string.Join(' ',
        from point in Enumerable.Range(0, 10)
        from cup in Enum.GetValues<ScoringSystem.TrophyCup>()
        where ScoringSystem.ArePointsCorrectForTrophy(cup, point)
        select cup));
}
