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
var folder = wav >= 0 ? args[wav + 1] : null;
var names = (wav >= 0 ? args[..wav] : args).DefaultIfEmpty("*").ToArray();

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
var jobs = library.Effects.Select(e => (Name: e.Key, Run: (Func<Report>)(() => Measures.Effect(e.Value))))
    .Concat(library.Tunes.Select(t => (Name: t.Key, Run: (Func<Report>)(() => t.Value.Loudness is { } loudness
        ? Measures.Effect(t.Value.Render(), loudness, false) : Measures.Tune(t.Value)))))
    .Where(job => names.Any(name => name.EndsWith('*') ? job.Name.StartsWith(name[..^1], StringComparison.Ordinal) : job.Name == name))
    .ToArray();
var reports = jobs.AsParallel().AsOrdered().WithDegreeOfParallelism(4).Select(job =>
{
    var report = job.Run();
    if (folder != null) Wav.Write(Path.Combine(Directory.CreateDirectory(folder).FullName, job.Name + ".wav"), report.Samples, report.Channels);
    return (job.Name, report.Lines, report.Wrong);
}).ToArray();

foreach (var (name, lines, _) in reports) Console.WriteLine($"{name,-24}{lines}");
Console.WriteLine($"{reports.Length} sounds, {reports.Count(r => r.Wrong)} out of bounds, {watch.Elapsed.TotalSeconds:0.0} s");
return reports.Length == 0 || reports.Any(r => r.Wrong) ? 1 : 0;
