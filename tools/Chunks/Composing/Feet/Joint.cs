namespace Plinder.Chunks;

/// <summary>
/// Where one part of a piece lies on another. The search proves that there is a way across; this tells how plain it is, so that
/// feet and heads are chosen whose floors lie where a player expects the next one.
/// </summary>
static class Joint
{
    public enum Ease { Awkward, UnderAnOpening, TwoJumps, OneJump }

    const int OneJumpRise = 3, TwoJumpsRise = 6, WidestLeap = 4;
    /// <summary>Rows of each part that count, from the joint on.</summary>
    const int Near = 6;

    public static Ease Between(Draft upper, Draft lower)
    {
        string? At(int column, int row) => row < upper.Height ? upper.Main[column, row] : lower.Main[column, row - upper.Height];
        var solid = new bool?[Draft.Width, upper.Height + lower.Height];
        bool Solid(int column, int row) => row >= 0 && (solid[column, row] ??= Thing.IsSolidTile(At(column, row)));
        bool Cloud(int column, int row) => At(column, row) == "Autotile_cloud";
        bool Open(int column, int from, int rows) => rows == 0 || !Solid(column, from - rows) && Open(column, from, rows - 1);
        List<(int Column, int Row)> Floors(int first, int end) =>
        [
            .. from row in Enumerable.Range(first, end - first)
               from column in Enumerable.Range(1, Draft.Width - 2)
               where (Solid(column, row) || Cloud(column, row)) && Open(column, row, 2)
               select (column, row),
        ];

        var landings = Floors(Math.Max(0, upper.Height - Near), upper.Height);
        var best = Ease.Awkward;
        foreach (var (column, row) in Floors(upper.Height, upper.Height + Math.Min(Near, lower.Height)))
        {
            if (best == Ease.Awkward && Open(column, row, TwoJumpsRise) && Open(column + 1, row, TwoJumpsRise))
                best = Ease.UnderAnOpening;
            foreach (var landing in landings)
            {
                int rise = row - landing.Row, leap = Math.Abs(landing.Column - column), way = Math.Sign(landing.Column - column);
                bool reached = rise <= TwoJumpsRise && leap <= WidestLeap && (leap >= 2 || Cloud(landing.Column, landing.Row))
                    && Enumerable.Range(0, Math.Max(1, leap)).All(step => Open(column + step * way, row, rise + 2));
                if (reached && rise <= OneJumpRise) return Ease.OneJump;
                if (reached) best = Ease.TwoJumps;
            }
        }
        return best;
    }
}
