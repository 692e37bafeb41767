namespace Plinder;

/// <summary>Twelve icons around the player. One after the other they turn into skulls while his time runs out.</summary>
public abstract class SkullRing(Template unitTemplate) : Component
{
    protected const int _numUnits = 12;
    protected const float _dist = 30;

    protected readonly List<MeterUnit> _units = [];
    private float _timeGap;
    private int _index;

    public void init(float maxTime)
    {
        Follow();
        _units.Clear();
        for (int i = 0; i < _numUnits; i++) _units.Add(unitTemplate.Copy(Object, default).Get<MeterUnit>()!);
        LayOut(_dist);
        _timeGap = maxTime / _numUnits;
        _index = 0;
        _units[0].animateToSkull();
    }

    /// <summary>Clockwise from the top.</summary>
    protected void LayOut(float radius)
    {
        for (int i = 0; i < _numUnits; i++)
            _units[i].Object.LocalPosition = HalvernUtils.vectorFromAngle(90 - 360f / _numUnits * i, radius, radius);
    }

    /// <summary>What has run out of the time so far.</summary>
    protected abstract float Spent(Player player);

    /// <summary>The time of this icon has come.</summary>
    protected virtual void Reach(int unit) => _units[unit].animateToSkull();

    /// <summary>The clock has gone back, from one icon to an earlier one.</summary>
    protected abstract void GoBack(int from, int to);

    protected override void FrameStep()
    {
        if (Player.instance is not { dying: false } player) Object.Destroy();
        else UpdateSkullAnimation((int)(Spent(player) / _timeGap));
    }

    public void UpdateSkullAnimation(int ti)
    {
        if (ti > _index && ti < _numUnits) Reach(ti);
        if (ti < _index) GoBack(_index, ti);
        _index = ti;
    }

    protected override void LateStep() => Follow();

    private void Follow()
    {
        if (Player.instance is { } player) Position = player.Object.ShownPosition;
    }
}
