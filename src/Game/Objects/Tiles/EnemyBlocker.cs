namespace Plinder;

/// <summary>A bead on a string, on which enemies turn back. The player runs through, and spins it against his way.</summary>
public sealed class EnemyBlocker : Component
{
    /// <summary>It is paler than a floor, for nobody can stand on it.</summary>
    private const float alpha = 0.6f;

    public required SpriteRenderer _sr;
    public required Look[] sprites;
    public int fps = 30;
    public uint detectionMask = Layers.Mask(Layers.death);
    /// <summary>The way along which a runner spins the bead.</summary>
    public Vector2 dir;
    private int _spriteIndex;
    private int _animateDir = 1;
    private float _ft;
    private bool _roll;

    public static readonly Template[] Templates = [Make("log", 0), Make("log_upright", 90)];

    private static Template Make(string name, float turn) => new(name, o =>
    {
        var picture = new SpriteRenderer("log", order: 3) { Alpha = alpha };
        o.Tagged("Untagged").In(Layers.Water)
            .Add(new SceneObject("log") { LocalAngle = turn }.Add(picture))
            .Add(new BoxCollider(16, 16) { IsTrigger = true })
            .Add(new EnemyBlocker { _sr = picture, sprites = Look.All("log"), dir = turn == 0 ? Vector2.UnitX : Vector2.UnitY });
    });

    private static readonly List<Collider> inside = [];

    protected override void Started() => Position += TileMap.CellMiddle;

    protected override void Enabled()
    {
        _ft = 1f / fps;
        Show(0);
    }

    protected override void FrameStep()
    {
        Roll();
        var box = Get<BoxCollider>()!;
        if (Player.instance is not { } player || Scene.Physics.Box(Position, box.Size, inside, detectionMask) == 0) return;
        float movement = (dir.X != 0 ? player.deltaVelocity.X : player.deltaVelocity.Y) * Clock.Step;
        if (MathF.Abs(movement) <= 0.1f) return;
        _animateDir = movement > 0 ? -1 : 1;
        _roll = true;
    }

    /// <summary>Once started, it runs on to its first frame.</summary>
    private void Roll()
    {
        if (_spriteIndex == 0 && !_roll) return;
        for (_ft -= Clock.Delta; _ft <= 0; _ft += 1f / fps)
        {
            Show((_spriteIndex + _animateDir + sprites.Length) % sprites.Length);
            if (_spriteIndex == 0) _roll = false;
        }
    }

    private void Show(int frame) => _sr.Show(sprites[_spriteIndex = frame]);
}
