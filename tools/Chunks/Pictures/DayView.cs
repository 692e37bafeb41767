using System.Globalization;

namespace Plinder.Chunks;

/// <summary>Pictures of real days, from the level files that the game was last built with.</summary>
static class DayView
{
    const int Columns = 12, DaysTold = 6;
    const int ScreensAcross = 7, ScreensDown = 3;

    /// <summary>A page for each day, or as many as its screens take.</summary>
    public static void SaveDays(string picture, DateTime[] days, Options options)
    {
        if (options.Dry) TakeFirstChoices(days);
        foreach (var day in days) ListPieces(day);
        if (options.Screens) Pages.Save(picture, days.SelectMany(Screens), ScreensAcross, ScreensDown);
        else Pages.Save(picture, days.SelectMany(Tower), Columns);
    }

    /// <summary>Places count from 0, with the flags between the pieces.</summary>
    static void ListPieces(DateTime day)
    {
        Console.WriteLine($"{day:yyyy-MM-dd}");
        foreach (var piece in RealDay.Between(day, day).Single().Pieces)
            Console.WriteLine($"{piece.Place,2} {Path.GetFileName(piece.Path),-30}{piece.Grade,-8}"
                + Receipt.Remove(ProofMark.Told(ChunkLibrary.Text(piece.Path)!)));
    }

    static void TakeFirstChoices(DateTime[] days)
    {
        var composer = new Composer(
            new Styles(Composition.Drawings), CoreFile.ReadAll(CoreFile.Folder), Meetings.OfRealDays(), Composition.Read);
        var shown = days.SelectMany(day => Choose(day)).Select(slot => slot.name).ToHashSet();
        foreach (var plan in ChunkCatalogue.All.Where(plan => Composer.Makes(plan) && shown.Contains(plan.Path)))
            if (composer.FirstChoice(plan) is { } first) ChunkLibrary.Replace(plan.Path, ProofMark.Put(first.Text, first.Told));
    }

    /// <summary>The whole tower in columns, from the lower left to the upper right.</summary>
    static IEnumerable<Picture> Tower(DateTime day)
    {
        var scene = Start(day);
        var chunks = Level.instance!.chunks;
        float bottom = chunks[0].Position.Y, height = MathF.Ceiling((Top(chunks[^1]) - bottom) / Columns);
        return Enumerable.Range(0, Columns)
            .Select(i => new Strip(scene, bottom + i * height, bottom + (i + 1) * height, scale: 1).Picture);
    }

    /// <summary>The whole tower in views of a player's size, the lowest first.</summary>
    static IEnumerable<Picture> Screens(DateTime day)
    {
        const float Height = BackgroundLayer.FULL_HEIGHT;
        var scene = Start(day);
        var chunks = Level.instance!.chunks;
        for (float bottom = chunks[0].Position.Y; bottom < Top(chunks[^1]) - Height / 2; bottom += Height)
            yield return new Strip(scene, bottom, bottom + Height, scale: 1).Picture;
    }

    /// <summary>
    /// All days up to a year after the newest release, or after today if that is later; those nearest to today first.
    /// </summary>
    public static IEnumerable<DateTime> NearestFirst(DateTime today, DateTime newestRelease)
    {
        var last = (newestRelease > today ? newestRelease : today).AddYears(1);
        return Enumerable.Range(0, (last - Globals.FIRST_DAY).Days + 1).Select(days => Globals.FIRST_DAY.AddDays(days))
            .OrderBy(day => (day - today).Duration());
    }

    /// <summary>
    /// Names the nearest days that show an enemy, a trap group or a template, and paints its pieces on the first of them.
    /// </summary>
    public static int Find(string name, string? picture)
    {
        bool Shows(string path) => ChunkLibrary.Text(path) is { } text && ChunkFile.Read(text, path) is var file
            && (file.Header.Enemies.Concat(file.Header.Traps).Any(names => names.Contains(name))
                || file.Entries.OfType<ChunkLayer>().Any(layer => layer.Tiles.Exists(tile => tile.Name == name)));
        var pieces = ChunkLibrary.Paths.Where(Shows).ToHashSet();

        var days = new List<DateTime>();
        var newest = DateTime.ParseExact(ChunkCatalogue.Releases[^1].From, "yyMMdd", CultureInfo.InvariantCulture);
        foreach (var day in NearestFirst(DateTime.Today, newest).TakeWhile(_ => pieces.Count > 0 && days.Count < DaysTold))
        {
            var slots = Choose(day).FindAll(slot => pieces.Contains(slot.name));
            if (slots.Count == 0) continue;
            days.Add(day);
            var places = slots.Select(slot => $"{slot.levelIndexNumber}:{Path.GetFileName(slot.name)}");
            Console.WriteLine($"{day:yyyy-MM-dd} {Level.currentTheme,-11} {string.Join("  ", places)}");
        }
        if (days.Count == 0) Console.WriteLine($"{name} stands in {pieces.Count} files, and on no day");
        else if (picture != null)
        {
            var scene = Start(days[0]);
            var strips = Level.instance!.chunks.Where(chunk => pieces.Contains(chunk.chunkName)).Take(PieceView.Across)
                .Select(chunk => new Strip(scene, chunk.Position.Y, Top(chunk), PieceView.Scale).Picture);
            Pages.Save(picture, strips, PieceView.Across);
        }
        return days.Count == 0 ? 1 : 0;
    }

    public static DateTime FirstDayOf(Level.Theme theme)
    {
        var (level, day) = (new Level(), Globals.UPDATE19_DATE.AddDays(30));
        while (level.CalculateTheme(day) != theme) day = day.AddDays(1);
        return day;
    }

    static float Top(TileMap chunk) => chunk.Position.Y + chunk.getHeight(false);

    public static Scene Start(DateTime day)
    {
        Statics.Reset();
        var scene = new Scene();
        Game.Start(scene, day: day);
        scene.RunFrame();
        return scene;
    }

    /// <summary>The pieces of a day, without building them.</summary>
    public static List<Level.CHUNK_DEF> Choose(DateTime day, ChunkHeaders? headers = null)
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        var level = Level.instance = new Level { headers = headers ?? ChunkHeaders.Game };
        var enemies = EnemyInstancer.instance = new EnemyInstancer();
        Level.currentTheme = level.CalculateTheme(day);
        enemies.ChooseDay();
        level.ChooseDay();
        return level.levelChunks;
    }
}
