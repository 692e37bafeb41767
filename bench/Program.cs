using Plinder.Bench;

// Each concern has a file with a Run method of its own. Name one or more to measure only these.
(string Name, Action Run)[] concerns =
[
    ("physics", PhysicsBench.Run),
    ("drawing", DrawingBench.Run),
    ("game", GameBench.Run),
    ("sound", SoundBench.Run),
];
foreach (var (name, run) in concerns)
    if (args.Length == 0 || args.Contains(name)) run();
