namespace Plinder;

/// <summary>Marks the camera of a scene for trials, where there is no <see cref="GameCamera"/>.</summary>
public sealed class TestCamera : Component
{
    public static TestCamera? instance;

    protected override void Created() => this.KeepFirst(ref instance);
}
