namespace Plinder.Desktop;

/// <summary>The graphics card cannot do what the game needs. Its message is a line for the player.</summary>
internal sealed class GraphicsCardException(string message) : Exception(message)
{
    public static GraphicsCardException TooLarge(int width, int height)
        => new($"Plinder needs a texture of {width} x {height} pixels, and this graphics card cannot make it.");
}
