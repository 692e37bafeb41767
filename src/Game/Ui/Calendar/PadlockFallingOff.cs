namespace Plinder;

/// <summary>A padlock that shakes, springs off and drops out of the picture.</summary>
public sealed class PadlockFallingOff : Component
{
    private const float seconds = 0.5f;

    protected override void Created()
    {
        Object.LocalScale = Vector2.One;
        Scene.Tweens.PunchScale(Object, new(0.1f), seconds, elasticity: 0.5f);
        Scene.Tweens.Move(Object, new(0, -300), seconds).Relative().Delay(seconds).Ease(Ease.InBack).Then(Object.Destroy);
        CalendarScreenFlash.instance?.flashScreen();
    }
}
