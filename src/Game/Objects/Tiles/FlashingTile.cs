namespace Plinder;

/// <summary>A solid tile with a glint over it, which runs through once when the player touches it.</summary>
public abstract class FlashingTile : Component
{
    private const float reach = 2, restAtLeast = 8, restAtMost = 36;

    public required SpriteRenderer _sr;
    public required Look[] sprites;
    public int _fps = 15;
    private float _t;
    private int _index;
    protected bool _animating;
    /// <summary>Seconds until it flashes by itself, if it is of that kind.</summary>
    protected float _timeLoop;

    private static readonly List<Collider> found = [];

    protected override void Started()
    {
        _timeLoop = Chance.Range(restAtLeast, restAtMost);
        Rewind();
    }

    protected void Flash()
    {
        _animating = true;
        _timeLoop = Chance.Range(restAtLeast, restAtMost);
    }

    protected void Rewind()
    {
        _t = 0;
        _index = 0;
        _sr.Show(sprites[0]);
    }

    protected bool IsPlayerNear()
    {
        var box = Get<BoxCollider>()!;
        var around = box.Max - box.Min + new Vector2(2 * reach);
        return Scene.Physics.Box((box.Min + box.Max) / 2, around, found, Layers.Mask(Layers.player)) > 0;
    }

    /// <summary>One play-through. The frames keep the pace of physics steps, a fifth faster than the clock.</summary>
    protected void animateSprites()
    {
        for (_t -= Clock.Step; _t < 0; _t += 1f / _fps)
        {
            if (++_index >= sprites.Length)
            {
                _index = 0;
                _animating = false;
            }
            _sr.Show(sprites[_index]);
        }
    }
}
