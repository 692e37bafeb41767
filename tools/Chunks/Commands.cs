/*
 * Takes the command line, finds the command by its first word and returns a number that is 0 when
 * all went well. Run catches the errors that a user can cause, Choose matches the words against
 * one pattern for each command, and Look decides further by what kind of file or day it was given.
 * The same switch also serves the workers that some commands start for themselves, so both sides
 * of such a command meet here.
 */
namespace Plinder.Chunks;

/// <summary>All paths count from the project's root, where the tool is started.</summary>
static class Commands
{
    /// <summary>
    /// Kept by hand: nothing ties this text to the patterns in Choose, so a new command or switch
    /// has to be told here too. The words that start a worker are left out. The indentation of the
    /// closing quotes is cut from each line.
    /// </summary>
    const string Help = """
        Switches may stand anywhere. --grade mild, middle or sharp shows or plays all pieces so: look, check, prove, hands,
        strangers, climb.

        check FILE [CORE...]     plays the cores of a file and lists their faults; --rules only reads them, --fresh forgets
                                 what passed before, --as ENEMY tries them with this one of their family, --jobs N
        look PNG FILE [CORE...]  draws cores as the game does; --mirrored, --without (its way up),
                                 --as ENEMY, --theme NAME
        look XML FILE CORE       saves one core as a chunk file, which the program puts above its start: --tool chunk=XML
        look PNG XML...          chunk files in place of cores
        look PNG DAY...          whole days, as in 2021-03-07, and a list of their pieces with core and foot; --dry takes the
                                 first choices of "compose" in place of the files, --screens shows them view by view, with
                                 the whole backdrop
        days NAME [PNG]          the nearest days with this enemy, trap group or template, and its pieces on the first of them
        compose [NAME...]        makes all chunk files, or those whose path contains a name or whose element it is; --jobs N;
                                 --fresh weighs and proves the unchanged ones too
        prove [NAME...]          replays the taps stored in all chunk files, or those whose path contains a name, and searches
                                 where they fail; --write stores new taps, --fresh proves all again, --jobs N
        watch [NAME...]          leaves all pieces alone, climbs them, and lets him run without a press, and lists who jams,
                                 trembles, sits in rock or stands still for good, with place and second; --jobs N
        hands DAY | NAME...      lets a good, an average and a weak player climb the pieces of a day, or those whose path
                                 contains a name, and lists where and by what they die; ! marks a missed aim; --jobs N;
                                 a year, as in 2027, is each piece of its days once; FILE [CORE...] are cores that stand
                                 alone, before "compose"
        strangers DAY | NAME...  lets players in who see these pieces for the first time, and lists where they find no way on;
                                 a year and FILE [CORE...] as with hands, --jobs N; --tries lists where they need more than four
                                 tries, of days only in the first eight pieces
        ambushes DAY | NAME...   lets somebody tap at random in the mild ones of these pieces, and lists where he lands and dies
                                 before he can press, and where most jumps up end at a foe; a year and FILE [CORE...] as with
                                 hands, --jobs N
        survey                   how varied and how hard all files and days are, from the marks of the files;
                                 --dry takes the first choices of "compose" in place of the files, unweighed and unproven
        climb DAY... [fruit]     climbs whole days, as in 2021-03-07, to the cup, and lists what went wrong
        play COUNT | DAY...      plays days at random, with any character and power-up, and lists what went wrong and what does
                                 not come to rest as it was; --jobs N
        start                    starts every day of the calendar, and lists its warnings; --jobs N
        record DAY FILE [LANG]   plays one, and writes his presses down: the program shows them with --day DAY --taps FILE;
                                 talks take their time, so name the language that it will speak, as in de, unless it is en
        """;

    /// <summary>
    /// Gives 0 for help that was asked for and 1 for help that is shown because no pattern fits, so
    /// a script can tell a mistyped command from a question.
    /// </summary>
    public static int Run(string[] args)
    {
        // Looked for before the options are read, so it works beside words and switches that
        // Options would refuse.
        if (args.Contains("--help"))
        {
            Console.WriteLine(Help);
            return 0;
        }
        // The options are read inside the try, so that their errors too end as one plain line and
        // a 1. Exceptions of other kinds pass through with their stack trace, since they point to
        // a fault in the program and not in what was typed.
        try { return Choose(new Options(args)); }
        catch (Exception e) when (e is ContentException or UsageException or FileNotFoundException or DirectoryNotFoundException)
        {
            return Tell(e.Message);
        }
    }

    /// <summary>
    /// The number of words decides as much as the first one: [_, ..] asks for at least one more, so
    /// "hands" alone falls through to the help, while "prove" alone is passed on with an empty
    /// list. Each command gets the options with its own name cut from Words and all else unchanged.
    /// A Worker pattern takes its word alone, and the types given to Serve must be those that the
    /// command gives to Workers.Map: "play-days" reads a RandomPlayCommand.Question and answers
    /// with a List&lt;string&gt;, just as Ask expects.
    /// </summary>
    static int Choose(Options options) => options.Words switch
    {
        ["check", var file, .. var cores] => CheckCommand.Run(file, options with { Words = cores }),
        [CheckCommand.Worker] => Workers.Serve<CheckCommand.Question, CoreCheck.Verdict>(CheckCommand.Check),
        ["look", var picture, .. [_, ..] what] => Look(picture, options with { Words = what }),
        ["days", var name, .. var picture] => DayView.Find(name, picture.FirstOrDefault()),
        ["compose", .. var names] => Composition.Run(options with { Words = names }),
        [Composition.Worker] => Workers.Serve<Trial, Trial.Outcome>(trial => trial.Run()),
        ["prove", .. var names] => ProveCommand.Run(options with { Words = names }),
        [ProveCommand.Worker] => Workers.Serve<ProveCommand.Question, Review>(ProveCommand.Answer),
        ["watch", .. var names] => WatchCommand.Run(options with { Words = names }),
        [WatchCommand.Worker] => Workers.Serve<string, List<string>>(WatchCommand.Answer),
        ["hands", .. [_, ..] what] => HandsCommand.Run(options with { Words = what }),
        [HandsCommand.Worker] => Workers.Serve<HandsCommand.Question, List<Life>>(HandsCommand.Play),
        ["strangers", .. [_, ..] what] => StrangersCommand.Run(options with { Words = what }),
        [StrangersCommand.Worker] => Workers.Serve<HandsCommand.Question, List<Stranger.Stay>?>(StrangersCommand.Play),
        [StrangersCommand.TriesWorker] => Workers.Serve<HandsCommand.Question, List<Newcomer.Stay>?>(StrangersCommand.Try),
        ["ambushes", .. [_, ..] what] => AmbushesCommand.Run(options with { Words = what }),
        [AmbushesCommand.Worker] => Workers.Serve<HandsCommand.Question, List<string>>(AmbushesCommand.Find),
        ["survey"] => Survey.Run(options),
        ["climb", .. var days] => Climbs.Run(options with { Words = days }),
        ["play", .. [_, ..] days] => RandomPlayCommand.Play(options with { Words = days }),
        ["start"] => RandomPlayCommand.Start(options with { Words = [] }),
        [RandomPlayCommand.Worker] => Workers.Serve<RandomPlayCommand.Question, List<string>>(RandomPlayCommand.Answer),
        ["record", var day, var file] => Climbs.Record(day, file, "en"),
        ["record", var day, var file, var language] => Climbs.Record(day, file, language),
        _ => Tell(Help),
    };

    /// <summary>
    /// Returns the 1 itself, so that a pattern in Choose and the catch in Run can each end with it
    /// in one expression.
    /// </summary>
    static int Tell(string text)
    {
        Console.WriteLine(text);
        return 1;
    }

    /// <summary>
    /// Relies on Choose for at least one word after the picture; words[0] would throw without it.
    /// </summary>
    static int Look(string picture, Options options)
    {
        var words = options.Words;
        // Without the first word, which is the file that holds the cores. Days and chunk files get
        // the full options instead, because there the first word is one of the things to show.
        var cores = options with { Words = words[1..] };
        // The first test that fits wins, and only the first word is tested: if it is a day, all
        // the others must be days too. "look a.png b.xml" draws a chunk file, "look a.xml FILE
        // CORE" writes one, and whatever is left is drawn as cores. The extensions are compared
        // with their case, so ".XML" counts as neither.
        if (Options.FindDay(words[0]) != null) DayView.SaveDays(picture, [.. words.Select(Options.Day)], options);
        else if (Path.GetExtension(words[0]) == ".xml") PieceView.SaveFiles(picture, options);
        else if (Path.GetExtension(picture) == ".xml") PieceView.SaveText(picture, words[0], cores);
        else PieceView.SaveCores(picture, words[0], cores);
        // Reached only if nothing was thrown; failures leave as exceptions and get their number in
        // Run.
        return 0;
    }
}
