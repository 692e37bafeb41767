namespace Plinder;

/// <summary>Puts its object against the view's upper edge.</summary>
public sealed class PositionTop(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { Y = View.Top - Extent.Y - Margin };
}
