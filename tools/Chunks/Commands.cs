using System.Globalization;

namespace Plinder.Chunks;

/// <summary>All paths count from the project's root, where the tool is started.</summary>
static class Commands
{
    const string Help = """
        check FILE [CORE...]     plays the cores of a file and lists their faults; --rules only reads them, --fresh forgets
                                 what passed before, --as ENEMY tries them with this one of their family, --jobs N
        look PNG FILE [CORE...]  draws cores as the game does; --mirrored, --mild, --without (its way up),
                                 --as ENEMY, --theme NAME
        look PNG XML...          the same for chunk files
        look PNG DAY...          whole days, as in 2021-03-07; --dry takes the first choices of "compose" in place of the files,
                                 --screens shows them view by view, with the whole backdrop
        days NAME [PNG]          the latest days with this enemy, trap group or template, and its pieces on the first of them
        compose [NAME...]        makes all chunk files, or those whose path contains a name or whose element it is; --jobs N;
                                 --fresh weighs and proves the unchanged ones too
        prove [NAME...]          replays the taps stored in all chunk files, or those whose path contains a name, and searches
                                 where they fail; --write stores new taps, --fresh proves all again, --jobs N
        watch [NAME...]          leaves all pieces alone, climbs them, and lets him run without a press, and lists who jams,
                                 trembles, sits in rock or stands still for good, with place and second; --jobs N
        survey                   how varied and how hard all files and days are, from the marks of the files;
                                 --dry takes the first choices of "compose" in place of the files, unweighed and unproven
        climb DAY... [fruit]     climbs whole days, as in 2021-03-07, to the cup, and lists what went wrong
        play COUNT | DAY...      plays days at random, with any character and power-up, and lists what went wrong; --jobs N
        start                    starts every day of the calendar, and lists its warnings; --jobs N
        record DAY FILE [LANG]   plays one, and writes his presses down: the program shows them with --day DAY --taps FILE;
                                 talks take their time, so name the language that it will speak, as in de, unless it is en
        """;

    public static int Run(string[] args)
    {
        try { return Choose(args); }
        catch (Exception e) when (e is ContentException or UsageException or FileNotFoundException or DirectoryNotFoundException)
        {
            return Tell(e.Message);
        }
    }

    static int Choose(string[] args) => args switch
    {
        ["check", var file, .. var rest] => CheckCommand.Run(file, new Options(rest)),
        [CheckCommand.Worker] => Workers.Serve<CheckCommand.Question, CoreCheck.Verdict>(CheckCommand.Check),
        ["look", var picture, var what, .. var rest] => Look(picture, what, rest),
        ["days", var name, .. var picture] => DayView.Find(name, picture.FirstOrDefault()),
        ["compose", .. var rest] => Composition.Run(new Options(rest)),
        [Composition.Worker] => Workers.Serve<Trial, Trial.Outcome>(trial => trial.Run()),
        ["prove", .. var rest] => ProveCommand.Run(new Options(rest)),
        [ProveCommand.Worker] => Workers.Serve<ProveCommand.Question, Review>(ProveCommand.Answer),
        ["watch", .. var rest] => WatchCommand.Run(new Options(rest)),
        [WatchCommand.Worker] => Workers.Serve<string, List<string>>(WatchCommand.Answer),
        ["survey", .. var rest] => Survey.Run(new Options(rest)),
        ["climb", .. var days] => Climbs.Run(days),
        ["play", .. var rest] => RandomPlayCommand.Play(new Options(rest)),
        ["start", .. var rest] => RandomPlayCommand.Start(new Options(rest)),
        [RandomPlayCommand.Worker] => Workers.Serve<RandomPlayCommand.Question, List<string>>(RandomPlayCommand.Answer),
        ["record", var day, var file] => Climbs.Record(day, file, "en"),
        ["record", var day, var file, var language] => Climbs.Record(day, file, language),
        _ => Tell(Help),
    };

    static int Tell(string text)
    {
        Console.WriteLine(text);
        return 1;
    }

    static int Look(string picture, string what, string[] rest)
    {
        static DateTime? Day(string word)
            => DateTime.TryParseExact(word, "yyyy-MM-dd", null, DateTimeStyles.None, out var day) ? day : null;
        var all = new Options([what, .. rest]);
        if (Day(what) != null)
            DayView.SaveDays(
                picture, [.. all.Words.Select(word => Day(word) ?? throw new UsageException($"{word} is no day"))], all);
        else if (Path.GetExtension(what) == ".xml") PieceView.SaveFiles(picture, all);
        else PieceView.SaveCores(picture, what, new Options(rest));
        return 0;
    }
}
