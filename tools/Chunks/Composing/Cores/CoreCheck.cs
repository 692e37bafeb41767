using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// Plays one core in the game, on a floor two rows below it and up to a ledge two rows above it, and says what is wrong.
/// </summary>
/// <param name="only">At this grade; else at all.</param>
sealed partial class CoreCheck(Core core, Element element, Element elementInMirror, Grade? only = null)
{
    /// <summary>The name under which the game gets a core that stands alone.</summary>
    public const string PiecePath = "Levels/core";
    /// <summary>Frames of a search that should arrive, and of one that should not.</summary>
    public const long Budget = 300_000, BypassBudget = 150_000;
    const string Memory = "tools/Chunks/obj/checked";

    /// <param name="Numbers">What was measured.</param>
    /// <param name="Notes">Worth a thought, but no fault.</param>
    /// <param name="Taps">The witness of each shape.</param>
    public sealed record Verdict(string Numbers, List<string> Faults, List<string> Notes, List<string> Taps);

    readonly record struct Shape(Dealer.Hand Hand, Grade Grade)
    {
        public Draft Draw(Role? without = null) => Hand.Draw(Grade, without);
    }

    readonly Grade[] grades = only is { } grade ? [core.Nearest(grade)] : [.. core.Grades];
    readonly List<string> numbers = [], faults = [], notes = [], taps = [];

    /// <summary>Each grade, and the sharpest once more in the mirror.</summary>
    IEnumerable<Shape> Shapes => grades
        .Select(grade => new Shape(new(core, element, Mirrored: false), grade))
        .Append(new Shape(new(core, elementInMirror, core.MayMirror), grades[^1]))
        .Distinct();

    /// <summary>Taps that reach the top of a piece whose way up was taken out.</summary>
    public static Witness? Bypass(string path, string text, Grade grade = Grade.Mild, long budget = BypassBudget) =>
        new Prover(path, text) { Budget = budget, Grade = grade }.Top().Witness;

    /// <summary>What passed before is not searched again, as long as the drawing is the same and its taps still arrive.</summary>
    public Verdict Run(bool fresh)
    {
        if (core.Faults().ToList() is [_, ..] wrong) return new Verdict("", wrong, [], []);
        if (LeftAlone() is [_, ..] odd) return new Verdict("", odd, [], []);
        var texts = Shapes.Select(shape => shape.Draw().ToText()).ToList();
        var key = string.Join(' ', Shapes.Select(shape => shape.Grade)) + string.Concat(texts) + core.Role;
        var file = Path.Combine(Memory, Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(key))));
        if (!fresh && File.Exists(file) && JsonSerializer.Deserialize<Verdict>(File.ReadAllText(file)) is { } known
            && texts.Zip(known.Taps, Shapes).All(shape =>
                new Prover(PiecePath, shape.First) { Grade = shape.Third.Grade }.Replay(Witness.Parse(shape.Second)!)))
            return WithCrossing(known);

        var verdict = Play();
        Directory.CreateDirectory(Memory);
        if (faults.Count == 0) File.WriteAllText(file, JsonSerializer.Serialize(verdict));
        else File.Delete(file);
        return WithCrossing(verdict);
    }

    /// <summary>What goes wrong in it before he comes. Asked anew each time, for it hangs on the enemies' code too.</summary>
    List<string> LeftAlone() =>
    [
        .. Shapes.SelectMany(shape => Watch.LeftAlone(PiecePath, shape.Draw().ToText()).Select(oddity => (shape, oddity)))
            .DistinctBy(found => found.oddity.What)
            .Select(found => Tell(found.shape, found.oddity.ToString())),
    ];

    public Verdict Play()
    {
        if (Shapes.All(Prove)) TryWithout(Shapes.First());
        return new Verdict(string.Join("  ", numbers), faults, notes, taps);
    }

    bool Prove(Shape shape)
    {
        var draft = shape.Draw();
        foreach (var key in draft.Enemies.Select(enemy => enemy.Candidates).Distinct())
            if (Template.Named(key) == null) faults.Add($"the enemy {key} has no template");
        if (faults.Count > 0) return false;

        var prover = new Prover(PiecePath, draft.ToText()) { Budget = Budget, Grade = shape.Grade };
        var proof = prover.Prove();
        faults.AddRange(proof.Faults.Select(fault => Tell(shape, fault)));
        notes.AddRange(prover.Log.Warnings.Select(warning => "the game says: " + warning).Except(notes));
        if (!proof.Holds) return false;
        taps.Add(proof.Witness!.ToString());
        if (taps.Count <= grades.Length) numbers.Add($"{Word(shape.Grade)} {Percent(prover.BlindShare())}");
        if (core.Under is not [] && prover.BlindDeaths > 0)
            faults.Add($"it should do no harm, but kills {prover.BlindDeaths} who climb blindly");
        if (shape.Grade == Grade.Mild)
            notes.AddRange(Ambushes.Find(PiecePath, draft.ToText(), shape.Grade).Select(ambush => Tell(shape, ambush)));
        if (shape is { Grade: Grade.Mild, Hand.Mirrored: false })
            notes.AddRange(Unpressed.Deaths(PiecePath, draft.ToText(), proof.Witness!, shape.Grade)
                .Select(death => Tell(shape, death.ToString())));
        return true;
    }

    void TryWithout(Shape mildest)
    {
        var role = core.Role!;
        if (role.Is == Role.Kind.Way)
        {
            var text = mildest.Draw(role).ToText();
            if (Bypass(PiecePath, text, mildest.Grade) is { } bypass)
                faults.Add(Tell(mildest,
                    $"it is climbed without {role.Signs}; his last jumps: {Jumps(text, bypass, mildest.Grade)}"));
            return;
        }
        // A dead enemy comes back only when the player dies.
        var peaceful = new Prover(PiecePath,
            mildest.Draw(new Role(Role.Kind.Danger, core.EnemySigns)).ToText())
        { Budget = Budget, Grade = mildest.Grade };
        if (core.HasEnemies && peaceful.AllFruit() is { Arrives: false } climb)
            faults.Add(Tell(mildest, $"once its enemies are dead: {climb.Trouble} "
                + $"(if they cannot die, say \"way {core.EnemySigns}\" or draw another road)"));
    }

    /// <summary>Asked of the mildest grade: the others only add to it.</summary>
    Verdict WithCrossing(Verdict verdict)
    {
        var mildest = Shapes.First();
        if (verdict.Taps is not [var climb, ..] || Danger.Of(core) is not { } danger) return verdict;
        if (danger.Misses(PiecePath, mildest.Draw().ToText(), Witness.Parse(climb)!, mildest.Grade) is not { } how)
            return verdict with { Numbers = verdict.Numbers + "  crosses" };
        var note = Tell(mildest, $"{core.Role!.Signs} does not cross the line of the fruit: {how}");
        return verdict with { Notes = [.. verdict.Notes, note] };
    }

    static string Jumps(string text, Witness witness, Grade grade)
    {
        const int Told = 5;
        var rig = new PieceRig(PiecePath, text, grade: grade);
        var cells = new List<string>();
        int frame = 0;
        witness.Replay(rig, allFruit: false, () =>
        {
            if (witness.Taps.Contains(frame++) && rig.CellAt(rig.Player.Position).Row >= 0)
                cells.Add(rig.Tell(rig.Player.Position));
        });
        return string.Join(" > ", cells.TakeLast(Told));
    }

    /// <summary>Names the shape, and turns each "column,row" of it into a place in the drawing.</summary>
    string Tell(Shape shape, string trouble)
    {
        static int Number(Group digits) => int.Parse(digits.Value, CultureInfo.InvariantCulture);
        string Place(Match cell) =>
            core.Where(shape.Hand.Mirrored ? Draft.Width - 1 - Number(cell.Groups[1]) : Number(cell.Groups[1]),
                Number(cell.Groups[2]));
        var how = Word(shape.Grade) + (shape.Hand.Mirrored ? ", mirrored" : "")
            + (core.Serves.Count > 1 ? ", as " + shape.Hand.Element.Name : "");
        return $"{how}: {Cell.Replace(trouble, Place)}";
    }

    [GeneratedRegex(@"(-?\d+),(-?\d+)")]
    private static partial Regex Cell { get; }

    static string Word(Grade grade) => grade.ToString().ToLowerInvariant();

    static string Percent(float share) => $"{share * 100:F0}%";
}
