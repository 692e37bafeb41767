/*
 * Turns the chosen mode, kept in a static field, into the name of a checkpoint chunk;
 * Level.CHUNK_CHECKPOINTS holds the same names and must keep matching.
 */
namespace Plinder;

/// <summary>How the player wants his checkpoints to open.</summary>
public static partial class PremiumCheckpoint
{
    /// <summary>
    /// With NONE at -1, FREE is 0, AUTO 1 and FRUIT 2.
    /// </summary>
    public enum MODE { NONE = -1, FREE, AUTO, FRUIT }

    public static MODE CURRENT_MODE = MODE.NONE;

    public static string GetChunkName(MODE m) => m switch
    {
        MODE.FREE or MODE.AUTO => "Levels/checkpoint_premium",
        MODE.FRUIT => "Levels/checkpoint_premium_fruit",
        _ => "Levels/checkpoint",
    };
    public static string GetCurrentChunkName() => GetChunkName(CURRENT_MODE);
}
