namespace Plinder.Chunks;

sealed partial class Core
{
    /// <summary>
    /// Nothing but a narrow gap to come in by when mild: whoever misses falls back, and climbs up to it again. A side wall takes his
    /// rise. Below a foot lies a floor with open ends, five or six rows away, so one of its gaps has to do alone.
    /// </summary>
    IEnumerable<string> WayInFaults()
    {
        const int Headroom = 2, Narrowest = 4, NarrowestAtASideWall = 5;
        if (Nearest(Grade.Mild) != Grade.Mild) yield break;

        var (first, widest, columns, isWide) = (1, 0, 0, false);
        for (int column = 1, width = 0; column < Draft.Width - 1; column++)
        {
            width = Enumerable.Range(Height - 1 - Headroom, Headroom + 1)
                .Any(row => Holds(column, row, Grade.Mild, thing => thing.IsSolid)) ? 0 : width + 1;
            if (width > 0) columns++;
            bool isAtASideWall = width == column || column == Draft.Width - 2;
            isWide |= width >= (isAtASideWall ? NarrowestAtASideWall : Narrowest);
            if (width > widest) (first, widest) = (column - width + 1, width);
        }
        if (isWide || (!IsFoot && columns >= Narrowest)) yield break;
        yield return $"{Where(first, Height - 1)}: the only way in, {widest} columns wide when mild; "
            + $"give it {Narrowest}, or {NarrowestAtASideWall} beside a side wall, in three rows";
    }
}
