/*
 * Moves the player by setting his position directly, either to a chosen piece or upwards until a
 * switch is turned off. The FastTravelTo methods pick a piece, CanFastTravel may refuse it, and
 * StartFastTravel stores target, direction and column. Each call of TravelFast then moves him one
 * frame further, until he has passed the target, is put on a floor and EndFastTravel clears the
 * state. StartFlyUp and FlyUp are a separate mode with their own flag.
 */
namespace Plinder;

/// <summary>Straight up or down through the tower, for people who test it.</summary>
public sealed partial class Player
{
    public const float FAST_TRAVEL_SPEED = 500, FAST_TRAVEL_EXTRA_AMOUNT = 10;
    /// <summary>
    /// Must stay in rising order, because the search for the next trophy takes the first entry
    /// greater than the current piece.
    /// </summary>
    private static readonly int[] trophyPreviousChunkIndexes = [19, 34, 48];

    private bool fastTravelActive;
    private Directions.Direction fastTravelDirection;
    private float currentFastTravelTarget = float.PositiveInfinity, currentFastTravelPosX;

    public void FastTravelToNextChunk()
        => FastTravelToChunk(GetNextChunkIndex(), Directions.Direction.UP, FAST_TRAVEL_EXTRA_AMOUNT);
    public void FastTravelToPreviousChunk()
        => FastTravelToChunk(GetPreviousChunkIndex(), Directions.Direction.DOWN, FAST_TRAVEL_EXTRA_AMOUNT);
    public void FastTravelToNextTrophyChunk() => FastTravelToChunk(GetNextTrophyPreviousChunkIndex(), Directions.Direction.UP, 0);
    public void FastTravelToFinalTrophyChunk() => FastTravelToChunk(Level.LAST_CHUNK_INDEX, Directions.Direction.UP, 0);

    public void FastTravelToChunk(int chunkIndex, Directions.Direction travelDirection, float extraAmount)
    {
        if (CanFastTravel(chunkIndex))
            StartFastTravel(Level.instance!.GetChunkLowerPosByIndex(chunkIndex) + extraAmount, travelDirection);
    }

    public bool CanFastTravel(int chunkIndex)
    {
        // The first reason that applies is the one logged. An index of -1 is how the getters say
        // that there is no such piece.
        var refusal = fastTravelActive ? "ERROR!! Fast Travel is already active!"
            : !IsPlayerInsideMainPath() ? "ERROR!! You can't Fast Travel outside of the main path!"
            : chunkIndex == OUT_BOUNDS_CHUNK ? $"ERROR!! Current chunk index {chunkIndex} out of bounds!" : null;
        if (refusal != null) Scene.Log.Line(refusal);
        return refusal == null;
    }

    public void StartFastTravel(float target, Directions.Direction direction)
    {
        LeaveRides();
        EndIronsuitPowerup();
        fastTravelActive = true;
        fastTravelDirection = direction;
        // He stays invulnerable until EndFastTravel, so each start needs its end.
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

    public float GetFastTravelSpeed() => fastTravelDirection == Directions.Direction.UP ? FAST_TRAVEL_SPEED : -FAST_TRAVEL_SPEED;

    private void TravelFast()
    {
        // Zeroed on each call, so that no speed builds up beside the movement set here.
        rb.Velocity = default;
        Position = new Vector2(currentFastTravelPosX, Position.Y + GetFastTravelSpeed() * Clock.Frame);
        bool down = fastTravelDirection == Directions.Direction.DOWN;
        // Goes on until his feet are strictly past the target. Going down, the extra 10 stops him
        // early: with frames of 1/60 s a step is about 8.3, so he ends still above the piece's
        // lower edge.
        if (down ? GetFeetYPos() >= currentFastTravelTarget : GetFeetYPos() <= currentFastTravelTarget) return;
        // Has to come before EndFastTravel, which zeroes the column that the search for a floor
        // starts from.
        StandOnNextFloor();
        EndFastTravel();
    }

    /// <summary>A piece has no floor at its lower edge: from there he would fall back into the one below.</summary>
    private void StandOnNextFloor()
    {
        const float cell = TileMap.tileHeight;
        if (Level.instance?.chunks.FindLast(chunk => chunk.Position.Y < GetFeetYPos()) is not { } chunk) return;
        // His feet count as a cell lower than they are, and must be in this piece too.
        float lowest = chunk.Position.Y + 1.5f * cell, end = chunk.Position.Y + chunk.getHeight(ignoreExtra: false);
        // Centres of columns 1 to 12, nearest to his travel column first. The loops go row by row
        // from below, so the lowest floor wins, and within a row the nearest place. If none fits,
        // he stays where he is.
        float[] columns = [.. Enumerable.Range(1, 12)
            .Select(column => (column + 0.5f) * cell)
            .OrderBy(x => MathF.Abs(x - currentFastTravelPosX))];
        for (float y = lowest; y < end; y += cell)
            foreach (float x in columns)
                if (CanStandAt(new(x, y)))
                {
                    Position = new Vector2(x, y);
                    return;
                }
    }

    /// <summary>On firm ground, with nothing beside him or above.</summary>
    private bool CanStandAt(Vector2 place)
    {
        // Fruit is taken out of the mask, so it neither hides the ground nor blocks the place.
        const uint inTheWay = Layers.Seen & ~(1u << Layers.fruit);
        var ground = Scene.Physics.Ray(place, -Vector2.UnitY, halfHeight + groundReach, inTheWay, Object).Collider;
        // The box is cast over a distance of 0, which makes it a test of what overlaps it on the
        // spot.
        return ground is { IsTrigger: false } && ground.Object.IsIn(Layers.Ground)
            && !Scene.Physics.BoxCast(place + new Vector2(0, 8), new(46, 30), Vector2.UnitY, 0, inTheWay, Object);
    }

    // ---- up without an end: from the next jump on, until somebody turns the switch off

    public static bool FLY_UP;

    private void StartFlyUp()
    {
        Scene.Log.Line($"{Clock.Game} Globals.debugFlyUp {Globals.debugFlyUp}");
        FLY_UP = invulnerable = true;
        rb.Velocity = default;
        // A kinematic body is not pulled down by gravity, so only FlyUp moves him until it makes
        // the body dynamic again.
        rb.Type = BodyType.Kinematic;
    }

    private void FlyUp()
    {
        rb.Velocity = default;
        Position += new Vector2(0, FAST_TRAVEL_SPEED * Clock.Frame);
        // The switch is read after the move, so he rises one more step in the call that ends the
        // flight.
        if (Globals.debugFlyUp) return;
        FLY_UP = invulnerable = false;
        rb.Type = BodyType.Dynamic;
    }
}
