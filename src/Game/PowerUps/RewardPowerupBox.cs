namespace Plinder;

/// <summary>The box on top of some chunks. Until it has power-ups to give, it keeps its place and shows nothing.</summary>
public sealed partial class RewardPowerupBox : Component, IPlacedByChunk
{
    /// <summary>The day's slot that it stands on; by this it is remembered as opened.</summary>
    public int chunkNumberIndex;

    public static readonly Template Template = new("reward_powerup_box", o => o.Add(new RewardPowerupBox()));

    public void Placed(TileMap chunk) => chunkNumberIndex = chunk.levelIndexNumber;
}
