namespace Plinder.Sounds;

/// <summary>A rendered sound, its measures as text, and whether one of them is out of bounds.</summary>
internal sealed record Report(float[] Samples, int Channels, string Lines, bool Wrong);
