/*
 * Finds the picture for a terrain shape by theme and skin. FromSheets fills the shared table once
 * from the sprite sheets, listing a skin only if its drawing exists. GetTileSprite then asks the
 * wanted theme, next the fallback theme through GetThemeSprite, and last takes one fixed picture.
 * Clouds have a single list of their own, outside the themes.
 */
namespace Plinder;

/// <summary>Which picture each theme has for each shape of terrain. What a theme lacks, the fallback theme lends.</summary>
public sealed class AutotileTextures
{
    /// <summary>
    /// How a skin lists its pictures: the nine of a block, the seven of strips, or whatever it names one by one.
    /// </summary>
    public enum Mode { THEME_9_SLICE, COLUMNS_AND_ROWS, CUSTOM }

    public readonly record struct TextureType(AutotileData.Type type, Look sprite);
    public sealed record TextureTheme(Level.Theme theme, List<TextureSkin> skins);

    public sealed record TextureSkin(AutotileData.Skin skin, Mode mode, Look[] sprites, List<TextureType> types)
    {
        /// <summary>
        /// Returns null for a shape that the mode does not cover, which sends the caller on to its
        /// fallback.
        /// </summary>
        public Look? Find(AutotileData.Type type)
        {
            // A block's nine pictures follow the enum from EMPTY_UP_LEFT (7), so EMPTY_DOWN_RIGHT
            // (15) becomes 8, while strips turn negative and count as missing. The strips
            // themselves are 0 to 6 and serve as indexes directly.
            int i = mode switch
            {
                Mode.THEME_9_SLICE => type - AutotileData.Type.EMPTY_UP_LEFT,
                Mode.COLUMNS_AND_ROWS when type < AutotileData.Type.EMPTY_UP_LEFT => (int)type,
                Mode.CUSTOM => types.FindIndex(t => t.type == type),
                _ => -1,
            };
            // The arrays are not checked for length: sprites must hold nine pictures for a block
            // or seven for strips.
            return i < 0 ? null : mode == Mode.CUSTOM ? types[i].sprite : sprites[i];
        }
    }

    public List<TextureTheme> themes = [];
    public required TextureTheme fallbackTheme;
    public Look fallbackSprite, cloudPlatFallbackSprite;
    public List<TextureType> cloudPlatTypes = [];

    /// <summary>The sheets hold one drawing for all shapes of a theme's skin: "castle.A".</summary>
    public static AutotileTextures Shared { get; } = FromSheets();

    private static AutotileTextures FromSheets()
    {
        var themes = Level.AllThemes
            .Select(t => new TextureTheme(t, [.. Skins(Level.GetThemePrefix(t))]))
            .ToList();
        // Castle must be among the themes, since GetTileSprite uses fallbackTheme without a null
        // check.
        return new AutotileTextures
        {
            themes = themes,
            fallbackTheme = themes.Find(t => t.theme == Level.Theme.Castle)!,
            fallbackSprite = new Look("castle.A"),
            cloudPlatTypes = Shapes("cloud"),
            cloudPlatFallbackSprite = new Look("cloud", (int)AutotileData.CLOUDPLAT_FALLBACK_TYPE),
        };

        // A skin without a drawing is left out here, so that the lookup misses it and the fallback
        // theme steps in.
        static IEnumerable<TextureSkin> Skins(string prefix)
            => from skin in new[] { AutotileData.Skin.A, AutotileData.Skin.B }
               let drawing = $"{prefix}.{skin}"
               where SpriteSheets.Shared.Find(drawing) != null
               select new TextureSkin(skin, Mode.CUSTOM, [], Shapes(drawing));

        // The enum's value is the frame number, so the order of AutotileData.Type must match the
        // order of frames in the sheets.
        static List<TextureType> Shapes(string drawing)
            => [.. Enum.GetValues<AutotileData.Type>().Select(t => new TextureType(t, new Look(drawing, (int)t)))];
    }

    /// <summary>
    /// Skins built by FromSheets list all shapes, so for them the fallback comes into play by whole
    /// skin, not by single shape.
    /// </summary>
    public Look GetTileSprite(Level.Theme theme, AutotileData.Skin skin, AutotileData.Type type)
        => themes.Find(t => t.theme == theme)?.skins.Find(s => s.skin == skin)?.Find(type)
            ?? GetThemeSprite(fallbackTheme, skin, type);

    /// <summary>
    /// Ends in fallbackSprite whatever the shape, for example for Skin.NONE, which FromSheets never
    /// lists.
    /// </summary>
    public Look GetThemeSprite(TextureTheme theme, AutotileData.Skin skin, AutotileData.Type type)
        => theme.skins.Find(s => s.skin == skin)?.Find(type) ?? fallbackSprite;

    public Look GetCloudPlatSprite(AutotileData.Type type)
    {
        // An explicit index tells a missing entry (-1) from a found one, as TextureType is a
        // struct and Find would return a default value instead of null.
        int i = cloudPlatTypes.FindIndex(t => t.type == type);
        return i < 0 ? cloudPlatFallbackSprite : cloudPlatTypes[i].sprite;
    }
}
