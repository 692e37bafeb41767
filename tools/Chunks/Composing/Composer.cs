using System.Collections.Concurrent;

namespace Plinder.Chunks;

/// <summary>
/// Makes every chunk file that the catalogue names. A file is a function of its name and of the drawings: it only changes
/// when a drawing, an object or a rule changes. Nothing is written that the runner did not climb.
/// </summary>
sealed class Composer(Skeletons skeletons)
{
    /// <summary>
    /// How exact a tap must be, how long he may gape after a landing, and how many of a hundred clumsy climbs arrive:
    /// never fewer than Least, and best between From and To.
    /// </summary>
    sealed record Bounds(int Tight, int Grace, double Least, double From, double To);

    static Bounds BoundsOf(string difficulty, int number) => difficulty switch
    {
        "0" => new Bounds(7, 15, 0.97, 0.97, 1),
        "0.5" => new Bounds(5, 12, 0.91, 0.93, 0.99),
        "1" => (number % 3) switch                          // a third mild, a third middle, a third sharp
        {
            0 => new Bounds(4, 9, 0.78, 0.94, 0.99),
            1 => new Bounds(4, 9, 0.78, 0.88, 0.95),
            _ => new Bounds(4, 9, 0.78, 0.80, 0.88),
        },
        _ => new Bounds(3, 8, 0.60, 0.65, 0.84),
    };

    /// <summary>All others are drawn by hand.</summary>
    public static bool Makes(ChunkPlan plan) => plan.Role is ChunkRole.Daily or ChunkRole.Named or ChunkRole.End or ChunkRole.Test;

    /// <summary>Hands over the text of each piece as soon as it is made, from several threads and in no order; null when nothing could be climbed.</summary>
    public void Compose(Func<ChunkPlan, bool> wanted, Action<ChunkPlan, string?> made)
    {
        var families = ChunkCatalogue.All.Where(Makes).GroupBy(plan => (Element: string.Join('#', [.. plan.Enemies, .. plan.Traps]), plan.Difficulty));
        var tasks = families.SelectMany(family => Order(family.Key.Element, family.Key.Difficulty, [.. family])).Where(task => wanted(task.Plan));
        Parallel.ForEach(Partitioner.Create(tasks, EnumerablePartitionerOptions.NoBuffering), task => made(task.Plan, Compose(task.Plan, task.Number, task.Choices)));
    }

    /// <summary>
    /// Within a family each drawing comes once, then mirrored, then joined with another. Families start at different
    /// drawings and go on in steps, so that those who meet on a day don't look alike.
    /// </summary>
    IEnumerable<(ChunkPlan Plan, int Number, IEnumerable<Piece> Choices)> Order(string element, string difficulty, ChunkPlan[] family)
    {
        var drawings = skeletons.Of(difficulty);
        var fitting = drawings.Where(piece => new Dresser(piece, family[0], new Random(0), sparing: true).Complete).ToList();
        if (fitting.Count == 0) throw new InvalidDataException($"no drawing of difficulty {difficulty} has a place for {element}");
        uint start = Hash(element + difficulty);
        int step = new[] { 7, 11, 13, 1 }.First(s => fitting.Count % s != 0 || s == 1);
        for (int i = 0; i < family.Length; i++)
            yield return (family[i], i, Choices(fitting, drawings, (int)(start % fitting.Count), step, i, family[i].Path));
    }

    static IEnumerable<Piece> Choices(List<Piece> fitting, IReadOnlyList<Piece> drawings, int start, int step, int number, string path)
    {
        var chance = new Random((int)Hash(path));
        int count = fitting.Count, round = number / count;
        Piece At(int i) => fitting[(start + i * step) % count];
        bool mirrored = (start + number) % 2 == 1;          // by turns, and the other way in the second round
        if (round < 2) yield return mirrored == (round == 0) ? At(number).Mirror() : At(number);
        for (int tries = 0; tries < 200; tries++)
        {
            var (head, foot) = (fitting[chance.Next(count)], drawings[chance.Next(drawings.Count)]);
            if (chance.Next(2) == 0) (head, foot) = (foot, head);
            if (chance.Next(2) == 0) head = head.Mirror();
            if (chance.Next(2) == 0) foot = foot.Mirror();
            if (Skeletons.Join(head, foot, chance) is { } joined) yield return joined;
        }
        for (int i = 0; i < count; i++) yield return At(number + i);
    }

    static string? Compose(ChunkPlan plan, int number, IEnumerable<Piece> choices)
    {
        var bounds = BoundsOf(plan.Difficulty, number);
        int tries = 0;
        foreach (var piece in choices.Where(piece => !piece.Faults().Any()))
        {
            var dresser = new Dresser(piece, plan, new Random((int)Hash(plan.Path)), sparing: ++tries > 30);
            if (dresser.Complete && Fit(dresser, plan, piece, bounds) is { } text) return text;
        }
        return null;
    }

    /// <summary>Looks for the number of thorn patches that comes nearest to what the file should feel like.</summary>
    static string? Fit(Dresser dresser, ChunkPlan plan, Piece piece, Bounds bounds)
    {
        (double Miss, string? Text) best = (double.MaxValue, null);
        int way = 0;
        for (int patches = Math.Min(dresser.MostDangers, FirstPatches(bounds)); patches >= 0 && patches <= dresser.MostDangers; patches += way)
        {
            var text = dresser.Dress(patches).ToText();
            var report = Report.Of(ChunkFile.Read(text, plan.Path));
            bool hard = report.Faults.Count > 0 || report.TightFilled < bounds.Tight || report.Grace < bounds.Grace || report.UpFilled < bounds.Least;
            double miss = Math.Max(0, bounds.From - report.UpFilled) + Math.Max(0, report.UpFilled - bounds.To);
            if (!hard && miss < best.Miss) best = (miss, ProofMark.Put(text, $"{piece.Name}: tight {report.TightFilled}, up {report.UpFilled * 100:F0}"));
            int next = hard || report.UpFilled < bounds.From ? -1 : 1;
            if (miss == 0 && !hard || way != 0 && next != way) break;   // it fits, or lies between two numbers of patches
            way = next;
        }
        return best.Text;
    }

    static int FirstPatches(Bounds bounds) => bounds.From > 0.9 ? 1 : bounds.From > 0.85 ? 2 : 3;

    /// <summary>The same on every machine and in every run.</summary>
    public static uint Hash(string text)
    {
        uint hash = 2166136261;
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash & int.MaxValue;
    }
}
