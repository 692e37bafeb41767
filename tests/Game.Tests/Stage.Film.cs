namespace Plinder.Tests;

/// <summary>Pictures of a stage, for whoever wants to see a new thing move.</summary>
public sealed partial class Stage
{
    private const int FilmWidth = 2000, Gap = 4;
    private static readonly Rgba sky = new(74, 78, 122);

    /// <summary>
    /// Runs the stage and saves a picture every so many steps, "000.png" and on, and all of them in rows as "film.png".
    /// Without a camera it brings one, which looks at the middle of the stage, or at whom it shall follow.
    /// </summary>
    /// <param name="before">Called with its number before the steps of each picture: the place for a tap.</param>
    public void Film(
        string folder, int pictures, int everySteps, SceneObject? follow = null, Action<int>? before = null, int scale = 2)
    {
        Directory.CreateDirectory(folder);
        var camera = BringCamera();
        var shots = new List<Picture>();
        for (int i = 0; i < pictures; i++)
        {
            before?.Invoke(i);
            Steps(everySteps);
            if (follow.Exists()) camera.Position = camera.Position with { Y = follow.Position.Y };
            camera.SkipBlending();
            shots.Add(Middle(Screen.Paint(Scene, scale), Size * scale));
            shots[i].Save(Path.Combine(folder, $"{i:000}.png"));
        }
        InRows(shots).Save(Path.Combine(folder, "film.png"));
    }

    /// <summary>The stage's camera; the first who asks gets one that looks at its middle.</summary>
    public SceneObject BringCamera()
        => Scene.Drawing.MainCamera?.Object
            ?? Scene.Take(new SceneObject("camera").At(Size / 2).Add(new Camera { Ground = sky }));

    private static Picture Middle(Picture view, Vector2 size)
    {
        var part = new Picture(Math.Min(view.Width, (int)size.X), Math.Min(view.Height, (int)size.Y));
        Paste(view, part, (part.Width - view.Width) / 2, (part.Height - view.Height) / 2);
        return part;
    }

    private static Picture InRows(List<Picture> shots)
    {
        int width = shots[0].Width + Gap, height = shots[0].Height + Gap;
        int columns = Math.Clamp(FilmWidth / width, 1, shots.Count);
        var page = new Picture(columns * width, (shots.Count + columns - 1) / columns * height);
        page.Clear(Rgba.Black);
        for (int i = 0; i < shots.Count; i++) Paste(shots[i], page, i % columns * width, i / columns * height);
        return page;
    }

    private static void Paste(Picture from, Picture to, int left, int top)
    {
        for (int y = Math.Max(0, -top); y < from.Height && top + y < to.Height; y++)
            for (int x = Math.Max(0, -left); x < from.Width && left + x < to.Width; x++)
                to[left + x, top + y] = from[x, y];
    }
}
