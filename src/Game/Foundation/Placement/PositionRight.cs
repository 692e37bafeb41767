namespace Plinder;

/// <summary>Puts its object against the view's right edge.</summary>
public sealed class PositionRight(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { X = View.Right - Extent.X - Margin };
}
