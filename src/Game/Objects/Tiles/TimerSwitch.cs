namespace Plinder;

/// <summary>Bumped from any side, it calls up all timer blocks of its chunk, and stays sunk until they have run out.</summary>
public sealed class TimerSwitch() : SteppedPictures(fps: 12)
{
    public const string Reactivate = "timeSwitchReactivate";

    private const int callAgainFrame = 3, pressedFrame = 6;

    private bool _animate, _pushIn;

    public static readonly Template Template = new("timer_switch", o =>
    {
        var renderer = new SpriteRenderer("timer.switch", order: 3);
        o.Tagged("Default").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(renderer)
            .Add(new IgnoreSquashedDeath())     // it may come up just where he runs
            .Add(new TimerSwitch { sprites = Look.All("timer.switch"), _sr = renderer });
    });

    protected override void CollisionBegan(Collision collision)
    {
        if (!_animate && collision.Object.Tag.Contains("Player")) activateTiles();
    }

    /// <summary>He was leaning on it already as it came up.</summary>
    protected override void CollisionStays(Collision collision) => CollisionBegan(collision);

    protected override void Received(string message, object? value)
    {
        if (message == Reactivate) timeSwitchReactivate();
    }

    protected override void FrameStep()
    {
        if (!_animate || !StepFrames()) return;
        if (_index >= sprites.Length)
        {
            _index = 0;
            _animate = false;
        }
        if (_index == callAgainFrame) activateTiles();
        if (_index == pressedFrame) _animate = _pushIn = false;
        ShowFrame();
    }

    public void activateTiles()
    {
        if (!_pushIn)
        {
            SoundManager.instance.playSound("timerswitch", 0.8f);
            SoundManager.instance.playSound("tick", 0.8f);
        }
        _animate = _pushIn = true;
        Get<BoxCollider>()!.On = false;
        Object.Parent?.Broadcast(TimerBlock.Activate);
    }

    public void timeSwitchReactivate()
    {
        if (Get<BoxCollider>()!.On) return;     // another one was pressed, and two would call each other for ever
        _animate = Get<BoxCollider>()!.On = true;
        SoundManager.instance.playSound("timerswitch_reset", 0.8f);
    }
}
