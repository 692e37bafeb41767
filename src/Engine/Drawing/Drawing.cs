namespace Plinder.Engine;

/// <summary>Keeps all renderers in drawing order and describes each picture as a list of quads.</summary>
public sealed class Drawing(Scene scene)
{
    /// <summary>Height through width of the window, at least 9:16 upright.</summary>
    public float Shape { get; set; } = 16 / 9f;
    public float HalfHeight => Camera.Width * Shape / 2;

    internal void Reorder(SceneObject item) { }
    internal void Describe() { _ = scene; }
}
