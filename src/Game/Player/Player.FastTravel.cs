/*
 * Carries him vertically to a target height, without collisions, until his feet have passed it.
 * The FastTravelTo methods choose a piece, CanFastTravel may refuse it, and StartFastTravel stores
 * target, direction and column and makes him invulnerable. TravelFast then moves him one frame's
 * distance per call and calls EndFastTravel, which gives him back to the physics. OUT_BOUNDS_CHUNK
 * serves as the choice for "nowhere to go" and is refused with a log line.
 */
namespace Plinder;

/// <summary>Straight up or down to another piece, for people who test levels.</summary>
public sealed partial class Player
{
    private static readonly int[] trophyPreviousChunkIndexes = [19, 34, 48];

    private bool fastTravelActive;
    private Directions.Direction fastTravelDirection;
    private float currentFastTravelTarget = float.PositiveInfinity, currentFastTravelPosX;

    public int GetCurrentChunkIndex() => Level.instance?.ChunkIndexAtY(GetFeetYPos()) ?? OUT_BOUNDS_CHUNK;

    public void FastTravelToNextChunk()
    {
        int next = GetCurrentChunkIndex() + 1;
        // Without a level the comparison with null is false, so this too ends in a refusal.
        FastTravelToChunk(next < Level.instance?.GetNumberChunks() ? next : OUT_BOUNDS_CHUNK, Directions.Direction.UP, FAST_TRAVEL_EXTRA_AMOUNT);
    }

    public void FastTravelToPreviousChunk()
    {
        int index = GetCurrentChunkIndex();
        // From piece 2 he goes to 1, but from 1 or 0 the journey is refused.
        FastTravelToChunk(index >= 2 ? index - 1 : OUT_BOUNDS_CHUNK, Directions.Direction.DOWN, FAST_TRAVEL_EXTRA_AMOUNT);
    }

    public void FastTravelToNextTrophyChunk()
    {
        int index = GetCurrentChunkIndex();
        // Find gives 0 when no entry is greater: from 19 he goes to 34, from 48 nowhere.
        FastTravelToChunk(Array.Find(trophyPreviousChunkIndexes, i => i > index) is var found and > 0 ? found : OUT_BOUNDS_CHUNK, Directions.Direction.UP, 0);
    }

    public void FastTravelToFinalTrophyChunk() => FastTravelToChunk(Level.LAST_CHUNK_INDEX, Directions.Direction.UP, 0);

    public void FastTravelToChunk(int chunkIndex, Directions.Direction travelDirection, float extraAmount)
    {
        // The extra is added on the way down too, so that target also lies above the piece's lower
        // edge.
        if (CanFastTravel(chunkIndex)) StartFastTravel(Level.instance!.GetChunkLowerPosByIndex(chunkIndex) + extraAmount, travelDirection);
    }

    public bool CanFastTravel(int chunkIndex)
    {
        var refusal = fastTravelActive ? "ERROR!! Fast Travel is already active!"
            : !IsPlayerInsideMainPath() ? "ERROR!! You can't Fast Travel outside of the main path!"
            : chunkIndex == OUT_BOUNDS_CHUNK ? $"ERROR!! Current chunk index {chunkIndex} out of bounds!" : null;
        if (refusal != null) Scene.Log.Line(refusal);
        return refusal == null;
    }

    public void StartFastTravel(float target, Directions.Direction direction)
    {
        fastTravelActive = true;
        fastTravelDirection = direction;
        EnableInvulnerable();
        currentFastTravelTarget = target;
        currentFastTravelPosX = Position.X;
    }

    public void EndFastTravel()
    {
        fastTravelActive = false;
        DisableInvulnerable();
        currentFastTravelTarget = float.PositiveInfinity;
        currentFastTravelPosX = 0;
    }

    private void TravelFast()
    {
        bool up = fastTravelDirection == Directions.Direction.UP;
        rb.Velocity = default;
        Position = new Vector2(currentFastTravelPosX, Position.Y + (up ? FAST_TRAVEL_SPEED : -FAST_TRAVEL_SPEED) * Clock.Frame);
        // The feet must be beyond the target, so he may overshoot by up to one frame's distance.
        if (up ? GetFeetYPos() > currentFastTravelTarget : GetFeetYPos() < currentFastTravelTarget) EndFastTravel();
    }
}
