namespace Plinder.Engine;

/// <summary>How a tween goes from one round into the next.</summary>
public enum Loops : byte
{
    /// <summary>Each round begins where the first one began.</summary>
    Restart,
    BackAndForth,
    /// <summary>Each round goes on from the end of the last, as something that spins.</summary>
    Onward,
}
