namespace Plinder;

/// <summary>Twelve icons around the player. One after the other they turn into skulls while his time runs out.</summary>
public abstract class SkullRing : Component
{
    private const int _numUnits = 12;
    private const float _dist = 30;

    private readonly List<PoisonMeterUnit> _units = [];
    private float _timeGap;
    private int _index;

    public void init(float maxTime)
    {
        Follow();
        _units.Clear();
        for (int i = 0; i < _numUnits; i++)
        {
            var unit = PoisonMeterUnit.Template.Copy(Object, HalvernUtils.vectorFromAngle(90 - 360f / _numUnits * i, _dist, _dist));
            _units.Add(unit.Get<PoisonMeterUnit>()!);
        }
        _timeGap = maxTime / _numUnits;
        _index = 0;
        _units[0].animateToSkull();
    }

    /// <summary>What has run out of the time so far.</summary>
    protected abstract float Spent(Player player);

    protected override void FrameStep()
    {
        if (Player.instance is not { dying: false } player) Object.Destroy();
        else UpdateSkullAnimation((int)(Spent(player) / _timeGap));
    }

    public void UpdateSkullAnimation(int ti)
    {
        if (ti > _index && ti < _units.Count) _units[ti].animateToSkull();
        if (ti < _index && _index < _units.Count) _units[_index].resetSprite();
        _index = ti;
    }

    protected override void LateStep() => Follow();

    private void Follow()
    {
        if (Player.instance is { } player) Position = player.Object.ShownPosition;
    }
}

/// <summary>Shows how long he has breathed poison.</summary>
public sealed class PoisonMeter : SkullRing
{
    public static readonly Template Template = new("PoisonMeter", o => o.Add(new PoisonMeter()));

    protected override float Spent(Player player) => player.timeInGas;
}

public sealed class PoisonMeterUnit : Component
{
    public static readonly Template Template = new("PoisonMeterUnit", o => o
        .Add(new SpriteRenderer("meter.skull", order: 13))
        .Add(new AnimatedElement("meter.skull") { looping = false, started = false }).Add(new PoisonMeterUnit()));

    public void animateToSkull() => Get<AnimatedElement>()!.start();

    public void resetSprite()
    {
        Get<AnimatedElement>()!.stop();
        Get<SpriteRenderer>()!.Frame = 0;
    }
}
