/*
 * Builds a page on which enemies appear three times in a row, the third time as a filled shape.
 * Pose runs a small scene for a key and keeps the quads that the enemy's own renderers drew,
 * together with their bounds. Of sorts these figures by height and passes them to Fill, which
 * flows them into lines and returns the height used. Posing happens once, while Fill runs twice
 * over the same figures and has to place them alike both times.
 */
using Plinder.Chunks;

namespace Plinder.Sprites;

/// <summary>All enemies as the running game puts them together: on a dark and on a light ground, and filled black.</summary>
public static class EnemyPage
{
    private const int Width = 900, Gap = 4, Caption = 12, OutOfThePuff = 135;

    private sealed record Figure(string Key, Quad[] Quads, Area Bounds);

    public static Canvas Of(SpriteSheets sheets)
    {
        Statics.Remember();
        // Sorts in height steps of 8: heights 17 and 23 both give 2 and keep the order of the
        // keys, since OrderBy is stable.
        var figures = EnemyCell.Keys.Select(Pose).OrderBy(figure => (int)figure.Bounds.Height / 8).ToArray();
        // Twice: first to learn how high the page becomes.
        var page = new Canvas(sheets, Width, Fill(new Canvas(sheets, Width, 1), figures));
        Fill(page, figures);
        return page;
    }

    private static int Fill(Canvas page, Figure[] figures)
    {
        int x = Gap, y = Gap, lineHeight = 0;
        foreach (var figure in figures)
        {
            int wide = (int)figure.Bounds.Width + Gap, high = (int)figure.Bounds.Height + Gap;
            // Writing at -99 puts the text above the page, so only the returned width counts. A
            // long name thus widens the entry beyond its three cells.
            int all = Math.Max(3 * wide, page.Write(figure.Key, 0, -99));
            if (x + all > Width) (x, y, lineHeight) = (Gap, y + lineHeight + Gap, 0);
            page.Write(figure.Key, x, y);
            for (int i = 0; i < 3; i++)
            {
                page.Fill("SR9"[i], x + i * wide, y + Caption, wide, high);
                // Moves the figure from scene to page. With x = 4 and a left bound of 100, the
                // first corner is 4 + 2 - 100 = -94, so the figure's left edge lands at 6. Top is
                // added, not subtracted, because scene heights grow upwards and page rows
                // downwards.
                var corner = new Vector2(x + i * wide + Gap / 2 - figure.Bounds.Left, y + Caption + Gap / 2 + figure.Bounds.Top);
                foreach (var quad in figure.Quads)
                {
                    if (i == 2 && quad.Flat) continue;      // the outline is no part of the shape
                    page.Add(quad, corner);
                    // Works on the quad just added, so it has to follow Add directly.
                    if (i == 2) page.FillLast('0');
                }
            }
            (x, lineHeight) = (x + all + 2 * Gap, Math.Max(lineHeight, Caption + high));
        }
        return y + lineHeight + Gap;
    }

    private static Figure Pose(string key)
    {
        var rig = EnemyCell.Build(key);
        var place = rig.Player.Position with { Y = rig.Foot - 24 };     // below the room, where nobody notices him
        rig.Player.Position = place;
        for (int frame = 0; frame < OutOfThePuff; frame++) rig.Scene.RunFrame();

        var own = rig.Piece.enemiesInThisChunk[0].GetAll<Renderer>().ToHashSet();
        var all = rig.Scene.Drawing.Quads.ToArray();
        // Seen tells which renderer drew which run of quads: FirstQuad 12 with QuadCount 3 stands
        // for quads 12 to 14.
        Quad[] quads =
        [
            .. rig.Scene.Drawing.Seen.Where(seen => own.Contains(seen.Who))
            .SelectMany(seen => all.Skip(seen.FirstQuad).Take(seen.QuadCount)),
        ];
        // Min and Max throw on an empty sequence; DefaultIfEmpty gives a figure without quads one
        // default corner instead.
        var corners = quads.SelectMany(quad => new[] { quad.A, quad.B, quad.C, quad.D }).DefaultIfEmpty().ToArray();
        return new Figure(
            key, quads, new Area(corners.Min(c => c.X), corners.Min(c => c.Y), corners.Max(c => c.X), corners.Max(c => c.Y)));
    }
}
