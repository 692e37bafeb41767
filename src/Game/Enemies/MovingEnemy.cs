namespace Plinder;

/// <summary>Rides a path that somebody gives it, and looks the way it goes.</summary>
public class MovingEnemy : Component
{
    public HalvernPath? path;
    private Vector2 oldPosition;

    protected override void FrameStep()
    {
        if (path is not { speed: not 0 }) return;
        var place = path.getPosition();
        Object.LocalPosition = place;
        Object.LocalScale = new Vector2(oldPosition.X - place.X < 0 ? 1 : -1, 1);
        oldPosition = place;
    }
}
