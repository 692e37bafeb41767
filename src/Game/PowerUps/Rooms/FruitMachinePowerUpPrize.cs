using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>A power-up in flight. It only shows: the machine that sends it puts the power-up into the slot.</summary>
public sealed class FruitMachinePowerUpPrize : PrizeIcon
{
    public static readonly Template Template = new("PowerUpPrize", o => o
        .Add(new SpriteRenderer { Order = PrizeOrder })
        .Add(new FruitMachinePowerUpPrize()));

    public static Look[] GetSprites(SelectionType kind) => PowerUpIcons.Appearing(kind);
    public static Look GetSprite(SelectionType kind, int frame) => GetSprites(kind)[frame];
    public static Look GetSprite(EmptySlot.PowerUp kind, int frame) => GetSprite(EmptySlot.GetSelectionByPowerUp(kind), frame);

    public void init(SelectionType kind) => Begin(GetSprites(kind));
    public void init(EmptySlot.PowerUp kind) => init(EmptySlot.GetSelectionByPowerUp(kind));

    public void tweenToDestroy(Vector2 target, float time, float preDelay, Func<float, float> ease)
        => tweensToDestroy([target], time, preDelay, ease);

    /// <summary>Flies from point to point, to each in the given time, and is gone.</summary>
    public void tweensToDestroy(IEnumerable<Vector2> targets, float time, float preDelay, Func<float, float> ease)
    {
        var flight = Scene.Tweens.Sequence(Object).Wait(preDelay);
        foreach (var target in targets) flight.Append(FlyTo(target, time).Ease(ease));
        flight.Then(Object.Destroy);
    }

    protected override void FrameStep()
    {
        if (!ShowsLast) Step(1);
    }
}
