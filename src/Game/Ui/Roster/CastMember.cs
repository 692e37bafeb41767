namespace Plinder;

/// <summary>One who can be played, and the names of his sprites. Each move is whole, from its first frame to its last.</summary>
public sealed record CastMember(int Index, string Name, string Prefix, int FirstSelfie, int SelfieCount)
{
    public string Idle { get; } = Prefix + ".idle";
    public string Run { get; } = Prefix + ".run";
    public string Jump { get; } = Prefix + ".jump";
    public string Fall { get; } = Prefix + ".fall";
    public string Slide { get; } = Prefix + ".slide";
    public string Roll { get; } = Prefix + ".roll";
    public string Dead { get; } = Prefix + ".dead";
    public string Win { get; } = Prefix + ".win";

    /// <summary>Coming back after a death.</summary>
    public string Back { get; } = Prefix + ".back";

    /// <summary>Rising in the light of the trophy.</summary>
    public string Up { get; } = Prefix + ".up";

    /// <summary>Himself without legs, on the bar of the climb.</summary>
    public string Head { get; } = Prefix + ".head";

    public string Portrait { get; } = Prefix + ".portrait";

    public IEnumerable<string> Moves => [Idle, Run, Jump, Fall, Slide, Roll, Dead, Back, Win, Up, Head];
    public IEnumerable<string> Selfies => Enumerable.Range(1, SelfieCount).Select(number => $"{Prefix}.selfie{number}");
}
