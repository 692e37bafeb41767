/*
 * Draws cores and chunk files with their paths and a climb over them, or writes one core out as
 * text. Cores are first turned into text by Text, while files bring their own, one for each face;
 * both then go through Of. Of replays the climb in one rig to learn the way and paints a second
 * rig, in which nothing has been played. Way shortens the replay to the steps worth drawing.
 */
using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Cores and chunk files as the game draws them. Dotted red: the paths. White: a climb with all fruit, yellow where he taps.
/// </summary>
static class PieceView
{
    public const float Scale = 2;
    public const int Across = 5;
    const float Margin = 3 * TileMap.tileHeight;
    /// <summary>A longer step is no run, but a portal.</summary>
    const float LongestStep = 24;

    static readonly Rgba path = new(255, 64, 64), tap = new(255, 224, 32);

    public static void SaveCores(string picture, string file, Options options)
    {
        var cores = CoreFile.Named(CoreFile.Read(file, File.ReadLines(file)), options.Words);
        // Runs over a copy, since faulty cores are removed from the list itself. That must be done
        // before Save, which paints whatever is left in it.
        foreach (var core in cores.ToList())
            if (core.Faults().FirstOrDefault() is { } fault && cores.Remove(core))
                Console.WriteLine($"{core.Name} is left out: {fault}");
        Pages.Save(picture, cores.Select(Paint), Across, down: 2);

        Picture Paint(Core core)
        {
            var text = Text(core, options);
            var prover = new Prover(CoreCheck.PiecePath, text) { Budget = CoreCheck.Budget };
            // A search for all fruit comes first. Where it finds nothing, or the core's way up is
            // taken out, the climb from Bypass is drawn instead and the caption says so.
            var withFruit = options.Without ? null : prover.AllFruit().Witness;
            var caption = Path.GetFileName(core.Name) + (withFruit == null ? " (not all fruit)" : "");
            return Of(CoreCheck.PiecePath, text, withFruit ?? CoreCheck.Bypass(CoreCheck.PiecePath, text),
                caption, options.Theme);
        }
    }

    /// <summary>A core as a file that the program takes with <c>--tool chunk=FILE</c>, to try it by hand.</summary>
    public static void SaveText(string target, string file, Options options)
    {
        if (options.Words is not [_]) throw new UsageException("an XML file holds one core: name it");
        var core = CoreFile.Named(CoreFile.Read(file, File.ReadLines(file)), options.Words)[0];
        if (core.Faults().FirstOrDefault() is { } fault) throw new UsageException($"{core.Name}: {fault}");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(target))!);
        File.WriteAllText(target, Text(core, options));
    }

    static string Text(Core core, Options options)
    {
        // A grade that was asked for wins; otherwise it is Mild with the way up taken out and
        // Sharp with it. Nearest has the last word on which grade the core is drawn in.
        var grade = core.Nearest(options.Grade ?? (options.Without ? Grade.Mild : Grade.Sharp));
        return core.Draw(core.TriedAs(options.As, turn: 0), grade, options.Mirrored, options.Without ? core.Role : null).ToText();
    }

    /// <summary>Each face of a file has a picture.</summary>
    public static void SaveFiles(string picture, Options options) => Pages.Save(picture, options.Words.SelectMany(file =>
    {
        var name = Path.ChangeExtension(Path.GetRelativePath("content", file), null).Replace('\\', '/');
        var grade = options.Grade ?? Grade.Sharp;
        return ChunkText.Faces(File.ReadAllText(file)).Select(text =>
        {
            // Only the taps noted in the text are tried, and the first that replay are drawn.
            // Unlike for a core there is no search, so a face whose taps all fail is shown without
            // a climb.
            var witness = ProofMark.Witnesses(ProofMark.TapsOf(text)).Find(new Prover(name, text) { Grade = grade }.Replay);
            return Of(name, text, witness, Path.GetFileName(name).Replace('_', ' '), options.Theme, grade);
        });
    }), Across);

    static Picture Of(
        string name, string text, Witness? witness, string caption, Level.Theme theme, Grade grade = Grade.Sharp)
    {
        var way = witness == null ? [] : Way(new PieceRig(name, text, grade: grade), witness);
        var rig = new PieceRig(name, text, day: DayView.FirstDayOf(theme), grade: grade);
        var strip = new Strip(rig.Scene, rig.Foot - Margin, rig.Top + Margin / 2, Scale, caption);
        Vector2 Centre((int X, int Y) cell) => rig.Piece.Position + rig.Piece.getPosition(cell.X, cell.Y) + FruitBase.Middle;
        // Zipping the cells with themselves less the first gives the neighbours: A, B, C is drawn
        // as A to B and B to C.
        foreach (var cells in ChunkFile.Read(text, name).Entries.OfType<ChunkPath>()
            .Select(entry => ChunkPath.Cells(entry.Points)))
            foreach (var (from, to) in cells.Zip(cells.Skip(1))) strip.Line(Centre(from), Centre(to), path, size: 3, step: 4);
        foreach (var (from, to) in way.Zip(way.Skip(1)))
            if (Vector2.Distance(from.At, to.At) < LongestStep) strip.Line(from.At, to.At, Rgba.White, size: 1, step: 1 / Scale);
        // The dots come after the lines, so that the climb does not cover them.
        foreach (var step in way.Where(step => step.Tap)) strip.Dot(step.At, tap, size: 5);
        return strip.Picture;
    }

    /// <summary>A search wanders. Whatever brought him back to the same floor without a new fruit is left out.</summary>
    static List<Step> Way(PieceRig rig, Witness witness)
    {
        var way = new List<Step>();
        var (player, frame) = (rig.Player, 0);
        witness.Replay(rig, allFruit: true, () =>
        {
            // Taps are numbered by frame from 0, so the counter has to go up exactly once for each
            // call.
            var step = new Step(player.Position, witness.Taps.Contains(frame++), player.bottomColliding, player.fruitsPickedUp);
            // Both steps must stand, less than 1.5 units apart, with the same count of fruit; a
            // round trip that fetched one is therefore kept.
            int before = way.FindIndex(old =>
                step.Stands && old.Stands && old.Fruit == step.Fruit && Vector2.Distance(old.At, step.At) < 1.5f);
            // Keeps the earlier step and drops all after it, taps included: with 10 steps and a
            // match at 3, steps 4 to 9 go and the new one becomes step 4.
            if (before >= 0) way.RemoveRange(before + 1, way.Count - before - 1);
            way.Add(step);
        });
        return way;
    }

    readonly record struct Step(Vector2 At, bool Tap, bool Stands, int Fruit);
}
