namespace Plinder;

/// <summary>Puts its object against the view's lower edge.</summary>
public sealed class PositionBottom(float margin = 0) : EdgePosition(margin)
{
    protected override void Started() => Position = Position with { Y = View.Bottom + Margin };
}
