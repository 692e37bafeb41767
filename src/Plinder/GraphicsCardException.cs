namespace Plinder.Desktop;

/// <summary>The graphics card cannot do what the game needs. Its message is a line for the player.</summary>
internal sealed class GraphicsCardException(string message) : Exception(message);
