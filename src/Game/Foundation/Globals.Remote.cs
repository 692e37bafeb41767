namespace Plinder;

public static partial class Globals
{
    /// <summary>From this day on the generator applies its newer rule for elements.</summary>
    public static DateTime ENEMY_CHUNKS_FIX_DATE = new(2019, 7, 1);
}
