/*
 * Fills a box with animated cloud tiles and tells the player in each frame that he is inside it.
 * setCollider has to come before Started, which lays the tiles and decides once whether the player
 * is looked for at all. FrameStep then animates the tiles and tests the box.
 */
namespace Plinder;

/// <summary>A poison cloud. It hurts nobody at once, but who stays too long dies. A connection spans it.</summary>
public sealed class Gas : Component, ISpanned
{
    private const int framesPerSecond = 10;

    public uint playerMask = Layers.Mask(Layers.player);
    public float alpha = 0.3f;
    private BoxCollider? _bc2d;
    private bool _detectPlayer;

    private static readonly List<Collider> found = [];

    public static readonly Template Template = new("gas", o => o.Add(new Gas()));

    public void setCollider(float mag_x, float mag_y)
    {
        _bc2d = new BoxCollider(MathF.Abs(mag_x) + 12, MathF.Abs(mag_y) + 12, mag_x / 2 + 8, mag_y / 2 - 8) { IsTrigger = true };
        Object.Layer = Layers.IgnoreRaycast;
        Object.Add(_bc2d);
    }

    protected override void Started()
    {
        _detectPlayer = _bc2d != null;
        // The 4 fills the box's extra 12 up to a whole cell: a span of 32 gives 44, then 48 / 16 =
        // 3 columns. Without a collider one tile remains.
        int columns = (int)((_bc2d?.Size.X ?? 12) + 4) / 16, rows = (int)((_bc2d?.Size.Y ?? 12) + 4) / 16;
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++)
                Object.Add(new SceneObject("wisp").At(16 * x, -16 * y).Add(new TerrainRenderer
                {
                    Name = "gas", Order = 12, Alpha = alpha, Frame = (int)AutotileData.GetTileType(up: y > 0, right: x < columns - 1, down: y < rows - 1, left: x > 0),
                }));
    }

    protected override void FrameStep()
    {
        foreach (var wisp in Object.Children) wisp.Get<TerrainRenderer>()!.Drawing = (int)(Clock.Game * framesPerSecond);
        if (!_detectPlayer || Player.instance is not { dying: false } player) return;
        // The query is 2 wider and 4 less high than the trigger: 44 by 12 becomes 46 by 8.
        if (Scene.Physics.Box((_bc2d!.Min + _bc2d.Max) / 2, _bc2d.Size + new Vector2(2, -4), found, playerMask) > 0) player.gasDetected();
    }
}
