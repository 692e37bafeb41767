namespace Plinder;

/// <summary>The button of the short menu, which also tells the log of its presses.</summary>
public sealed class SwitchDebugButton : SwitchDebugButtonCanvas
{
    protected override void PointerPressed() => Scene.Log.Line("switch button down");

    protected override void Tapped()
    {
        Scene.Log.Line("switch button up");
        base.Tapped();
    }
}
