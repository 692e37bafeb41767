/*
 * Cuts a run of pictures into pages of across times down, lays each page out in rows and saves it.
 * Pictures are taken page by page, so a lazy source makes those of the next page only after this
 * one is saved. Without pictures no page is written.
 */
namespace Plinder.Chunks;

/// <summary>Saves pictures side by side, on as many pages as it takes to keep their pixels visible.</summary>
static class Pages
{
    const int Gap = 6;
    static readonly Rgba ground = new(24, 22, 34);

    /// <summary>A second page of "a.png" is "a-2.png".</summary>
    public static void Save(string file, IEnumerable<Picture> pictures, int across, int down = 1)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        foreach (var (index, page) in pictures.Chunk(across * down).Index())
        {
            var name = index == 0 ? file : $"{Path.ChangeExtension(file, null)}-{index + 1}.png";
            Join([.. page.Chunk(across)]).Save(name);
            Console.WriteLine(name);
        }
    }

    static Picture Join(Picture[][] rows)
    {
        static int Height(Picture[] row) => row.Max(picture => picture.Height) + Gap;
        var page = new Picture(rows[0].Sum(picture => picture.Width + Gap), rows.Sum(Height));
        page.Clear(ground);
        // Cancels the Gap within the first row's Height: pictures 100 and 60 high give a bottom of
        // 100, and the lower one starts at row 40.
        int bottom = -Gap;
        foreach (var row in rows)
        {
            bottom += Height(row);
            foreach (var (column, picture) in row.Index())
                for (int y = 0; y < picture.Height; y++)
                    picture.Pixels.AsSpan(y * picture.Width, picture.Width)
                        .CopyTo(page.Pixels.AsSpan((bottom - picture.Height + y) * page.Width + column * (picture.Width + Gap)));
        }
        return page;
    }
}
