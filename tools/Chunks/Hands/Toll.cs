namespace Plinder.Chunks;

/// <summary>Who got up a piece, and where and by what the others died.</summary>
sealed class Toll(HandsCommand.Question question, List<Life> lives)
{
    /// <summary>Fewer deaths say nothing about where they happen.</summary>
    const int FewestDeaths = 5;
    const int MostTold = 5;

    /// <summary>Null for a core that stands alone.</summary>
    readonly ChunkPlan? plan = ChunkCatalogue.All.FirstOrDefault(plan => plan.Path == question.Path);
    readonly List<Life> deaths = lives.FindAll(life => life.IsDeath);

    public int Place => question.Place ?? 0;

    /// <summary>The part of his lives that got up. Where none did, one more might have.</summary>
    public double ShareOf(Skill skill) => Math.Max(Ups(skill), 0.5) / Math.Max(Ended(skill), 0.5);

    /// <summary>A line for the piece, and one for each aim that it misses.</summary>
    public void Tell()
    {
        var shares = Skill.All.Select(skill => $"{skill.Name} {Ups(skill)}/{Ended(skill)}");
        var cells = deaths.CountBy(life => $"{life.Column},{life.Row} {life.Killer}").OrderByDescending(cell => cell.Value)
            .Select(cell => $"{cell.Value}x {cell.Key}");
        Console.WriteLine($"{question.Head}{string.Join("  ", shares)}   {string.Join("  ", cells.Take(MostTold))}");
        foreach (var miss in Misses()) Console.WriteLine($"   ! {miss}");
    }

    IEnumerable<string> Misses()
    {
        if (lives is []) yield return "no taps are found that climb it";
        bool isHard = plan is { Difficulty: "2" } or { Role: ChunkRole.End };
        if (Ups(Skill.Average) * (isHard ? 3 : 2) < Ended(Skill.Average))
            yield return $"an average player should get up in {(isHard ? "a third" : "half")} of his lives";
        if (deaths.Count < FewestDeaths) yield break;
        var worst = deaths.CountBy(life => (life.Column, life.Row)).MaxBy(cell => cell.Value);
        if (worst.Value * 2 > deaths.Count)
            yield return $"more than half of the deaths happen at {worst.Key.Column},{worst.Key.Row}";
        bool isPlain = plan == null || Element.Of(plan).Contains(Element.Plain);
        if (!isPlain && deaths.Count(life => life.Killer == Threat.Thorns) * 3 > deaths.Count)
            yield return "more than a third of the deaths are on plain thorns";
    }

    int Ups(Skill skill) => lives.Count(life => life.Player == skill.Name && life.IsUp);
    /// <summary>Without those in which he gave up.</summary>
    int Ended(Skill skill) => lives.Count(life => life.Player == skill.Name && (life.IsUp || life.IsDeath));
}
