namespace Plinder;

/// <summary>The cup at the top: whoever touches it has won the day.</summary>
public sealed partial class Trophy : Component
{
    public enum Final { GOLD, FRUIT }
    public static event Action<Final>? onReachTopTrophyEvent;
    internal static void Reached(Final final) => onReachTopTrophyEvent?.Invoke(final);
    public static string GetFinalStr(Final final) => final == Final.FRUIT ? "Fruit" : "Gold";
}
