namespace Plinder;

/// <summary>Moves an object to and fro about its place, as if it breathed, a little with each frame.</summary>
public sealed class Breathe(SceneObject targetTransform)
{
    private readonly Vector2 initialPos = targetTransform.LocalPosition;
    private float timer;

    public bool CanMove() => targetTransform.Exists();
    public void Reset() => timer = 0;

    public void Move(Vector2 axis, Function f)
    {
        timer += targetTransform.Scene.Clock.Delta;
        targetTransform.LocalPosition = initialPos + axis * f.GetDistance(timer);
    }
}
