namespace Plinder;

/// <summary>Puts its object against the view's left edge.</summary>
public sealed class PositionLeft(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { X = View.Left + Extent.X + Margin };
}
