namespace Plinder;

/// <summary>
/// What grows and hangs on terrain: "castle.on.torch" stands on a lip, "castle.under.banner" hangs below one,
/// "castle.face.ivy" lies on a wall. The place decides, so a day looks the same to everybody.
/// </summary>
public sealed partial class TileMap
{
    /// <summary>One in so many places that have room.</summary>
    private const int standingEvery = 5, hangingEvery = 9, faceEvery = 11;
    private const int apart = 4;
    /// <summary>Drawing orders. What stands free is behind all that plays a part: it must not cover a fruit.</summary>
    private const int standing = -6, onTerrain = 3;

    private static readonly Dictionary<Level.Theme, ILookup<string, string>> decorations = [];

    private void Decorate()
    {
        if (!decorations.TryGetValue(Level.currentTheme, out var kinds))
        {
            var prefix = Level.GetThemePrefix(Level.currentTheme) + ".";
            kinds = SpriteSheets.Shared.All
                .Where(s => s.Name.StartsWith(prefix, StringComparison.Ordinal))
                .ToLookup(s => s.Name.Split('.')[1], s => s.Name);
            decorations[Level.currentTheme] = kinds;
        }
        (int X, int Y) last = default;
        foreach (var autotile in autotiles)
        {
            if (autotile is not AutoTile { myRectangle: { } piece } tile) continue;
            int x = tile.coordX, y = tile.coordY;
            // Somewhere in the middle of a piece, with free cells where the picture goes.
            bool inner = piece.width > 1 && IsFree(x - 1, y + 1) && IsFree(x + 1, y + 1);
            if (!tile.neighbourUp && inner && IsFree(x, y + 1) && IsFree(x, y + 2)) Put("on", standingEvery, new(8, 8), standing);
            else if (!tile.neighbourDown && IsFree(x, y - 1) && IsFree(x, y - 2)) Put("under", hangingEvery, new(8, -24), standing);
            else if (piece.minSize > 1) Put("face", faceEvery, new(8, -8), onTerrain);

            void Put(string kind, int every, Vector2 middle, int order)
            {
                var names = kinds[kind].ToArray();
                // Rows of the whole level, else each copy of a chunk would look alike.
                uint place = (uint)(x * 7919 + (y + (int)(baseHeight / tileHeight)) * 104729);
                place = (place ^ place >> 13) * 0x5bd1e995;
                place ^= place >> 15;
                if (names.Length == 0 || place % every != 0 || last.Y == y && x - last.X < apart) return;
                last = (x, y);
                var name = names[place / every % names.Length];
                var item = new SceneObject(name).At(tile.Object.LocalPosition + middle).Add(new SpriteRenderer(name, order));
                if (SpriteSheets.Shared[name].Frames.Length > 1) item.Add(new AnimatedElement(name));
                Object.Add(item);
            }
        }
    }

    /// <summary>Nothing stands there, in any layer. Rows count from the bottom.</summary>
    private bool IsFree(int x, int y)
    {
        if (!IsInside(x, y)) return false;
        int key = x + (height - 1 - y) * width;
        return !objects.ContainsKey(key) && !objects.ContainsKey(key + layerStep) && !objects.ContainsKey(key + 2 * layerStep);
    }
}
