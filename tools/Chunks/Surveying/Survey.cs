/*
 * Prints figures on the composed chunk files, on the days up to today and on the days still to
 * come. The constructor reads each plan's text into a dictionary by path and hands it to both sets
 * of days, so it must be filled before they are made. Run then calls the Tell methods, which work
 * from this state. Repeats are judged by the coming days alone, names by past and coming together,
 * and difficulty by the weighed files, which a dry run leaves out.
 */
namespace Plinder.Chunks;

/// <summary>
/// The command "survey": how varied and how hard the tower is, over all files and all days, each figure beside its aim.
/// </summary>
sealed class Survey
{
    const int MostEnemies = 4;
    /// <summary>
    /// Caps the rows of a table. TellMisses also halves it for the files shown in a row: 15 / 2
    /// gives 7.
    /// </summary>
    const int MostTold = 15;
    /// <summary>Three grades that lie closer together are one.</summary>
    const float FlatSlope = 0.08f;

    readonly List<Core> cores = CoreFile.ReadAll(CoreFile.Folder);
    readonly SurveyedDays past, coming;
    readonly Dictionary<string, SurveyedFile> files;

    Survey(bool dry, DateTime today)
    {
        var composer = dry ? new Composer(new Styles(Composition.Drawings), cores, Meetings.OfRealDays(), Composition.Read) : null;
        string Text(ChunkPlan plan) => composer?.FirstChoice(plan) is { } first
            ? ProofMark.Put(first.Text, first.Told)
            : File.ReadAllText(Composition.FileOf(plan.Path));
        var heights = cores.ToDictionary(core => core.Name, core => core.Height);
        files = ChunkCatalogue.All.Where(Composer.Makes)
            .ToDictionary(plan => plan.Path, plan => SurveyedFile.Read(plan, Text(plan), heights));
        // One range ends with today and the other starts with tomorrow, so no day is asked for in
        // both.
        past = new("past", RealDay.Between(Globals.FIRST_DAY, today), files);
        coming = new("coming", RealDay.Between(today.AddDays(1), Meetings.LastDay), files);
    }

    /// <summary>
    /// Returns 0 whatever the figures say; neither a missed aim nor the warning about the dealt
    /// days fails the command.
    /// </summary>
    public static int Run(Options options)
    {
        var survey = new Survey(options.Dry, DateTime.Today);
        survey.TellFiles();
        survey.TellNames();
        SurveyedDays.Tell(survey.past, survey.coming);
        survey.TellRepeats();
        if (!options.Dry) survey.TellDifficulty();
        if (Meetings.IsNearlyOver(DateTime.Today))
            Console.WriteLine("\n! Less than a year of dealt days is left: move the dates in Meetings, and compose.");
        return 0;
    }

    static void Tell(string what, string figure, string aim = "") => Console.WriteLine($"{what,-50}{figure,12}   {aim}");

    /// <summary>
    /// The figure counts all names, but at most 60 are printed. The names are copied to an array
    /// first, so a lazy query runs once.
    /// </summary>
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
        Tell("files that are like another",
            $"{files.Count - files.Values.DistinctBy(file => Composition.Layout(file.Text)).Count()}", "aim 0");
        Tell($"cores in more than {Dealer.MostFilesOfACore} files",
            uses.Where(use => use.Value > Dealer.MostFilesOfACore).Select(use => $"{use.Key}:{use.Value}"));

        // A core without a role gives null, which equals no kind, so its files are in none of the
        // rows.
        var roles = cores.ToDictionary(core => core.Name, core => core.Role?.Is);
        foreach (var kind in Enum.GetValues<Role.Kind>())
            Tell($"files whose core is: {kind}", $"{cored.Count(file => roles.GetValueOrDefault(file.Idea) == kind)}");
    }

    void TellNames()
    {
        // Hides the field of that name: below, files are only those that some day uses. Union
        // drops duplicates, so a file met both before and after today counts once.
        var files = past.Files.Union(coming.Files).ToList();
        var met = files.ConvertAll(file => ChunkFile.Read(file.Text, file.Plan.Path));
        var tiles = met.SelectMany(file => file.Entries.OfType<ChunkLayer>())
            .SelectMany(layer => layer.Tiles)
            .Select(tile => tile.Name);
        Tell("enemies in no piece of any day",
            EnemyCell.Keys.Except(met.SelectMany(file => file.Header.Enemies).SelectMany(names => names)));
        DayView.Start(Globals.FIRST_DAY);       // some templates can only be built in a running game
        Tell("objects in no piece of any day", Placeable.Names().Except(tiles));

        int[] crowds = [.. met.Select(file => file.Header.Enemies.Count).Where(enemies => enemies > 0)];
        Tell("pieces with enemies", $"{crowds.Length}");
        // Zip pairs each file with its own parsed text because ConvertAll keeps the order. A
        // single enemy is allowed at difficulty "0", and a piece with none is not counted at any.
        int lonely = files.Zip(met).Count(file => file.First.Plan.Difficulty != "0" && file.Second.Header.Enemies.Count == 1);
        Tell("those with only one, above the first flag", $"{lonely}", "aim 0");
        Tell($"those with more than {MostEnemies}", $"{crowds.Count(enemies => enemies > MostEnemies)}", "aim 0");
    }

    /// <summary>The elements that need more cores, and at which difficulty.</summary>
    void TellRepeats()
    {
        // A core that comes three times in a day adds two repeats, each under the first element of
        // its own plan.
        var repeats = coming.Days
            .SelectMany(day => day.GroupBy(piece => piece.File.Idea).SelectMany(same => same.Skip(1)))
            .Select(piece => piece.File)
            .GroupBy(file => Element.Of(file.Plan)[0])
            .OrderByDescending(again => again.Count());
        Console.WriteLine($"\n{"most repeats to come",-30}{"a day",8}{"cores",8}   of them in files of difficulty");
        foreach (var again in repeats.Take(MostTold))
        {
            var parts = again.CountBy(file => file.Plan.Difficulty).OrderByDescending(part => part.Value)
                .Select(part => $"{part.Key}: {part.Value / (double)again.Count():0%}");
            int drawn = cores.Count(core => core.Serves.Contains(again.Key));
            // Without coming days there are no repeats either, so this division is not reached
            // with a count of 0.
            Console.WriteLine(
                $"{again.Key,-30}{again.Count() / (double)coming.Days.Count,8:0.000}{drawn,8}   {string.Join("  ", parts)}");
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

        Console.WriteLine($"\n{"blind climbs that arrive",-26}{"files",6}{"aim",10}{"mean",6}{"in aim",8}{"none",6}");
        // A plan can have several bands, and its file then counts in the row of each, so the rows
        // can add up to more than the weighed files. A file picked for a band must have a share at
        // that grade, or Value throws.
        foreach (var band in Band.All)
        {
            var shares = weighed.FindAll(file => Band.Of(file.Plan).Contains(band))
                .ConvertAll(file => file.ShareAt(band.Grade)!.Value);
            if (shares is []) continue;
            double Part(Func<float, bool> test) => shares.Count(test) / (double)shares.Count;
            Console.WriteLine($"{band.Name,-26}{shares.Count,6}{$"{band.Least * 100:F0}-{band.Most:0%}",10}"
                + $"{shares.Average(),6:0%}{Part(share => band.Misses(share) == 0),8:0%}{Part(share => share == 0),6:0%}");
        }
        TellMisses(weighed);
        // Files with one share have no slope and are left out. Each of the others must stay under
        // the limit: 0.30, 0.35 and 0.37 spread 0.07 and pass, while one file with 0.30 and 0.40
        // takes its core off the list.
        var flat = weighed.Where(file => file.Receipt!.Shares.Length > 1).GroupBy(file => file.Idea)
            .Where(core => core.All(file => file.Receipt!.Shares.Max() - file.Receipt.Shares.Min() < FlatSlope))
            .Select(core => core.Key);
        Console.WriteLine();
        Tell("cores that are as hard when mild as when sharp", flat);

        void TellShown(string what, Role.Kind kind)
        {
            var such = weighed.FindAll(file => cores.Find(core => core.Name == file.Idea)?.Role?.Is == kind);
            Tell(what, $"{such.Count(file => file.Receipt!.RoleShown)}", $"of {such.Count}");
        }
    }

    /// <summary>The elements that lack a core for some difficulty.</summary>
    static void TellMisses(List<SurveyedFile> weighed)
    {
        // One measure serves to filter the files, to order the groups and to order the files
        // within them, so the three agree.
        static float Miss(SurveyedFile file) => Band.Cost(Band.Of(file.Plan), file.Receipt!.Shares);
        var misses = weighed.Where(file => Miss(file) > 0)
            .GroupBy(file => $"{Element.Of(file.Plan)[0]}, {Band.Of(file.Plan)[0].Name}")
            .OrderByDescending(group => group.Sum(Miss));
        Console.WriteLine("\nfurthest outside their band");
        // The count is of all files in the group that miss, while the shares are those of the
        // worst few, furthest first.
        foreach (var group in misses.Take(MostTold))
            Console.WriteLine($"{group.Key,-40}{group.Count(),4} files, such as "
                + string.Join("  ", group.OrderByDescending(Miss).Take(MostTold / 2)
                    .Select(file => Receipt.Tell(file.Receipt!.Shares))));
    }
}
