namespace Plinder.Engine;

/// <summary>Lets a renderer show a <see cref="Look"/>.</summary>
public static class Looks
{
    public static void Show(this SpriteRenderer renderer, Look look) => (renderer.Name, renderer.Frame) =
        (look.Sprite, look.Frame);
}
