/*
 * Registers the builder of the title's scene: the camera with the wall of eggs and the
 * TitleScreen, the adverts, and a tower of one piece. The theme is chosen from the current time
 * while building, and TitleTower draws its background by it when it starts. The tower is drawn in
 * signs, which TitleTower turns into the same kind of level text that a TileMap loads.
 */
namespace Plinder;

/// <summary>What the scene "TitleScreen" is made of: a piece of today's tower with the name before it.</summary>
public static class TitleScene
{
    /// <summary>
    /// Must match the drawing below, 24 rows of 14 signs or 336 cells, because the level text
    /// states both numbers beside the cells.
    /// </summary>
    private const int width = 14, height = 24;

    // # side wall, = % ground in both looks, ~ cloud, o O fruit
    private const string tower = """
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #.......OOO..#
        #.......%%%..#
        #............#
        #............#
        #............#
        #.===........#
        #.===..ooo...#
        #.....~~~~~..#
        #............#
        #............#
        #............#
        #............#
        #=========%%%#
        #=========%%%#
        """;

    private static readonly Dictionary<char, string> tiles = new()
    {
        ['#'] = "tile11",
        ['='] = "Autotile_A",
        ['%'] = "Autotile_B",
        ['~'] = "Autotile_cloud",
        ['o'] = "fruit0",
        ['O'] = "fruit3",
        ['.'] = ChunkTile.Empty,
    };

    public static void Describe() => Scene.Describe(TitleScreen.Name, () =>
    {
        // The level's own place, so that its sky stands still when the wall of eggs opens.
        var eye = new Vector2(112, Level.MIN_Y_POS + 104);
        var level = new Level();
        // Set before the objects are made, because TitleTower reads the theme from this static
        // field when it starts.
        Level.currentTheme = level.CalculateTheme(Globals.getCurrentTime());
        var wall = new TweenAnimatedElement { destroyOnComplete = false };        // the next scene opens it
        // Both signs begin switched off. TitleScreen shows this one half a second after the press,
        // and the other when the opening clip is over; that one gets its place only when PlayClip
        // hangs it on the yolk.
        var loading = EggHopper.Make().Off();
        var loop = Ui.Sign("icon.play", "ui.go", Ui.HUD + 1).Off();
        // The tower begins 12 rows, half its height, below the camera, so the camera looks at its
        // middle.
        return
        [
            new SceneObject("Main Camera").At(eye)
                .Add(new Camera { Ground = Rgba.Black })
                .Add(new Shake())
                .Add(new SceneObject("wall").Add(wall))
                .Add(loading)
                .Add(new SceneObject("Title").Add(new TitleScreen { transition = wall, loadingAnim = loading, loop = loop })),
            new SceneObject("adverts") { Kept = true }.Add(new AdsManager()),
            new SceneObject("Tower").At(0, eye.Y - height / 2 * TileMap.tileHeight)
                .Add(new TitleTower(new TileMap { level = level })),
        ];
    });

    private sealed class TitleTower(TileMap chunk) : Component
    {
        protected override void Started()
        {
            Backgrounds.Create(Level.currentTheme, Object);
            Object.Add(chunk);
            // Line breaks are not in the table and so fall out. A new sign that is missing from it
            // would vanish as silently and move each cell after it one place on.
            var cells = tower.Where(tiles.ContainsKey).Select(sign => tiles[sign]);
            var text = $"""<level w="{width}" h="{height}"><active>{string.Join(',', cells)}</active></level>""";
            // Loading comes first: the next call builds the tiles from what was read here.
            chunk.LoadLevelFromData(text, 0, TitleScreen.Name);
            chunk.InstantiateWholeLevelFromTileMap();
        }
    }
}
