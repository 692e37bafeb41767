namespace Plinder.Chunks;

/// <summary>A day's first pieces must be kind. An easy file whose danger stops most who climb blindly tries a few other cores.</summary>
static class Kindness
{
    public const string Worker = "weigh-choices";
    /// <summary>The share of blind climbs that should arrive.</summary>
    public const float Enough = 0.4f;
    const int MostCores = 4;

    public sealed record Question(string Path, string[] Texts);

    /// <summary>The core that each of these files should try first, where that is not the one that it was dealt.</summary>
    public static Dictionary<string, string> Prefer(IEnumerable<ChunkPlan> plans, Composer composer, int jobs)
    {
        var offers = plans.Where(composer.IsEasyDanger)
            .ToDictionary(plan => plan.Path, plan => composer.Choices(plan).DistinctBy(choice => choice.Core).Take(MostCores).ToArray());
        var shares = new SortedDictionary<string, float[]>(StringComparer.Ordinal);
        var questions = offers.Select(offer => new Question(offer.Key, [.. offer.Value.Select(choice => choice.Text)]));
        Workers.Map<Question, float[]>([Worker], questions, jobs, (question, answer) => shares[question.Path] = answer);

        var files = composer.FilesOfCores();
        var preferred = new Dictionary<string, string>();
        int unkind = 0;
        foreach (var (path, measured) in shares)
        {
            string[] cores = [.. offers[path].Select(choice => choice.Core)];
            if (Choose(cores, measured, files) is { } core) preferred[path] = core;
            if (measured[Array.IndexOf(cores, preferred.GetValueOrDefault(path, cores[0]))] < Enough) unkind++;
        }
        if (shares.Count > 0)
            Console.WriteLine($"of {shares.Count} easy pieces with a danger, {shares.Values.Count(measured => measured[0] < Enough)} "
                + $"let under {Enough:0%} of blind climbs through as dealt, and {unkind} after {preferred.Count} took another core");
        return preferred;
    }

    /// <summary>A worker's part: the shares of the choices, up to the first that is kind enough.</summary>
    public static float[] Weigh(Question question)
    {
        var shares = new List<float>();
        foreach (var text in question.Texts.TakeWhile(_ => !shares.Exists(share => share >= Enough)))
            shares.Add(new Prover(question.Path, text).BlindShare());
        return [.. shares];
    }

    /// <summary>The kindest core that has room for one more file, which it is given; null when the first one stays.</summary>
    public static string? Choose(string[] cores, float[] shares, Dictionary<string, int> files)
    {
        var (best, _) = cores.Zip(shares)
            .Where((offer, index) => index == 0 || files[offer.First] < Dealer.MostFilesOfACore)
            .MaxBy(offer => offer.Second);
        if (best == cores[0]) return null;
        files[cores[0]]--;
        files[best]++;
        return best;
    }
}
