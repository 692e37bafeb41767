/*
 * Moves its own object and the optional title by one number, visibility, which SetState resets and
 * FrameStep shifts until IsFinished. A finished Out switches the object off, and SetState switches
 * it on again; a finished In stays put.
 */
namespace Plinder;

/// <summary>A panel that slides in from above with its title from the left, and out below. 13 frames each way.</summary>
public class Transition : Component
{
    public enum State { In, Out }

    private const float TRANSITION_MIN_SPEED = 0.08f;
    private const float Sinks = 600, TitleWay = 400;

    public State state;
    public SceneObject? title;
    /// <summary>0 out, 1 in.</summary>
    public float visibility = 1;

    protected override void Started() => SetState(state);

    public void SetState(State state)
    {
        this.state = state;
        // Nothing moves yet: the panel keeps its last place until the next FrameStep.
        visibility = state == State.Out ? 1 : 0;
        Object.Active = true;
    }

    public bool IsFinished() => state == State.Out ? visibility <= 0 : visibility >= 1;

    protected override void FrameStep() => UpdatePosition();

    protected virtual void UpdatePosition()
    {
        if (IsFinished())
        {
            if (state == State.Out) Object.Active = false;
            return;
        }
        var half = Scene.Drawing.HalfHeight;
        if (state == State.Out)
        {
            visibility = Math.Max(visibility - TRANSITION_MIN_SPEED, 0);
            Place(-half - (1 - visibility) * Sinks, (1 - visibility) * TitleWay);
        }
        else
        {
            visibility = Math.Min(visibility + TRANSITION_MIN_SPEED, 1);
            // At visibility 1 this gives -half, just where the way out begins, so the panel does
            // not jump between the states.
            Place(half - 2 * half * visibility, (visibility - 1) * TitleWay);
        }
    }

    protected void Place(float panelY, float titleX)
    {
        Object.LocalPosition = new(0, panelY);
        if (title != null) title.LocalPosition = new(titleX, 0);
    }
}
