namespace Plinder.Chunks;

/// <summary>One piece, played to see what its enemies and traps do after a while, alone and among each other.</summary>
sealed class Watch
{
    const int Second = 60;          // frames
    const int Alone = 30 * Second, Blind = 20 * Second, After = 15 * Second;
    const int FramesPerTap = 18, StepsBetweenSearches = 25;

    readonly PieceRig rig;
    readonly Dictionary<SceneObject, Watched> things = new(ReferenceEqualityComparer.Instance);
    readonly bool isAlone;
    int step;

    Watch(string path, string text, bool isAlone) => (rig, this.isAlone) = (new PieceRig(path, text), isAlone);

    List<Oddity> Oddities => [.. things.Values.SelectMany(thing => thing.Oddities)];

    /// <summary>What no player should see of a piece to which nobody comes for half a minute.</summary>
    public static List<Oddity> LeftAlone(string path, string text)
    {
        var watch = new Watch(path, text, isAlone: true);
        watch.rig.Player.invulnerable = true;
        for (int frame = 0; frame < Alone; frame++) watch.Frame(tap: false);
        return watch.Oddities;
    }

    /// <summary>
    /// What is to be seen after somebody was there: he follows the file's taps up to some moment, taps blindly for a while,
    /// and then lets himself run. It ends with his life: nothing takes him back to a flag here.
    /// </summary>
    public static List<Oddity> Climbed(string path, string text, int seed)
    {
        var watch = new Watch(path, text, isAlone: false);
        var chance = new Random(seed);
        var taps = ProofMark.WitnessOf(text)?.Taps ?? [];
        int blind = chance.Next(taps.LastOrDefault() + 1), last = blind + Blind;
        for (int frame = 0; frame < last + After && watch.rig.Player.IsAlive(); frame++)
            watch.Frame(frame < blind ? taps.Contains(frame) : frame < last && chance.Next(FramesPerTap) == 0);
        return watch.Oddities;
    }

    void Frame(bool tap)
    {
        int before = rig.Scene.Clock.Steps;
        rig.Frame(tap);
        if (rig.Scene.Clock.Steps == before) return;
        if (step++ % StepsBetweenSearches == 0) LookForThings();
        foreach (var thing in things.Values) thing.Step();
    }

    /// <summary>Enemies, and whatever else has a body.</summary>
    void LookForThings()
    {
        foreach (var thing in rig.Piece.enemiesInThisChunk.Concat(rig.Scene.FindAll<Body>().Select(body => body.Object)))
            if (thing.Exists() && thing.ActiveInTree && thing.Root.Get<Player>() == null && !things.ContainsKey(thing))
                things[thing] = new Watched(thing, rig, step, isAlone);
    }
}
