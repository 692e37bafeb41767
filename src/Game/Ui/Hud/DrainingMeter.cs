namespace Plinder;

/// <summary>Shows how long the invincibility that drains has gone without a fruit.</summary>
public sealed class DrainingMeter() : SkullRing(DrainingMeterUnit.Template)
{
    /// <summary>In gas the ring makes room for the poison meter, and for so many frames after.</summary>
    private const float _dist2 = 45;
    private const int lingers = 60;

    public static readonly Template Template = new("DrainingMeter", o => o.Add(new DrainingMeter()));

    /// <summary>The player is in a room beside the shaft, and the clock rests.</summary>
    public bool paused;
    private bool wasInGas;
    private int counter;

    public void DestroyAndCleanup() => Object.Destroy();
    public void UpdateIndicatorPositions() => LayOut(wasInGas ? _dist2 : _dist);

    protected override float Spent(Player player) => player.timeNoFruit;

    protected override void FrameStep()
    {
        paused = GameCamera.instance is { isOnOtherScreen: true };
        bool inGas = Player.instance is { inGas: true };
        if (inGas != wasInGas && (inGas || --counter == 0))
        {
            wasInGas = inGas;
            counter = lingers;
            UpdateIndicatorPositions();
        }
        base.FrameStep();
    }

    protected override void Reach(int unit)
    {
        base.Reach(unit);
        SoundManager.instance.playSound("clockblock_tick", 0.8f);
    }

    protected override void GoBack(int from, int to)
    {
        for (int i = Math.Min(from, _numUnits - 1); i >= to; i--) _units[i].resetSprite();
    }
}
