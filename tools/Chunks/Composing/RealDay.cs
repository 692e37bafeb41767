namespace Plinder.Chunks;

/// <summary>A day of the calendar, and the composed pieces that it shows, from the bottom up.</summary>
sealed record RealDay(DateTime Date, RealDay.Piece[] Pieces)
{
    /// <param name="Place">In the day's whole list.</param>
    public readonly record struct Piece(string Path, int Place, Grade Grade);

    /// <summary>The headers are the catalogue's, so nothing hangs on what was composed before.</summary>
    public static IEnumerable<RealDay> Between(DateTime first, DateTime last)
    {
        var texts = ChunkCatalogue.All.Where(Composer.Makes).ToDictionary(plan => plan.Path, Composer.HeaderAlone);
        var headers = new ChunkHeaders(path => texts.GetValueOrDefault(path) ?? ChunkLibrary.Text(path));
        for (var day = first; day <= last; day = day.AddDays(1))
        {
            var slots = DayView.Choose(day, headers);
            var grades = Level.instance!.GradesOfDay();
            yield return new(day, [.. slots.Index().Where(slot => texts.ContainsKey(slot.Item.name))
                .Select(slot => new Piece(slot.Item.name, slot.Index, grades[slot.Index]))]);
        }
    }
}
