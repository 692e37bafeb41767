/*
 * Chooses the slots of a day on which reward boxes stand, and says whether a given slot gets one.
 * InitValidChunkNumbers draws one slot from each range with the level's random numbers;
 * ShouldBeAppended then needs the boxes to be on and the slot to be among those drawn. Before the
 * first draw the list is empty, so no slot gets a box.
 */
namespace Plinder;

/// <summary>On which slots of the day the reward boxes stand.</summary>
public static partial class RewardPowerupData
{
    public record struct ChunkRange(int min, int max);

    public static readonly List<ChunkRange> CHUNK_RANGES = [new(2, 18), new(22, 33), new(36, 46)];
    /// <summary>
    /// The first two ranges are each cut in two here, which makes five boxes instead of three. In
    /// both lists the ranges do not overlap, so a slot is never drawn twice.
    /// </summary>
    public static readonly List<ChunkRange> SPECIAL_CHUNK_RANGES_UPDATE18 =
        [new(2, 10), new(12, 18), new(22, 26), new(28, 33), new(36, 46)];
    public static readonly List<int> validChunkNumbers = [];

    public const bool IS_ENABLED = true;
    public static bool FORCE_POWERUP_BOX;
    public const string ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_STRING = "ACTIVE_REWARD_POWERUP_CHUNK";
    public const bool ACTIVE_REWARD_POWERUP_CHUNK_DEFAULT_VALUE = true;
    /// <summary>
    /// Until LoadRemoteValue has run, the default applies and the boxes are on.
    /// </summary>
    public static bool ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_VALUE = ACTIVE_REWARD_POWERUP_CHUNK_DEFAULT_VALUE;

    public static void LoadRemoteValue()
    {
        ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_VALUE
            = Outside.Remote.GetBool(ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_STRING, ACTIVE_REWARD_POWERUP_CHUNK_DEFAULT_VALUE);
        Outside.Log.Line(
            $"--RewardPowerupData ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_VALUE: {ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_VALUE}");
    }

    public static void ToggleForcePowerupBox(bool value) => FORCE_POWERUP_BOX = value;
    public static bool IsForcePowerupBoxActive() => FORCE_POWERUP_BOX;

    /// <summary>The six days that have five boxes.</summary>
    public static bool IsWithinUpdate8()
        => Globals.IsCurrentDateWithingInclusiveRange(Globals.UPDATE18_DATE, Globals.UPDATE18_DATE6);

    /// <summary>
    /// Forcing wins over the remote switch: &amp;&amp; binds first, so FORCE_POWERUP_BOX alone is
    /// enough.
    /// </summary>
    public static bool CanBeActive() => FORCE_POWERUP_BOX || IS_ENABLED && ACTIVE_REWARD_POWERUP_CHUNK_REMOTE_VALUE;
    public static bool ShouldBeAppended(int chunkNumber) => CanBeActive() && validChunkNumbers.Contains(chunkNumber);

    /// <summary>One draw for each range, also while the boxes are off: the rest of the day depends on it.</summary>
    public static void InitValidChunkNumbers()
    {
        validChunkNumbers.Clear();
        bool special = IsWithinUpdate8();
        Outside.Log.Line(special ? "#### WITHIN UPDATE 8" : "#### OUTSIDE OF UPDATE 8");
        foreach (var range in special ? SPECIAL_CHUNK_RANGES_UPDATE18 : CHUNK_RANGES)
            validChunkNumbers.Add(Globals.levelRNG.Range(range.min, range.max));
    }
}
