/*
 * Sets the real game going once for each theme and lays the resulting views out as a captioned
 * grid. For a theme, Sheet takes a day from DayOf and hands it to Look, which plays a short scene
 * with the player put on a Ledge. The scenes run one after another, because player, camera and
 * level are reached through static instances; each scene is unloaded before the next starts.
 */
namespace Plinder.Sprites;

/// <summary>The running game on a day of each theme: what a player sees some way up the tower.</summary>
public static class Days
{
    private const int Columns = 7, Gap = 6, Caption = 16, Piece = 3, Frames = 20;

    public static Picture Sheet(SpriteSheets sheets, int scale)
    {
        var views = Level.AllThemes
            .Select(t => (Theme: t, Picture: Look(DayOf(t), scale)))
            .ToArray();
        // The views are already painted at scale, but the caption canvas counts in unscaled
        // pixels, hence the division. The first view sets the cell size for all.
        int wide = views[0].Picture.Width / scale + Gap, high = views[0].Picture.Height / scale + Gap + Caption;
        var captions = new Canvas(sheets, Gap + Columns * wide, Gap + (views.Length + Columns - 1) / Columns * high);
        for (var i = 0; i < views.Length; i++)
            captions.Write(views[i].Theme.ToString(), Gap + i % Columns * wide, Gap + i / Columns * high);

        // Captions must be painted first, as the views are finished pixels that can only be copied
        // onto a finished page.
        var page = captions.Paint(scale);
        for (var i = 0; i < views.Length; i++)
        {
            var (view, left, top) =
                (views[i].Picture, (Gap + i % Columns * wide) * scale, (i / Columns * high + Gap + Caption) * scale);
            for (var y = 0; y < view.Height; y++)
                view.Pixels.AsSpan(y * view.Width, view.Width).CopyTo(page.Pixels.AsSpan((top + y) * page.Width + left));
        }
        return page;
    }

    /// <summary>Always the same one, so that two sheets can be compared.</summary>
    private static DateTime DayOf(Level.Theme theme)
    {
        var level = new Level();
        // Searches forward from a fixed day, so each theme in AllThemes has to come up on some
        // later day for the loop to end.
        var day = Globals.UPDATE19_DATE.AddDays(30);
        while (level.CalculateTheme(day) != theme) day = day.AddDays(1);
        return day;
    }

    private static Picture Look(DateTime day, int scale)
    {
        var scene = new Scene();
        Game.Start(scene, day: day);
        scene.RunFrame();
        var (player, camera) = (Player.instance!, GameCamera.instance!);
        player.invulnerable = true;
        // Ledge casts rays against the level, so it can only be asked once the scene has started.
        player.Position = Ledge(scene, Level.instance!.GetChunkLowerPosByIndex(Piece));
        player.Object.SkipBlending();
        camera.Position = camera.Position with { Y = player.Position.Y + camera.offset };
        camera.Object.SkipBlending();
        for (var i = 0; i < Frames; i++) scene.RunFrame();
        var picture = Screen.Paint(scene, scale);
        scene.Unload();
        return picture;
    }

    /// <summary>The first place above this height that has ground for the player and room around him; else where he is.</summary>
    private static Vector2 Ledge(Scene scene, float above)
    {
        const int cell = 16;
        var ground = Layers.Mask(Layers.scenery);
        // Scans upwards from 128 to 640 above, at six places across. The downward ray is 24 long
        // and must hit at 15 or more, so there is ground close below but not right at the starting
        // point; the sideways ray needs 40 free, 20 to each side.
        for (var y = above + 8 * cell; y < above + 40 * cell; y += cell)
            for (var x = 72; x < 160; x += cell)
                if (scene.Physics.Ray(new(x, y), -Vector2.UnitY, 1.5f * cell, ground) is { Distance: >= cell - 1 } hit && hit
                    && !scene.Physics.Ray(new(x - 20, y), Vector2.UnitX, 40, ground))
                    return hit.Point + new Vector2(0, Player.instance!.halfHeight);
        return Player.instance!.Position;
    }
}
