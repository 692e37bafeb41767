/*
 * Reads names and an optional folder from the arguments, loads the library and has Measures judge
 * each sound that matches, four at a time. The lines are printed once all are done, effects before
 * tunes. The exit code tells a script whether everything kept its bounds.
 */
using System.Diagnostics;
using Plinder.Engine;
using Plinder.Sounds;

// Measures every sound and says what is out of bounds; ears can't hear two hundred sounds again after each change.
if (args.Contains("--help"))
{
    Console.WriteLine("""
        Sounds [NAME or PATTERN* ...] [--wav FOLDER]
        Measures the effects and tunes of content/ (all without a name) and marks with ! what is out of bounds.
        --wav FOLDER also writes each of them there.
        """);
    return 0;
}

// The texts as they are being written, not the copies of the last build.
if (Directory.Exists("content/sounds")) Content.Folder = "content";
int wav = Array.IndexOf(args, "--wav");
// Without any arguments both sides are -1, hence the second test.
if (wav == args.Length - 1 && wav >= 0)
{
    Console.Error.WriteLine("--wav needs a folder after it");
    return 1;
}
var folder = wav >= 0 ? args[wav + 1] : null;
// Takes out the switch and its folder: "jump --wav out" leaves "jump". If nothing is left, "*"
// matches every sound, since its prefix is empty.
var names = (wav >= 0 ? [.. args[..wav], .. args[(wav + 2)..]] : args).DefaultIfEmpty("*").ToArray();

SoundLibrary library;
try
{
    library = new SoundLibrary();
}
catch (ContentException wrong)
{
    Console.Error.WriteLine(wrong.Message);
    return 1;
}

var watch = Stopwatch.StartNew();
var reports = library.EffectNames.Concat(library.TuneNames)
    .Where(sound =>
        names.Any(name => name.EndsWith('*') ? sound.StartsWith(name[..^1], StringComparison.Ordinal) : sound == name))
    .AsParallel().AsOrdered().WithDegreeOfParallelism(4).Select(name =>
    {
        var report = Measures.Of(library, name);
        if (folder != null)
            Wav.Write(Path.Combine(Directory.CreateDirectory(folder).FullName, name + ".wav"), report.Samples, report.Channels);
        return (name, report.Lines
            + (library.Effects.TryGetValue(name, out var effect) ? " layers " + Measures.Layers(effect) : ""), report.Wrong);
    }).ToArray();

foreach (var (name, lines, _) in reports) Console.WriteLine($"{name,-24}{lines}");
Console.WriteLine($"{reports.Length} sounds, {reports.Count(r => r.Wrong)} out of bounds, {watch.Elapsed.TotalSeconds:0.0} s");
// No match counts as failure, so a mistyped name can't pass for a good result.
return reports.Length == 0 || reports.Any(r => r.Wrong) ? 1 : 0;
