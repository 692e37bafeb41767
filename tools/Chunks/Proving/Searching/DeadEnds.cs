using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Looks for places that he can get into, but from which no taps lead to the top or to a death: the player could only give
/// the day up. It tries all places where he rests by turns and notes which leads to which; a search then has a go at those
/// that led nowhere.
/// </summary>
sealed class DeadEnds(Timeline timeline, int seed)
{
    const int SurveyFrames = 30_000, FramesOfATry = 300;
    const int EscapeFrames = 100_000;
    const int MostSuspects = 40, MostTold = 2;
    /// <summary>Held for so many frames in one cell, he counts as resting there.</summary>
    const int LongHold = 60;

    sealed class Place(Moment way, Vector2 at)
    {
        public Moment Way = way;
        public readonly Vector2 At = at;
        public readonly HashSet<Place> ReachedFrom = [];
        public int Tries;
        public bool HasWayOut;
    }

    readonly Rig rig = timeline.Rig;
    readonly Random chance = new(seed);
    readonly Dictionary<Situation, Place> places = [];
    Place? last;

    /// <param name="climb">A way to the top. All places on it are known to be sound, and the survey sets out from them.</param>
    public List<Vector2> Find(Witness climb)
    {
        timeline.GoTo(timeline.Start);
        Follow(climb.Taps.ToHashSet(), climb.Taps.LastOrDefault());
        Free(last);
        Survey();

        var found = new List<Vector2>();
        for (int i = 0; i < MostSuspects && found.Count < MostTold; i++)
        {
            if (places.Values.Where(place => !place.HasWayOut).MinBy(place => place.At.Y) is not { } suspect) break;
            if (!CanEscape(suspect)) found.Add(suspect.At);
            Free(suspect);      // one place tells of the whole pocket
        }
        return found;
    }

    void Follow(HashSet<int> taps, int lastFrame)
    {
        while (timeline.Now.Frame <= lastFrame)
        {
            timeline.Step(taps.Contains(timeline.Now.Frame));
            Note();
        }
    }

    void Survey()
    {
        var tapper = new Tapper(chance, firstTap: 0);
        for (long end = timeline.Played + SurveyFrames; timeline.Played < end && places.Count > 0;)
        {
            var from = last = places.Values.MinBy(place => place.Tries + (place.HasWayOut ? 2 : 0) + chance.NextSingle())!;
            from.Tries++;
            timeline.GoTo(from.Way);
            from.Way = timeline.Now;
            tapper.Begin(from.Way);
            for (int i = 0; i < FramesOfATry && !rig.IsOver; i++)
            {
                timeline.Step(tapper.Taps(timeline.Now));
                Note();
            }
            if (rig.IsOver) Free(last);
        }
    }

    bool CanEscape(Place suspect)
    {
        timeline.GoTo(suspect.Way);
        var anyWayOut = Goal.Top(rig) with { IsReached = () => rig.IsOver || IsOnSafeGround };
        return new Search(timeline, anyWayOut, seed).Run(EscapeFrames) != null;
    }

    bool IsOnSafeGround => Resting is { } here && places.GetValueOrDefault(here) is { HasWayOut: true };

    /// <summary>Null in the air: there, two situations that look alike may end far apart.</summary>
    Situation? Resting
    {
        get
        {
            bool rests = rig.Player is { bottomColliding: true, rb.Velocity.Y: 0 } || timeline.Now.Dwell >= LongHold;
            return rests && !rig.IsLost ? Situation.Of(rig, timeline.Now) with { Dwell = 0 } : null;
        }
    }

    void Note()
    {
        if (Resting is not { } situation) return;
        if (!places.TryGetValue(situation, out var place))
            places[situation] = place = new Place(timeline.Now, rig.Player.Position);
        if (last != null) place.ReachedFrom.Add(last);
        if (place.HasWayOut) Free(last);
        last = place;
    }

    static void Free(Place? place)
    {
        if (place is not { HasWayOut: false }) return;
        place.HasWayOut = true;
        foreach (var before in place.ReachedFrom) Free(before);
    }
}
