using Plinder.Bench;

if (args is [StartBench.Fresh])
{
    StartBench.RunFresh();
    return;
}
Plinder.Chunks.Statics.Remember();
// Each concern has a file with a Run method of its own. Name one or more to measure only these.
(string Name, Action Run)[] concerns =
[
    ("physics", PhysicsBench.Run),
    ("drawing", DrawingBench.Run),
    ("sound", SoundBench.Run),
    ("start", StartBench.Run),
    ("crowd", CrowdBench.Run),
    ("game", GameBench.Run),
    ("memory", MemoryBench.Run),
];
var names = concerns.Select(concern => concern.Name);
if (args.Except(names).Any())
{
    Console.WriteLine($"Measures all of these, or those that are named: {string.Join(" ", names)}");
    return;
}
foreach (var (name, run) in concerns)
    if (args.Length == 0 || args.Contains(name)) run();
