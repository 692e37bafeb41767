using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Somebody who plays a piece as people do. He knows its <see cref="Routes"/>, plans a jump so that it forgives his own errors,
/// presses early or late, and sees a quarter of a second later what came of it.
/// </summary>
sealed class Hand
{
    const int Reaction = 15;
    /// <summary>Frames after a landing in which he must see nothing that kills him there.</summary>
    const int Foresight = 30;
    const int LongestJump = 170, LongestLife = 60 * 60;
    const int Ideas = 24;
    /// <summary>He tries all ideas in his mind, the best third of them more often, and the best of these most.</summary>
    static readonly int[] tries = [1, 2, 5];
    /// <summary>Frames that he spends gladly for a fruit on his way: a chest has to be paid.</summary>
    const float WorthOfAFruit = 60;

    readonly PieceRig rig;
    readonly Skill skill;
    readonly Snapshot start;
    readonly Dictionary<Situation, float> costs;
    readonly Random chance = new(1);
    readonly Threat threat;
    int frame;
    string killer = "";

    /// <param name="rig">It stands at its start.</param>
    Hand(PieceRig rig, Routes routes, Skill skill)
    {
        (this.rig, this.skill) = (rig, skill);
        threat = new Threat(rig);
        start = new Snapshot(rig.Scene);
        costs = routes.Costs(skill.Slips);
    }

    /// <summary>So many lives of each <see cref="Skill"/>; none when no taps are found that climb the piece.</summary>
    public static List<Life> Play(string path, string text, int lives, Grade grade = Grade.Sharp, DateTime? day = null)
    {
        if (new Prover(path, text) { Grade = grade, Day = day }.Top().Witness is not { } climb) return [];
        var rig = new PieceRig(path, text, grade: grade, day: day);
        var routes = new Routes(rig, climb);
        var hands = Skill.All.Select(skill => new Hand(rig, routes, skill));
        return [.. hands.SelectMany(hand => Enumerable.Range(0, lives).Select(_ => hand.Live()))];
    }

    Life Live()
    {
        start.Restore();
        Chance.Source = new Random(chance.Next());
        int arrival = chance.Next(90);
        for (frame = 0; frame < arrival;) Frame(tap: false);
        bool rested = false;
        while (!rig.IsOver && frame < LongestLife)
        {
            bool rests = Routes.RestOf(rig) != null;
            Press(Situation.IsHelpless(rig.Player) ? [] : Decide(rests && !rested ? skill.Look : 0));
            rested = rests;
        }
        var (column, row) = rig.CellAt(rig.Player.Position);
        var life = new Life(skill.Name, rig.IsUp, rig.IsLost ? killer : null, column, row);
        start.Restore();
        return life;
    }

    /// <summary>He looks again a while after a press, and plans the next one anew.</summary>
    void Press(int[] taps)
    {
        taps = Err(taps);
        int end = taps.FirstOrDefault() + Reaction;
        for (int i = 0; i < end && !rig.IsOver; i++)
        {
            bool tap = taps.Contains(i);
            if (tap) end = i + Reaction;
            Frame(tap);
        }
    }

    void Frame(bool tap)
    {
        killer = threat.Nearest();
        rig.Frame(tap);
        frame++;
    }

    int[] Err(int[] taps)
    {
        int earliest = 0;
        return Array.ConvertAll(taps, tap =>
        {
            int mine = Math.Max(earliest, tap + skill.Err(chance));
            earliest = mine + 4;
            return mine;
        });
    }

    /// <summary>The frames, from now on, in which he means to press.</summary>
    int[] Decide(int earliest)
    {
        var here = start.TakeAnother();
        var ideas = Enumerable.Range(0, Ideas)
            .Select(i => (Taps: i == 0 ? [] : Think(earliest), Costs: new List<float>()))
            .ToList();
        foreach (int count in tries)
        {
            foreach (var (taps, found) in ideas)
                for (int i = 0; i < count; i++) found.Add(Imagine(here, Err(taps)));
            ideas = [.. ideas.OrderBy(idea => idea.Costs.Average()).Take((ideas.Count + 2) / 3)];
        }
        here.Restore();
        // What he found out about this place: so he tries another way when he gets nowhere.
        if (Routes.RestOf(rig) is { } rest) costs[rest] = (CostOf(rest) + ideas[0].Costs.Average()) / 2;
        return ideas[0].Taps;
    }

    /// <summary>One to three presses.</summary>
    int[] Think(int earliest)
    {
        var taps = new List<int> { earliest + chance.Next(chance.Next(2) == 0 ? 12 : 60) };
        while (taps.Count < 3 && chance.Next(2) == 0) taps.Add(taps[^1] + chance.Next(9, 45));
        return [.. taps];
    }

    /// <summary>In how many frames he would be up, as far as he knows.</summary>
    float Imagine(Snapshot here, int[] taps)
    {
        here.Restore();
        Chance.Source = new Random(chance.Next());
        int fruit = rig.Player.fruitsPickedUp, last = taps.LastOrDefault(), ahead = Foresight;
        float? cost = null;
        for (int i = 0; i < last + LongestJump && ahead >= 0; i++)
        {
            rig.Frame(taps.Contains(i));
            if (rig.IsUp) return i;
            if (rig.IsLost) return i + Routes.Death * Math.Clamp(1.2f - frame / 1800f, 0.25f, 1);     // he grows impatient
            if (cost == null && i >= last + Reaction && Routes.RestOf(rig) is { } rest)
                cost = i + CostOf(rest) - (rig.Player.fruitsPickedUp - fruit) * WorthOfAFruit;
            if (cost != null) ahead--;
        }
        return cost ?? LongestJump + Routes.Unknown;
    }

    float CostOf(Situation rest)
        => costs.TryGetValue(rest, out float cost) || costs.TryGetValue(Routes.CellOf(rest), out cost) ? cost : Routes.Unknown;
}
