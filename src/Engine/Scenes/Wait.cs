namespace Plinder.Engine;

/// <summary>What a routine waits for. <c>yield return Wait.Seconds(1)</c>; <c>yield return Wait.Frame</c>.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Seconds, Until, Picture }
    internal readonly Kind What;
    internal readonly float Time;
    internal readonly Func<bool>? Test;

    private Wait(Kind kind, float time = 0, Func<bool>? test = null) => (What, Time, Test) = (kind, time, test);

    public static Wait Frame => new(Kind.Frame);
    /// <summary>Until the frame's picture has been described: what is written now shows in the next one.</summary>
    public static Wait Picture => new(Kind.Picture);
    public static Wait Seconds(float gameTime) => new(Kind.Seconds, gameTime);
    public static Wait Until(Func<bool> test) => new(Kind.Until, 0, test);
    public static Wait For(Routine other) => new(Kind.Until, 0, () => other.Done);
}
