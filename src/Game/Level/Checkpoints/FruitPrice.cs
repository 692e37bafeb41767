namespace Plinder;

/// <summary>Says what the chest costs.</summary>
public sealed class FruitPrice : Component
{
    protected override void Started() => Get<NumberComponent>()?.SetNumber(Globals.CHECKPOINT_FRUIT_COST);
}
