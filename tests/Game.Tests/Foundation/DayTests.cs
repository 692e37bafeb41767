/*
 * Pins how the game turns the clock into a day, and that day into a saved key, a random seed, an
 * update number and an event. A StoppedClock stands in Outside.Clock, so a test sets the time by
 * hand, calls Globals and reads the outcome from Outside.Prefs or the generators.
 */
using System.Globalization;

namespace Plinder.Tests;

public class DayTests
{
    private readonly StoppedClock clock = new(new DateTime(2020, 2, 29, 10, 0, 0));

    public DayTests()
    {
        Statics.Reset();
        Outside.Clock = clock;
    }

    [Theory]
    [InlineData("2016-05-11 09:00", 0, "2016-05-11 09:00")]
    [InlineData("2015-01-01 12:00", 0, "2016-05-11 00:00")]
    [InlineData("2016-04-25 10:00", 1, "2016-05-16 10:00")]
    public void Today_is_never_before_the_first_day(string now, int lookAhead, string today)
    {
        // A time before the first day becomes midnight of 11 May 2016. A DFPL of 1 looks 21 days
        // ahead and keeps the hour: 25 April 10:00 becomes 16 May 10:00.
        clock.Now = Date(now);
        Outside.Prefs.SetInt("DFPL", lookAhead);
        Assert.Equal(Date(today), Globals.getCurrentTime());
    }

    [Fact]
    public void Opening_the_game_plays_today_and_keeps_its_result()
    {
        Globals.UpdateDate();
        // The default of -1 tells a stored 0 from a missing key: opening the day must write the 0.
        Assert.Equal(0, Outside.Prefs.GetInt("200229", -1));
        Assert.Equal((20200229, 20200229), (Globals.levelRNG.last, Globals.enemyRNG.last));

        PlayerPrefsUtil.SetInt("200229", 3);
        Globals.UpdateDate();
        Assert.Equal(3, Outside.Prefs.GetInt("200229"));
        Assert.True(Globals.IsThisDateCompleted(clock.Now));

        clock.Now = clock.Now.AddDays(1);
        // A text where a number belongs must survive UpdateDate, which may write its 0 only on a
        // day with nothing saved.
        Outside.Prefs.SetString("200301", "platinum");      // from a newer game
        Globals.UpdateDate();
        Assert.Equal("platinum", Outside.Prefs.GetString("200301"));
    }

    [Theory]
    [InlineData("2016-07-03 18:00", 2)]
    [InlineData("2016-07-02 18:00", 0)]
    [InlineData("2016-11-01 00:00", 6)]
    [InlineData("2026-01-01 00:00", 9)]
    public void The_evening_before_an_update_counts_as_its_day(string played, int update)
    {
        // 3 July 18:00 already gives update 2, while 2 July 18:00 still gives 0.
        Globals.lastPlayedDay = Date(played);
        Assert.Equal(update, Globals.getUpdateNumber());
    }

    [Fact]
    public void An_event_lasts_until_midnight()
    {
        Globals.lastPlayedDay = Date("2020-02-29 23:59");
        Assert.True(Globals.IsCurrentDateWithingInclusiveRange(Globals.PLINDER_DATE, Globals.PLINDER_DATE));
        Assert.True(Globals.IsCurrentDateOnPlinderEvent());
        Assert.False(Globals.IsCurrentDateAfterPlinderEvent());
    }

    [Fact]
    public void Day_keys_ignore_the_calendar_of_the_player()
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            // The Thai culture counts Buddhist years, in which 2016 is 2559, so a key formatted by
            // the current culture would begin with 59.
            CultureInfo.CurrentCulture = new CultureInfo("th-TH");
            Assert.Equal("160511", Globals.DayKey(Globals.FIRST_DAY));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    private static DateTime Date(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture);
}
