namespace Plinder;

/// <summary>A place in the strip behind the tower. Of its pictures it shows the first below, the last near the cup.</summary>
[Order(1)]      // after the strip has moved
public sealed class Storey : Component
{
    /// <summary>It passes by at half the tower's pace, so half as much of it does.</summary>
    private const float GROUND = Level.LEVEL_OFFSET / 2, HEIGHT = Backgrounds.TOWER_HEIGHT / 2;

    public required SceneObject[] pictures;
    private SceneObject eye = null!;

    protected override void Started() => eye = StaticBackground.MainCamera;

    protected override void LateStep()
    {
        // The strip starts over again and again; this is how high he would find it if it did not.
        float height = Position.Y - eye.ShownPosition.Y / 2 - GROUND;
        int shown = Math.Clamp((int)(height / HEIGHT * pictures.Length), 0, pictures.Length - 1);
        for (int i = 0; i < pictures.Length; i++) pictures[i].Active = i == shown;
    }
}
