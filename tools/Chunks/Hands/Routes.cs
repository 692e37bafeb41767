namespace Plinder.Chunks;

/// <summary>
/// What somebody knows who has looked at a piece for a while: between which places he can jump, and from which a slip kills.
/// </summary>
sealed class Routes
{
    /// <summary>In frames: what he gives to save his life, and what he expects of a place that he does not know.</summary>
    public const float Death = 1500, Unknown = 1000;
    const float Far = 5000, ElsewhereInTheCell = 40;
    const int SurveyFrames = 35_000, FramesOfATry = 240;
    /// <summary>In so few frames he walks into the next cell, and nothing can go wrong.</summary>
    const int Step = 12;
    const int Sweeps = 60;

    sealed class Place(Moment way)
    {
        public Moment Way = way;
        public int Tries;
        public float Cost;
        public readonly List<(Place To, int Frames)> Jumps = [];
    }

    readonly Timeline line;
    readonly Dictionary<Situation, Place> places = [];
    readonly Place top = new(default), death = new(default) { Cost = Death };
    Place? last;
    int lastFrame;

    /// <param name="climb">To the top. The survey sets out from the places on it.</param>
    public Routes(Rig rig, Witness climb)
    {
        line = new Timeline(rig);
        while (!line.Rig.IsOver) Go(climb.Taps.Contains(line.Now.Frame));
        Survey();
        line.GoTo(line.Start);
    }

    /// <summary>Where he stands, clings to a wall or is held; null in the air.</summary>
    public static Situation? RestOf(Rig rig)
    {
        var here = Situation.Of(rig, default);
        bool touches = here.Is.HasFlag(Situation.Facts.Touching) && here.Jumps == Player.maxJumpAllowance;
        return !rig.IsLost && (touches || here.Is.HasFlag(Situation.Facts.Held)) ? here : null;
    }

    /// <summary>Stands for all places in a cell.</summary>
    public static Situation CellOf(Situation rest) => new(rest.Column, rest.Row, 0, default, 0, 0, 0);

    /// <summary>About how many frames it takes from each place to the top, for somebody who slips so often.</summary>
    public Dictionary<Situation, float> Costs(float slips)
    {
        foreach (var place in places.Values) place.Cost = Far;
        // First the ways, then what the slips make of them.
        foreach (float share in new[] { 0, slips })
            for (int i = 0; i < Sweeps; i++)
                foreach (var place in places.Values)
                    if (place.Jumps.Count > 0) place.Cost = CostOf(place, share);
        var costs = places.ToDictionary(place => place.Key, place => place.Value.Cost);
        foreach (var cell in places.GroupBy(place => CellOf(place.Key), place => place.Value.Cost))
            costs[cell.Key] = cell.Min() + ElsewhereInTheCell;
        return costs;
    }

    static float CostOf(Place place, float slips)
    {
        float slip = place.Jumps.Average(jump => jump.Frames + jump.To.Cost);
        return place.Jumps.Min(jump =>
        {
            float cost = jump.Frames + jump.To.Cost;
            return jump.Frames <= Step ? cost : cost + slips * MathF.Max(0, slip - cost);
        });
    }

    /// <summary>Taps blindly from all places by turns.</summary>
    void Survey()
    {
        var chance = new Random(1);
        var tapper = new Tapper(chance, firstTap: 0);
        for (long end = line.Played + SurveyFrames; line.Played < end;)
        {
            var from = places.Values.MinBy(place => place.Tries + chance.NextSingle() * 2)!;
            from.Tries++;
            line.GoTo(from.Way);
            (from.Way, last, lastFrame) = (line.Now, from, line.Now.Frame);
            tapper.Begin(line.Now);
            for (int i = 0; i < FramesOfATry && !line.Rig.IsOver; i++) Go(tapper.Taps(line.Now));
        }
    }

    void Go(bool tap)
    {
        line.Step(tap);
        var here = line.Rig.IsLost ? death : line.Rig.IsUp ? top : RestOf(line.Rig) is { } rest ? PlaceOf(rest) : null;
        if (here == null || here == last) return;
        last?.Jumps.Add((here, line.Now.Frame - lastFrame));
        (last, lastFrame) = (here, line.Now.Frame);
    }

    Place PlaceOf(Situation rest)
    {
        if (!places.TryGetValue(rest, out var place)) places[rest] = place = new Place(line.Now);
        return place;
    }
}
