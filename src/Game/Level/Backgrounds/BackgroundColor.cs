namespace Plinder;

/// <summary>What the camera shows where there is no picture.</summary>
public sealed class BackgroundColor : Component
{
    public Rgba backgroundColor;

    protected override void Started()
    {
        if (Scene.Find<GameCamera>()?.Get<Camera>() is { } camera) camera.Ground = backgroundColor;
    }
}
