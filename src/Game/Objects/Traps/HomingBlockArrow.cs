using static Plinder.Directions;

namespace Plinder;

/// <summary>
/// The eye of a homing block: it spins while the block makes up its mind, then points the way that it will slide.
/// </summary>
public sealed class HomingBlockArrow : Component
{
    public enum State { NONE, STILL, CHOOSING, CHOSEN }

    /// <summary>By direction. The picture points right.</summary>
    private static readonly float[] directionRotations = [0, 90, 0, -90, 180];

    /// <summary>Degrees a second.</summary>
    public float rotateSpeed = -720;
    public float chosenRotationTime = 0.2f;
    public Func<float, float> chosenRotationCurve = Ease.OutBack;
    public State currentState;
    public Direction currentDirection;

    public void ToggleActive(bool value) => Object.Active = value;
    public void Choosing() => ChangeState(State.CHOOSING);
    public void Still() => ChangeState(State.STILL);
    public float GetDirectionRotation(Direction direction) => directionRotations[(int)direction];

    public void Chosen(Direction direction)
    {
        currentDirection = direction;
        ChangeState(State.CHOSEN);
    }

    public void ChangeState(State newState)
    {
        if (newState == currentState) return;
        currentState = newState;
        if (newState != State.CHOSEN) return;
        Scene.Tweens.Turn(Object, GetDirectionRotation(currentDirection), chosenRotationTime)
            .Ease(chosenRotationCurve)
            .Then(Still);
    }

    protected override void FrameStep()
    {
        if (currentState == State.CHOOSING) Object.LocalAngle = (Object.LocalAngle + rotateSpeed * Clock.Delta) % 360;
    }
}
