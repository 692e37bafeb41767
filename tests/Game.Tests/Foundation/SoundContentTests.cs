/*
 * Checks the sound content against the game's own source and calendar. The game's source is read
 * as plain text for sound names, so it must still lie beside the tests when they run. The
 * remaining tests ask the loaded content itself: themes and days go through the static
 * Level.currentTheme to a tune name, and effects are measured one by one.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Plinder.Sounds;

namespace Plinder.Tests;

public partial class SoundContentTests
{
    /// <summary>
    /// Group 1 takes a literal first argument, group 2 a literal assigned to soundName. A name put
    /// together at run time is not found.
    /// </summary>
    [GeneratedRegex("""(?:[pP]lay\w*(?:Sound|SFX|Music)\w*|stopSound|isSFXPlaying)\(\s*"(\w+)"|\bsoundName = "(\w+)";""")]
    private static partial Regex Played();

    /// <summary>
    /// The compiler fills in the path of this source file, and three steps up from its folder lies
    /// the root.
    /// </summary>
    private static string Game([CallerFilePath] string here = "")
        => Path.Combine(Path.GetDirectoryName(here)!, "../../../src/Game");

    /// <summary>An unknown name is silent and nobody notices.</summary>
    [Fact]
    public void Whatever_the_game_plays_exists()
    {
        // One of the two groups is empty in each match, so joining them gives the name. An empty
        // set would pass the second assertion, hence the check for "jump".
        var played = Directory.GetFiles(Game(), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => Played().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value + match.Groups[2].Value).ToHashSet();
        Assert.Contains("jump", played);
        Assert.DoesNotContain(played, name => !Outside.Sounds.Has(name));
    }

    [Fact]
    public void Every_theme_has_a_tune()
    {
        foreach (var theme in Level.AllThemes)
        {
            Level.currentTheme = theme;
            Assert.Contains(new Level().getMusicNameForTheme()!, Outside.Sounds.TuneNames);
        }
    }

    [Fact]
    public void A_new_day_has_a_new_tune()
    {
        var level = new Level();
        var tunes = Enumerable.Range(0, 366).Select(i => new DateTime(2027, 1, 1).AddDays(i)).ToDictionary(day => day, day =>
        {
            Level.currentTheme = level.CalculateTheme(day);
            return level.getMusicNameForTheme();
        });
        // The first day has no day before it in the dictionary, so it is skipped. The 366 days
        // reach 1 January 2028 and so cover the turn of the year.
        var repeats = tunes.Keys.Skip(1).Where(day => tunes[day] == tunes[day.AddDays(-1)]);
        Assert.Equal([], repeats.Select(day => $"{day:d.M.}"));
    }

    [Fact]
    public void Effects_are_as_loud_as_asked_and_end_without_a_click() => Assert.Empty(
        Outside.Sounds.EffectNames.AsParallel().Select(name => (name, report: Measures.Of(Outside.Sounds, name)))
            .Where(sound => sound.report.Wrong).Select(sound => $"{sound.name} {sound.report.Lines}"));
}
