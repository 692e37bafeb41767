namespace Plinder;

/// <summary>Makes a thing of the level, touched by its collider, a trigger for the robot's gun.</summary>
public sealed class SpecialButton : Component
{
    public bool isDisplaying;

    protected override void PointerPressed() => PressButton();

    public void PressButton()
    {
        if (isDisplaying) Player.instance?.RobotFireFruit();
    }
}
