namespace Plinder;

/// <summary>
/// What grows and hangs on terrain: "castle.on.torch" stands on a lip, "castle.under.banner" hangs below one,
/// "castle.face.ivy" lies on a wall. The place decides, so a day looks the same to everybody.
/// </summary>
public sealed partial class TileMap
{
    private const string Standing = "on", Hanging = "under", Lying = "face";
    /// <summary>One in so many places that have room.</summary>
    private const int standingEvery = 5, hangingEvery = 9, faceEvery = 11;
    private const int apart = 4;
    /// <summary>What hangs begins so far up behind terrain, which often has a notched foot.</summary>
    private const int notched = 3;
    /// <summary>Drawing orders. What stands free is behind all that plays a part: it must not cover a fruit.</summary>
    private const int standing = -6, onTerrain = 3;
    /// <summary>How solid it looks there: paler than anything that can be touched.</summary>
    private const float freeAlpha = 0.4f;

    private static readonly Dictionary<Level.Theme, ILookup<string, Sprite>> decorations = [];

    private void Decorate()
    {
        if (!decorations.TryGetValue(Level.currentTheme, out var kinds))
        {
            var prefix = Level.GetThemePrefix(Level.currentTheme) + ".";
            kinds = SpriteSheets.Shared.All.Where(s => s.Name.StartsWith(prefix, StringComparison.Ordinal))
                .ToLookup(s => s.Name.Split('.')[1]);
            decorations[Level.currentTheme] = kinds;
        }
        var taken = LargePictures();
        (int X, int Y) last = default;
        foreach (var autotile in autotiles)
        {
            if (autotile is not AutoTile { myRectangle: { } piece } tile) continue;
            int x = tile.coordX, y = tile.coordY;
            // Somewhere in the middle of a piece, and no floor so narrow that it would be all covered.
            bool inner = piece.width > 1 && IsFree(x - 1, y + 1) && IsFree(x + 1, y + 1);
            if (inner && IsFree(x, y + 1)) Put(Standing, standingEvery, new(8, 8), standing);
            else if (IsFree(x, y - 1)) Put(Hanging, hangingEvery, new(8, -24 + notched), standing);
            else if (piece.minSize > 1) Put(Lying, faceEvery, CellMiddle, onTerrain);

            void Put(string kind, int every, Vector2 middle, int order)
            {
                // Rows of the whole level, else each copy of a chunk would look alike.
                uint place = (uint)(x * 7919 + (y + (int)(baseHeight / tileHeight)) * 104729);
                place = (place ^ place >> 13) * 0x5bd1e995;
                place ^= place >> 15;
                if (place % every != 0 || last.Y == y && x - last.X < apart) return;
                var sprites = kinds[kind].ToArray();
                var at = tile.Object.LocalPosition + middle;
                // The one that the place draws, or the next that fits.
                for (int i = 0; i < sprites.Length; i++)
                {
                    var sprite = sprites[(place / every + i) % sprites.Length];
                    var (left, top) = (at.X - sprite.Pivot.X, at.Y + sprite.Pivot.Y);
                    var area = new Area(left, top - sprite.Height, left + sprite.Width, top);
                    if (!Fits(kind, area, x, y) || taken.Exists(other => other.Meets(area))) continue;
                    taken.Add(area);
                    last = (x, y);
                    var item = new SceneObject(sprite.Name).At(at).Add(new SpriteRenderer(sprite.Name, order)
                    {
                        Alpha = order == standing ? freeAlpha : 1,
                    });
                    if (sprite.Frames.Length > 1) item.Add(new AnimatedElement(sprite.Name));
                    Object.Add(item);
                    return;
                }
            }
        }
    }

    /// <summary>Whether the whole picture is free, and held by the terrain of the cell at x, y and its neighbours.</summary>
    private bool Fits(string kind, Area picture, int x, int y)
    {
        var (left, right) = (Cell(picture.Left), Cell(picture.Right - 1));
        var (bottom, top) = (Cell(picture.Bottom), Cell(picture.Top - 1));
        // A tree's crown may reach beyond its ledge.
        bool tall = picture.Height > 2 * tileHeight && picture.Width > 2 * tileWidth;
        return kind switch
        {
            Standing => AllCells(left, right, y + 1, top, IsFree) && AllCells(tall ? x : left, tall ? x : right, y, y, IsTerrain),
            Hanging => AllCells(left, right, bottom, y - 1, IsFree) && AllCells(left, right, y, y, IsTerrain),
            _ => AllCells(left, right, bottom, top, IsTerrain),
        };

        static int Cell(float units) => (int)MathF.Floor(units / tileWidth);
    }

    private static bool AllCells(int left, int right, int bottom, int top, Func<int, int, bool> test)
    {
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x++)
                if (!test(x, y)) return false;
        return true;
    }

    /// <summary>What is seen of the things that are larger than their cell, in the chunk's own units.</summary>
    private List<Area> LargePictures()
    {
        var areas = new List<Area>();
        foreach (var item in objects.Values)
            if (item.Get<AutoTileBase>() == null && item.GetInChildren<SpriteRenderer>()?.Bounds is { Width: > tileWidth } seen)
                areas.Add(Area.Around(seen.Middle - Position, seen.Size));
        return areas;
    }

    private bool IsTerrain(int x, int y) => MainObjectAt(x, y)?.Get<AutoTile>() != null;

    private SceneObject? MainObjectAt(int x, int y)
        => IsInside(x, y) ? objects.GetValueOrDefault(x + (height - 1 - y) * width) : null;

    /// <summary>Whether a wall, a floor or a block fills the cell that holds this place of the chunk.</summary>
    public bool IsSolidAt(Vector2 place)
        => MainObjectAt((int)MathF.Floor(place.X / tileWidth),
            (int)MathF.Floor(place.Y / tileHeight)) is { Layer: Layers.scenery } item
            && item.Get<Collider>() is { IsTrigger: false };

    /// <summary>Nothing stands there, in any layer. Rows count from the bottom.</summary>
    private bool IsFree(int x, int y)
    {
        if (!IsInside(x, y)) return false;
        int key = x + (height - 1 - y) * width;
        return !objects.ContainsKey(key) && !objects.ContainsKey(key + layerStep) && !objects.ContainsKey(key + 2 * layerStep);
    }
}
