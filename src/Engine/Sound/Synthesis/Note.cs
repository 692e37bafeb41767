namespace Plinder.Engine;

/// <summary>How a layer is played. Without a hold it sounds for as long as its volume curve.</summary>
internal readonly record struct Note(float Pitch, float? Hold = null, float Release = 5)
{
    /// <summary>The pitch comes from another one and arrives after so many ms.</summary>
    public (float From, float Ms) Glide { get; init; }
    /// <summary>One voice runs through several pitches, each for so many ms.</summary>
    public (int[] Pitches, float Ms)? Run { get; init; }
    /// <summary>Another take has other noise.</summary>
    public int Take { get; init; }
}
