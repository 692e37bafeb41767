using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Finds taps that climb a day in one life and open every chest on the way, by the search that proves the pieces.
/// </summary>
public static class Climber
{
    /// <summary>Frames that the search may spend on the way from one waypoint to the next.</summary>
    const long Budget = 600_000;
    /// <summary>A search may spoil a piece, and forget the way back before it notices. Then another begins at the foot.</summary>
    const int Attempts = 3;
    /// <summary>Without fruit to lead him, there is a waypoint every so many units.</summary>
    const float Storey = 256;

    /// <param name="Aim">Where he should go meanwhile, if that is not the place.</param>
    readonly record struct Waypoint(Vector2 Place, Func<bool> IsPassed, Func<Vector2>? Aim = null);

    /// <summary>Searches from where he is now, and leaves the game as it was: the caller plays the witness.</summary>
    public static Climb Find(DayRig rig, bool allFruit = false)
    {
        var timeline = new Timeline(rig);
        for (int seed = 1; ; seed++)
        {
            var search = new Search(timeline, GoalOf(rig, allFruit), seed);
            var end = search.Run(Budget, forEachStage: true);
            timeline.GoTo(timeline.Start);
            if (end is { } arrival) return new Climb(new Witness(arrival.TapsSince(0)), "", timeline.Played);
            if (seed == Attempts) return new Climb(null, search.Trouble, timeline.Played);
        }
    }

    static Goal GoalOf(DayRig rig, bool allFruit)
    {
        Waypoint[] waypoints =
            [.. Chests(rig).Concat(Battle(rig)).Concat(allFruit ? Fruit(rig) : Storeys(rig))
                .OrderBy(waypoint => waypoint.Place.Y)];
        var cup = new Vector2(Goal.Middle, rig.Top);
        return new Goal(() => rig.IsUp && (!allFruit || rig.HasAllFruit), Stage, Aim);

        int Stage()
        {
            int next = 0;
            while (next < waypoints.Length && waypoints[next].IsPassed()) next++;
            return next;
        }

        Vector2? Aim()
            => Stage() is var next && next < waypoints.Length ? waypoints[next].Aim?.Invoke() ?? waypoints[next].Place : cup;
    }

    static IEnumerable<Waypoint> Chests(DayRig rig) =>
        from room in rig.Scene.FindAll<TwoChests>(alsoInactive: true)
        where room.Position.Y > rig.Player.Position.Y - Storey / 2
        select new Waypoint(room.fruitChest.Position, () => room.checkpointUnlocked);

    /// <summary>
    /// Into the arena; then, for each of the King's lives, through every attack of the round and at his engine.
    /// </summary>
    static IEnumerable<Waypoint> Battle(DayRig rig)
    {
        if (rig.Battle is not { tileMap: { } arena } battle) yield break;
        var floor = arena.Position + new Vector2(Goal.Middle, TileMap.tileHeight);
        Vector2 Anywhere() => rig.Player.Position + new Vector2(0, TileMap.tileHeight);

        yield return new Waypoint(floor, () => !battle.IsKingOnInit());
        foreach (int lives in Enumerable.Range(1, KingBattle.INITIAL_HP).Reverse())
        {
            bool IsWon() => battle.currentHealthPoints < lives;
            foreach (int turn in Enumerable.Range(1, battle.GetCurrentPhaseWaitTurns()))
                yield return new Waypoint(floor, () => IsWon() || battle.isVulnerable || battle.waitTurnsIndex > turn, Anywhere);
            yield return new Waypoint(floor, IsWon, () => battle.isVulnerable ? battle.EnginePosition : Anywhere());
        }
    }

    static IEnumerable<Waypoint> Fruit(DayRig rig) => rig.Fruit.Select(one => new Waypoint(one.At, () => one.Fruit.pickedUp));

    static IEnumerable<Waypoint> Storeys(DayRig rig)
    {
        for (float y = rig.Player.Position.Y + Storey; y < rig.Top - Storey; y += Storey)
        {
            float height = y;
            yield return new Waypoint(new Vector2(Goal.Middle, height), () => rig.Player.Position.Y > height);
        }
    }
}
