/*
 * Prints figures on the composed chunk files and on the days that use them. Run builds one Survey,
 * whose constructor reads the text of each plan into a dictionary by path; the Tell methods then
 * work from that dictionary, the cores and the calendar. The calendar holds paths, and each must
 * be a key of the dictionary or the lookup throws. A dry run takes its texts from the composer's
 * first choice where there is one, and leaves out the figures on difficulty.
 */
namespace Plinder.Chunks;

/// <summary>
/// The command "survey": how varied and how hard the tower is, over all files and all days, each figure beside its aim.
/// </summary>
sealed class Survey
{
    /// <summary>
    /// Both enemy limits are themselves allowed: 2 and 4 pass, 1 and 5 are counted as outside.
    /// </summary>
    const int Week = 7, FewestEnemies = 2, MostEnemies = 4;
    const int MostTold = 15;
    /// <summary>A day is told in so many parts, from its foot to its top.</summary>
    const int PartsOfADay = 8;

    /// <param name="Idea">Its first core; empty without one.</param>
    sealed record Made(ChunkPlan Plan, string Text, string Idea, Receipt? Receipt);

    readonly List<Core> cores = CoreFile.ReadAll(CoreFile.Folder);
    readonly List<string[]> calendar = Meetings.RealDays();
    readonly Dictionary<string, Made> files;

    Survey(bool dry)
    {
        // Without a dry run composer is null, so Text goes to the disk. It also does so when a dry
        // run finds no first choice, so the file must exist then too.
        var composer = dry ? new Composer(new Styles(Composition.Drawings), cores, new Meetings(calendar)) : null;
        string Text(ChunkPlan plan) => composer?.FirstChoice(plan) is { } first
            ? ProofMark.Put(first.Text, first.Told)
            : File.ReadAllText(Composition.FileOf(plan.Path));
        files = ChunkCatalogue.All.Where(Composer.Makes).ToDictionary(plan => plan.Path, plan => Read(plan, Text(plan)));
    }

    public static int Run(Options options)
    {
        var survey = new Survey(options.Dry);
        survey.TellFiles();
        survey.TellNames();
        survey.TellDays();
        survey.TellRepeats();
        if (!options.Dry) survey.TellDifficulty();
        return 0;
    }

    /// <summary>
    /// Further cores in the text are ignored. A null receipt is kept, and TellDifficulty counts it
    /// as a file that was not weighed.
    /// </summary>
    static Made Read(ChunkPlan plan, string text)
        => new(plan, text, Composition.CoresIn(text).FirstOrDefault(""), Receipt.Of(text));

    static void Tell(string what, string figure, string aim = "") => Console.WriteLine($"{what,-50}{figure,12}   {aim}");

    static void Tell(string what, IEnumerable<string> names)
    {
        string[] all = [.. names];
        Tell(what, $"{all.Length}", all.Length == 0 ? "" : "aim 0: " + string.Join(' ', all.Take(60)));
    }

    void TellFiles()
    {
        var cored = files.Values.Where(file => file.Idea != "").ToList();
        var uses = cored.CountBy(file => file.Idea).ToList();
        Tell("composed files", $"{files.Count}");
        Tell("cores in them", $"{uses.Count}");
        Tell("files without a core", $"{files.Count - cored.Count}", "aim 0");
        // Each layout is allowed once and the rest are counted: three files of one layout add 2.
        Tell("files that are like another",
            $"{files.Count - files.Values.DistinctBy(file => Composition.Layout(file.Text)).Count()}", "aim 0");
        Tell($"cores in more than {Dealer.MostFilesOfACore} files",
            uses.Where(use => use.Value > Dealer.MostFilesOfACore).Select(use => $"{use.Key}:{use.Value}"));

        // The kind is null for a core without a role, and the lookup gives null for an unknown
        // name. Null equals no kind, so the rows may add up to less than the files with a core.
        var roles = cores.ToDictionary(core => core.Name, core => core.Role?.Is);
        foreach (var kind in Enum.GetValues<Role.Kind>())
            Tell($"files whose core is: {kind}", $"{cored.Count(file => roles.GetValueOrDefault(file.Idea) == kind)}");
    }

    void TellNames()
    {
        // Distinct comes first, so a piece met on many days counts once below, and a file that no
        // day uses is left out.
        var met = calendar.SelectMany(day => day).Distinct().Select(path => ChunkFile.Read(files[path].Text, path)).ToList();
        var tiles = met.SelectMany(file => file.Entries.OfType<ChunkLayer>())
            .SelectMany(layer => layer.Tiles)
            .Select(tile => tile.Name);
        Tell("enemies in no piece of any day",
            EnemyCell.Keys.Except(met.SelectMany(file => file.Header.Enemies).SelectMany(names => names)));
        DayView.Start(Globals.FIRST_DAY);       // some templates can only be built in a running game
        Tell("objects in no piece of any day", Placeable.Names().Except(tiles));

        int[] crowds = [.. met.Select(file => file.Header.Enemies.Count).Where(enemies => enemies > 0)];
        Tell("pieces with enemies", $"{crowds.Length}");
        Tell($"those with fewer than {FewestEnemies}", $"{crowds.Count(enemies => enemies < FewestEnemies)}", "aim 0");
        Tell($"those with more than {MostEnemies}", $"{crowds.Count(enemies => enemies > MostEnemies)}", "aim 0");
    }

    void TellDays()
    {
        var days = calendar.ConvertAll(day => Array.ConvertAll(day, path => files[path].Idea));

        // Averages how many pieces of a day have a core from the days just before. The first days
        // lack a full window and are skipped: with 7, day 7 is the first and is held against days
        // 0 to 6. The calendar must be longer than the window, or this throws.
        double SeenWithin(int before) => Enumerable.Range(before, days.Count - before)
            .Average(day => days[day].Count(days.GetRange(day - before, before).SelectMany(ideas => ideas).ToHashSet().Contains));
        double inARow = days.Count(ideas => ideas.Zip(ideas.Skip(1)).Any(pair => pair.First == pair.Second)) / (double)days.Count;
        Tell("days", $"{days.Count}");
        // Cores A B A A are 4 pieces with 2 distinct cores, so that day adds 2.
        double again = days.Average(ideas => ideas.Length - ideas.Distinct().Count());
        Tell("a core comes again in its day", $"{again:0.00} times", "aim under 2.5");
        Tell("days on which one comes twice in a row", $"{inARow:0%}", "aim under 15%");
        Tell("a day's cores that came yesterday", $"{SeenWithin(1):0.0}", "aim under 3");
        Tell("a day's cores that came within a week", $"{SeenWithin(Week):0.0}", "aim under 12");
    }

    /// <summary>The elements that need more cores, and at which difficulty.</summary>
    void TellRepeats()
    {
        // Within a day the first piece of a core is free and each further one is a repeat,
        // credited to the first element of its own plan.
        var repeats = calendar
            .SelectMany(day => day.Select(path => files[path]).GroupBy(file => file.Idea).SelectMany(same => same.Skip(1)))
            .GroupBy(file => Element.Of(file.Plan)[0])
            .OrderByDescending(again => again.Count());
        Console.WriteLine($"\n{"most repeats",-30}{"a day",8}{"cores",8}   of them in files of difficulty");
        foreach (var again in repeats.Take(MostTold))
        {
            var parts = again.CountBy(file => file.Plan.Difficulty).OrderByDescending(part => part.Value)
                .Select(part => $"{part.Key}: {part.Value / (double)again.Count():0%}");
            int drawn = cores.Count(core => core.Serves.Contains(again.Key));
            // The rate is spread over the whole calendar: 0.500 is one repeat in two days on
            // average.
            Console.WriteLine(
                $"{again.Key,-30}{again.Count() / (double)calendar.Count,8:0.000}{drawn,8}   {string.Join("  ", parts)}");
        }
    }

    void TellDifficulty()
    {
        Console.WriteLine();
        Tell("files that were not weighed", $"{files.Values.Count(file => file.Receipt == null)}", "aim 0: compose them");
        var weighed = files.Values.Where(file => file.Receipt != null).ToList();
        if (weighed is []) return;
        Tell("files with another core than they were dealt", $"{weighed.Count(file => file.Idea != file.Receipt!.Dealt)}");
        TellShown("files whose way up is proven needed", Role.Kind.Way);
        TellShown("files whose danger crosses the fruit line", Role.Kind.Danger);

        Console.WriteLine($"\n{"blind climbs that arrive",-26}{"files",6}{"aim",10}{"mean",6}"
            + $"{"in aim",8}{"in band",9}{"none",6}{"half or more",14}");
        foreach (var aim in Band.Aims)
        {
            // A file joins the row whose name its receipt carries. Empty rows are skipped, as
            // Average throws on no shares.
            var group = weighed.FindAll(file => file.Receipt!.Aim == aim.Name);
            if (group is []) continue;
            float[] shares = [.. group.Select(file => file.Receipt!.Share)];
            // The band of the first plan stands for the whole group, so its column holds only
            // while files with one aim share a band.
            var band = Band.Of(group[0].Plan);
            double Part(Func<float, bool> test) => shares.Count(test) / (double)shares.Length;
            Console.WriteLine($"{aim.Name,-26}{shares.Length,6}{$"{aim.Least * 100:F0}-{aim.Most:0%}",10}{shares.Average(),6:0%}"
                + $"{Part(share => aim.Misses(share) == 0),8:0%}{Part(share => band.Misses(share) == 0),9:0%}"
                + $"{Part(share => share == 0),6:0%}{Part(share => share >= 0.5),14:0%}");
        }
        TellCourseOfADay();
        TellMisses(weighed);

        void TellShown(string what, Role.Kind kind)
        {
            var such = weighed.FindAll(file => cores.Find(core => core.Name == file.Idea)?.Role?.Is == kind);
            Tell(what, $"{such.Count(file => file.Receipt!.RoleShown)}", $"of {such.Count}");
        }
    }

    /// <summary>The elements that lack a core for some difficulty.</summary>
    static void TellMisses(List<Made> weighed)
    {
        // Sorting by the sum lets many small misses outrank one large one. Files inside their band
        // are dropped first, so the shares printed are only those that miss.
        var misses = weighed.Where(file => Band.Of(file.Plan).Misses(file.Receipt!.Share) > 0)
            .GroupBy(file => $"{Element.Of(file.Plan)[0]}, {Band.Of(file.Plan).Name}")
            .OrderByDescending(group => group.Sum(file => Band.Of(file.Plan).Misses(file.Receipt!.Share)));
        Console.WriteLine("\nfurthest outside their band");
        foreach (var group in misses.Take(MostTold))
            Console.WriteLine($"{group.Key,-40}{string.Concat(group.Select(file => $"{file.Receipt!.Share,5:0%}"))}");
    }

    /// <summary>The first pieces of a day should be kind, and the last a test.</summary>
    void TellCourseOfADay()
    {
        // Integer division sorts the pieces into parts 0 to 7: in a day of 20, indexes 0 to 2 give
        // part 0 and index 19 gives 152 / 20 = 7. A file counts again on each day that uses it. A
        // part that gets no weighed piece is left out of the line, without a gap.
        var parts =
            from day in calendar
            from piece in day.Index()
            let receipt = files[piece.Item].Receipt
            where receipt != null
            group receipt.Share by piece.Index * PartsOfADay / day.Length into part
            orderby part.Key
            select $"{part.Average(),5:0%}";
        Console.WriteLine($"\nthe same through a day, from its foot to its top: {string.Concat(parts)}");
    }
}
