/*
 * Composes a small picture of a theme from the game's own sprites. Of lays down a mask and a rim,
 * then adds backdrop, decoration, ground, the current character and two cherries. Its local
 * functions Put and Ground add to the same view and clip what they add to the mask.
 */
namespace Plinder;

/// <summary>A look into a theme's tower, as small as a stamp: its sky, both kinds of ground, and what stands there.</summary>
public static class ThemeView
{
    private const int width = 136, height = 50, order = Ui.WINDOW + 1;

    public static SceneObject Of(Level.Theme theme)
    {
        var prefix = Level.GetThemePrefix(theme);
        var sheets = SpriteSheets.Shared;
        var ink = sheets.Palette['0'];
        // Two crossed plates, 136 by 52 and 138 by 50, make a rim that leaves out the corners.
        var view = new SceneObject("view of " + prefix)
            .Add(new Mask(width, height))
            .Add(new SceneObject("rim").Add(new Plate(width, height + 2, ink, order)))
            .Add(new SceneObject("rim").Add(new Plate(width + 2, height, ink, order)));
        // A layer that the theme has no sheet for is passed over.
        foreach (var layer in new[] { ".sky", ".far", ".near", ".fore" })
            if (sheets.Find(prefix + layer) is { } picture)
                Put(picture.Name, -108, 110 - BackgroundLayer.FULL_HEIGHT + picture.Height);
        // Of the sheets whose names begin with the prefix and ".on.", only the one of least height
        // is shown.
        var decorations = sheets.All.Where(s => s.Name.StartsWith(prefix + ".on.", StringComparison.Ordinal));
        if (decorations.MinBy(s => s.Height) is { } smallest) Put(smallest.Name, -44, 17);
        Ground(AutotileData.Skin.A, -62, 9, 4, 2);
        Ground(AutotileData.Skin.B, 16, -1, 3, 1);
        Put(CharacterManager.Get().GetCurrentCharacter().jumpSprite.Sprite, 2, 11);
        Put("fruit.cherry", 26, 7);
        Put("fruit.cherry", 42, 7);
        return view;

        // Without the masking, wide layers placed as far out as x = -108 could spill over the rim.
        void Put(string sprite, float x, float y)
            => view.Add(new SceneObject(sprite).At(x, y).Add(new SpriteRenderer(sprite, order + 1) { Masking = Masking.Inside }));

        void Ground(AutotileData.Skin skin, int x, int y, int columns, int rows)
        {
            // Row 0 is the top one, and x, y is the place of its first tile.
            for (int row = 0; row < rows; row++)
                for (int column = 0; column < columns; column++)
                {
                    // Each flag says whether the block goes on above, right, below and left. The
                    // upper left tile of a 4 by 2 block gives false, true, true, false.
                    var shape = AutotileData.GetTileType(row > 0, column < columns - 1, row < rows - 1, column > 0);
                    var look = AutotileTextures.Shared.GetTileSprite(theme, skin, shape);
                    view.Add(new SceneObject("ground").At(x + column * AutotileData.TILE_SIZE, y - row * AutotileData.TILE_SIZE)
                        .Add(new TerrainRenderer
                        {
                            Name = look.Sprite,
                            Frame = look.Frame,
                            Order = order + 1,
                            Masking = Masking.Inside,
                        }));
                }
        }
    }
}
