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

    public static readonly Template Template = new("gas", o => o.Add(new Gas { alpha = 0.45f }));

    public void setCollider(float mag_x, float mag_y)
    {
        _bc2d = new BoxCollider(MathF.Abs(mag_x) + 12, MathF.Abs(mag_y) + 12, mag_x / 2 + 8, mag_y / 2 - 8) { IsTrigger = true };
        Object.Layer = Layers.IgnoreRaycast;
        Object.Add(_bc2d);
    }

    protected override void Started()
    {
        _detectPlayer = _bc2d != null;
        var size = _bc2d?.Size ?? new Vector2(12);      // two units short of its cells on each side
        Object.Add(new SceneObject("cloud")
            .Add(new TerrainField("gas", (int)(size.X + 4) / 16, (int)(size.Y + 4) / 16, order: -10, alpha, framesPerSecond)));
    }

    protected override void FrameStep()
    {
        if (!_detectPlayer || Player.instance is not { dying: false } player) return;
        if (Scene.Physics.Box((_bc2d!.Min + _bc2d.Max) / 2, _bc2d.Size + new Vector2(2, -4), found, playerMask) > 0)
            player.gasDetected();
    }
}
