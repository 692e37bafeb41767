using System.Diagnostics;

namespace Plinder.Chunks;

/// <summary>The commands that climb whole days from the start to the cup, and tell all that went wrong on the way.</summary>
static class Climbs
{
    const string WithFruit = "fruit";
    const int Celebration = 10 * 60;        // frames

    /// <summary>The words are days, and perhaps "fruit".</summary>
    public static int Run(Options options)
    {
        if (options.Words.Except([WithFruit]).ToList() is not [_, ..] days)
            throw new UsageException("climb needs a day, as in 2021-03-07");
        bool allFruit = options.Words.Contains(WithFruit);
        return Math.Min(days.Count(day => !Climb(day, allFruit, today: null, out _, grade: options.Grade)), 1);
    }

    /// <summary>For the program: <c>--day 2021-03-07 --taps FILE</c> shows the climb in its window.</summary>
    public static int Record(string day, string file, string language)
    {
        if (Languages.OfCode(language) < 0) throw new UsageException($"{language} is no language of the game, as de is");
        bool sound = Climb(day, allFruit: false, DateTime.Today, out var presses, language);
        if (presses.Count > 0) File.WriteAllLines(file, presses);
        return sound ? 0 : 1;
    }

    /// <summary>The program borrows them from a font. For the length of a talk it only matters that they are there.</summary>
    public static string[] BlankChineseLetters()
        => [.. Texts.ChineseSigns().SelectMany(sign => new[] { $"@ text.{sign} 1x1", "." })];

    static bool Climb(
        string date, bool allFruit, DateTime? today, out List<string> presses, string language = "en", Grade? grade = null)
    {
        var day = Options.Day(date);
        var (watch, log) = (Stopwatch.StartNew(), new GameLog());
        var climb = Climber.Find(DayRig.Start(day, log, today, language: language, grade: grade), allFruit);

        // Only a fresh game is believed.
        var rig = DayRig.Start(day, log, today, language: language, grade: grade);
        var lines = presses = [];
        rig.Pressed += place => lines.Add(FormattableString.Invariant($"{rig.Scene.Clock.Frames + 1} tap {place.X} {place.Y}"));
        bool up = climb.Witness?.Replay(rig, allFruit) ?? false;
        var outcome = up
            ? $"up after {rig.Scene.Clock.Frames / 60} s, {rig.Player.fruitsPickedUp} of {rig.Player.fruitsTotalCount} fruit"
            : climb.Arrives ? $"the same taps gave another game, which ends at {rig.Tell(rig.Player.Position)}"
            : climb.Trouble;
        for (int i = 0; i < Celebration; i++) rig.Scene.RunFrame();
        rig.Scene.Unload();

        Console.WriteLine(
            $"{date} {Level.currentTheme}: {outcome}; searched {climb.Frames} frames in {watch.Elapsed.TotalSeconds:F0} s");
        foreach (var line in log.Faults.Concat(log.Warnings)) Console.WriteLine($"  ! {line}");
        return up && log.Faults.Count == 0;
    }
}
