namespace Plinder;

/// <summary>
/// The belt in the floor. While the reels run it keeps the player below the button, running on the spot and free to jump.
/// </summary>
public sealed class FruitMachineTreadmill : Component, IHoldsPlayer
{
    private const float _fGap = 1f / 30, cell = 16, runsWithin = 16;
    /// <summary>So low that every jump leaves it: the belt takes hold of the player when he comes in.</summary>
    private const float gripHeight = 4;
    /// <summary>The belt takes him only below the button: jumping beside it, he would be dragged into it and crushed.</summary>
    private const float gripWidth = FruitMachineButton.Width - 4;

    public required SpriteRenderer[] tiles;
    public FruitMachineBonusRoom _br = null!;
    /// <summary>The belt takes hold of the player when he steps on it.</summary>
    public bool _active;

    private float _t = _fGap, _animSpeed;
    private int _index;

    public static readonly Template Template = new("fruit machine belt", o =>
    {
        string[] sprites = ["belt.left", "belt.middle", "belt.middle", "belt.right"];
        var tiles = Array.ConvertAll(sprites, sprite => new SpriteRenderer(sprite, FruitMachine.CabinetOrder + 1));
        for (int i = 0; i < tiles.Length; i++) o.Add(new SceneObject("tile").At((i - tiles.Length / 2) * cell, 0).Add(tiles[i]));
        // If the rays from his feet saw the trigger, they would miss the floor in it.
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(gripWidth, gripHeight, 0, gripHeight / 2) { IsTrigger = true })
            .Add(new FruitMachineTreadmill { tiles = tiles });
    });

    public bool LetsHimJump => true;

    /// <summary>The reels run on without him.</summary>
    public void HoldBroken() { }

    public void setActive() => _active = _br.treadmillActive = true;

    public void releasePlayer()
    {
        _active = _br.treadmillActive = false;
        if (Player.instance is not { } player || !player.IsHeldBy(this)) return;
        player.releaseFromTreadmill();
        player.EndHold(this);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (_active && other.Object.Get<Player>() is { } player && player.TryHold(this)) player.onTreadmill(Position.X);
    }

    protected override void FrameStep()
    {
        if (!_br.treadmillActive || Player.instance is not { } player || MathF.Abs(player.Position.X - Position.X) > runsWithin)
        {
            _animSpeed = 0;
            return;
        }
        _animSpeed = MathF.Min(1, _animSpeed + Clock.Delta);
        _t -= Clock.Delta * _animSpeed;
        if (_t > 0) return;
        _t += _fGap;
        int _dir = player.Object.LocalScale.X > 0 ? -1 : 1, frames = tiles[0].Sprite!.Frames.Length;
        _index = (_index + _dir + frames) % frames;
        foreach (var tile in tiles) tile.Frame = _index;
    }
}
