namespace Plinder.Chunks;

/// <summary>
/// Makes the files of elements that have no cores: whole drawings with the element strewn over them. When every element has
/// cores it can go, with Dresser, Stamp, EnemyKind and most of Places.
/// </summary>
sealed class Strewer(Skeletons skeletons)
{
    /// <summary>After so many drawings in vain, one of each element must do, and fewer thorns.</summary>
    const int GenerousTries = 6;

    readonly ILookup<string, ChunkPlan> families = ChunkCatalogue.All.Where(Composer.Makes).ToLookup(Family);
    readonly Dictionary<string, List<Piece>> fittingByFamily = [];

    static string Family(ChunkPlan plan) => string.Join('#', [.. plan.Enemies, .. plan.Traps]) + plan.Difficulty;

    /// <summary>
    /// Within a family each drawing comes once, then mirrored, then joined with another. Families start at different
    /// drawings and go on in steps, so that those who meet on a day don't look alike.
    /// </summary>
    public IEnumerable<(Draft Draft, string Told)> Drafts(ChunkPlan plan)
    {
        var (family, drawings) = (Family(plan), skeletons.Of(plan.Difficulty));
        if (!fittingByFamily.TryGetValue(family, out var fitting))
            fittingByFamily[family] = fitting = [.. drawings.Where(piece => new Dresser(piece, plan, new Random(0), sparing: true).Complete)];
        if (fitting.Count == 0) yield break;

        int number = families[family].TakeWhile(other => other.Path != plan.Path).Count();
        int step = new[] { 7, 11, 13, 1 }.First(s => fitting.Count % s != 0 || s == 1);
        int patches = plan.Difficulty switch { "1" => 1 + number % 3, "2" => 3, _ => 1 };
        int tries = 0;
        var chance = new Random((int)Composer.Hash(plan.Path));
        foreach (var piece in Choices(fitting, drawings, (int)(Composer.Hash(family) % fitting.Count), step, number, plan.Path))
        {
            if (piece.Faults().Any()) continue;
            bool sparing = tries >= GenerousTries;
            var dresser = new Dresser(piece, plan, chance, sparing);
            if (!dresser.Complete) continue;
            tries++;
            yield return (dresser.Dress(sparing ? tries % 2 : patches), piece.Name);
        }
    }

    static IEnumerable<Piece> Choices(List<Piece> fitting, IReadOnlyList<Piece> drawings, int start, int step, int number, string path)
    {
        var chance = new Random((int)Composer.Hash(path));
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
        for (int i = 0; i < 200; i++) yield return i % 2 == 0 ? At(number + i / 2) : At(number + i / 2).Mirror();
    }
}
