namespace Plinder;

/// <summary>
/// The way of a power-up from its box to the slot: it swells, glides aside and darts up. It rides on the icon, which belongs to
/// no chunk, so it arrives also when the box has gone to sleep meanwhile.
/// </summary>
public sealed class GrantFlight : Component
{
    private const float powerUpScaleUp = 1.5f, powerUpScaleUpTime = 0.1f, powerUpScaleWaitTime = 0.05f;
    private const float powerUpScaleDownTime = 0.15f, powerUpMidTime = 0.15f, speed = 300;

    /// <summary>From where it comes out.</summary>
    private static readonly Vector2 powerUpMidPoint = new(0, 28);

    private readonly Action arrived;
    private bool movePowerup;

    private GrantFlight(Action arrived) => this.arrived = arrived;

    /// <summary>Sends a new icon off, and returns it. The call on arrival has to fill the slot and to remove the icon.</summary>
    public static SceneObject Begin(EmptySlot.PowerUp kind, Vector2 powerUpInitialPoint, Action arrived)
    {
        var icon = FruitMachinePowerUpPrize.Template.Copy(null, powerUpInitialPoint);
        icon.Get<FruitMachinePowerUpPrize>()!.init(kind);
        var flight = new GrantFlight(arrived);
        icon.Add(flight);
        var tweens = icon.Scene.Tweens;
        tweens.Sequence(icon)
            .Append(tweens.Scale(icon, powerUpScaleUp, powerUpScaleUpTime).Ease(Ease.OutBack))
            .Wait(powerUpScaleWaitTime)
            .Append(tweens.Scale(icon, 1, powerUpScaleDownTime).Ease(Ease.InOutQuad))
            .Join(tweens.Move(icon, powerUpInitialPoint + powerUpMidPoint, powerUpMidTime).Ease(Ease.InOutCirc))
            .Then(() => flight.movePowerup = true);
        return icon;
    }

    protected override void FrameStep()
    {
        if (!movePowerup) return;
        var way = EmptySlot.instance is { } slot ? slot.Position - Vector2.UnitY - Position : default;
        float step = speed * Clock.Delta;
        movePowerup = way.Length() > step;
        Position += movePowerup ? way.Normalized() * step : way;
        if (!movePowerup) arrived();
    }
}
