namespace Plinder.Chunks;

/// <summary>What a file's mark tells of it.</summary>
/// <param name="Idea">Its first core; empty without one.</param>
/// <param name="IdeaRows">Of its height, those that belong to its cores.</param>
sealed record SurveyedFile(ChunkPlan Plan, string Text, string Idea, string Foot, int Rows, int IdeaRows, Receipt? Receipt)
{
    public static SurveyedFile Read(ChunkPlan plan, string text, Dictionary<string, int> heights)
    {
        var cores = Composition.CoresIn(text);
        return new(plan, text, cores.FirstOrDefault(""), Composition.FootIn(text).Split(' ')[0],
            ChunkFile.Read(text, plan.Path).Height, cores.Sum(heights.GetValueOrDefault), Receipt.Of(text));
    }

    /// <summary>Of blind climbs that arrive; null for a file that was not weighed.</summary>
    public float? ShareAt(Grade grade)
        => Receipt?.Shares is { } shares
            ? shares[Math.Max(0, Array.FindIndex(Band.Of(Plan), band => band.Grade == grade))]
            : null;
}
