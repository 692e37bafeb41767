using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Finds taps that reach a goal, knowing nothing of the things on the way. It remembers one way to each situation that he
/// has been in, goes back to a promising one, and taps at random from there for as long as that leads somewhere new.
/// </summary>
sealed class Search
{
    /// <summary>Frames without a new situation that end a try; a try that begins with a wait gets that much more.</summary>
    const int Patience = 55;
    /// <summary>A flight or a ride takes the time it takes, so each of its frames costs only this part of one.</summary>
    const float CarriedFrame = 0.5f;
    const int LongestWait = 8 * 60;
    /// <summary>Frames without progress after which it suspects that the time matters as well as the place.</summary>
    const int Stalled = 15_000;
    /// <summary>After so many tries in vain, a place takes a later arrival now and then.</summary>
    const int FairTries = 3;
    const int LatestArrival = 4 * 60;
    const int MostStagesBack = 8;
    /// <summary>
    /// What a place is worth: for each jump in hand, and less for each row and column that it lies from the aim.
    /// </summary>
    const float WorthOfAJump = 0.5f, CostOfARow = 0.5f, CostOfAColumn = 0.125f;
    const float CostOfATry = 1.2f, CostOfATryNearby = 0.4f, Luck = 2;
    /// <summary>A try goes on while it finds places that are worth at most this much less than its best.</summary>
    const float Setback = 3;

    /// <summary>A situation, the best known way to it, and how much is hoped of it.</summary>
    sealed class Place(Moment way, int stage, float worth, Cell cell)
    {
        public Moment Way = way;
        public int Tries;
        public int Stage => stage;
        public float Worth => worth;
        public Cell Cell => cell;
        public float Hope => worth - Tries * CostOfATry - cell.Tries * CostOfATryNearby;
    }

    /// <summary>
    /// Counts the tries of all places in one cell: a crowd of them close to the aim must not hide the way round.
    /// </summary>
    sealed class Cell
    {
        public int Tries;
    }

    /// <summary>The places of one stage of the goal: those told apart by their time, and the others.</summary>
    sealed class Stage
    {
        public readonly Dictionary<Situation, Place> Known = [];
        public readonly Dictionary<(int Column, int Row), Cell> Cells = [];
        public readonly List<Place> Plain = [], Timed = [];
    }

    readonly Timeline timeline;
    readonly Rig rig;
    readonly Goal goal;
    readonly Random chance;
    readonly Tapper tapper;
    readonly List<Stage> stages = [];

    // Of the furthest stage.
    Vector2 highest;
    Vector2? nextAim;
    float bestWorth;
    long lastProgress;

    /// <summary>A search from the timeline's present moment on.</summary>
    public Search(Timeline timeline, Goal goal, int seed, int firstTap = 0)
    {
        this.timeline = timeline;
        this.goal = goal;
        rig = timeline.Rig;
        chance = new Random(seed);
        tapper = new Tapper(chance, firstTap);
        Note(timed: false);
    }

    public int FurthestStage => stages.Count - 1;

    /// <summary>Where he got stuck.</summary>
    public string Trouble
    {
        get
        {
            var missed = nextAim is not { } aim ? "some hidden fruit"
                : aim.Y == rig.Top ? "the top"
                : $"the {(rig.Fruit.Any(one => one.At == aim) ? "fruit" : "place")} at {rig.Tell(aim)}";
            return $"{missed} is not reached; he gets up to {rig.Tell(highest)}";
        }
    }

    /// <summary>The moment at which the goal is reached; null when the budget of frames is spent.</summary>
    /// <param name="forEachStage">The budget is given anew whenever he comes a stage further.</param>
    public Moment? Run(long budget, bool forEachStage = false)
    {
        long end = timeline.Played + budget;
        while (timeline.Played < end)
        {
            int stage = FurthestStage;
            if (Try()) return timeline.Now;
            if (forEachStage && FurthestStage > stage) end = timeline.Played + budget;
        }
        return null;
    }

    bool Try()
    {
        bool stalled = timeline.Played - lastProgress > Stalled;
        bool timed = stalled && chance.Next(2) == 0;
        var from = Choose(timed);
        from.Tries++;
        from.Cell.Tries++;
        timeline.GoTo(from.Way);
        from.Way = timeline.Now;

        int wait = stalled && chance.Next(8) == 0 ? chance.Next(LongestWait) : 0;
        tapper.Begin(from.Way, wait);
        var best = from;
        for (float left = Patience + wait; left > 0;)
        {
            timeline.Step(tapper.Taps(timeline.Now));
            if (goal.IsReached()) return true;
            if (rig.IsLost) return false;
            bool helpless = Situation.IsHelpless(rig.Player);
            left -= helpless || Situation.IsHeld(rig.Player) ? CarriedFrame : 1;
            if (helpless || Note(timed) is not { } found) continue;
            if (found.Stage > best.Stage || found.Stage == best.Stage && found.Worth > best.Worth) best = found;
            // What is new but far behind is kept for later, and not followed now.
            if (found.Stage == best.Stage && found.Worth > best.Worth - Setback) left = MathF.Max(left, Patience);
        }
        return false;
    }

    /// <summary>
    /// The most hopeful place of the furthest stage; now and then of an earlier one, which may have been left the wrong way.
    /// </summary>
    Place Choose(bool timed)
    {
        int number = FurthestStage;
        int earliest = Math.Max(0, number - MostStagesBack);
        while (number > earliest && (stages[number].Plain.Count == 0 || chance.Next(5) == 0)) number--;
        while (stages[number].Plain.Count == 0) number++;
        var places = timed && stages[number].Timed.Count > 0 ? stages[number].Timed : stages[number].Plain;

        var (best, bestHope) = (places[0], float.MinValue);
        foreach (var place in places)
        {
            if (place.Hope + Luck <= bestHope) continue;
            float hope = place.Hope + chance.NextSingle() * Luck;
            if (hope > bestHope) (best, bestHope) = (place, hope);
        }
        return best;
    }

    /// <summary>Remembers the present situation, and returns its place if it is new.</summary>
    Place? Note(bool timed)
    {
        int number = goal.Stage();
        if (number > FurthestStage) Advance(number);
        var (stage, now) = (stages[number], timeline.Now);
        var situation = Situation.Of(rig, now);
        if (timed && !stage.Known.ContainsKey(situation.Timed(now))) stage.Timed.Add(NewPlace(number, situation.Timed(now)));
        if (!stage.Known.TryGetValue(situation, out var place))
        {
            stage.Plain.Add(NewPlace(number, situation));
            return stage.Plain[^1];
        }
        bool better = place.Tries < FairTries
            ? now.Frame < place.Way.Frame
            : now.Frame < place.Way.Frame + LatestArrival && chance.Next(8) == 0;
        if (better) place.Way = now;
        return null;
    }

    void Advance(int stage)
    {
        while (FurthestStage < stage) stages.Add(new Stage());
        highest = rig.Player.Position;
        nextAim = goal.Aim();
        bestWorth = float.MinValue;
    }

    Place NewPlace(int stage, Situation situation)
    {
        var at = rig.Player.Position;
        // The player is best placed a row below his aim.
        var away = goal.Aim() is { } aim ? Vector2.Abs((aim - at) / TileMap.tileHeight - Vector2.UnitY) : default;
        float worth = rig.Player.jumpAllowance * WorthOfAJump - away.Y * CostOfARow - away.X * CostOfAColumn;
        if (stage == FurthestStage)
        {
            if (at.Y > highest.Y) highest = at;
            if (worth > bestWorth) (bestWorth, lastProgress) = (worth, timeline.Played);
        }
        var cells = stages[stage].Cells;
        var key = (situation.Column, situation.Row);
        if (!cells.TryGetValue(key, out var cell)) cells[key] = cell = new Cell();
        return stages[stage].Known[situation] = new Place(timeline.Now, stage, worth, cell);
    }
}
