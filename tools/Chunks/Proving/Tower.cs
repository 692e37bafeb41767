namespace Plinder.Chunks;

/// <summary>The pieces of a day as the game stacks them.</summary>
static class Tower
{
    /// <summary>For each piece the steps that the narrowest tap leaves, on the way from the piece below to a floor of the one above; 0: it is closed.</summary>
    public static List<(string Path, int Tight)> Climb(DateTime day)
    {
        var pieces = Choose(day).Select(path => (Path: path, Course: Course.Of(Read(path)).Cut(path))).ToList();
        return
        [
            .. Enumerable.Range(1, pieces.Count - 2).AsParallel().AsOrdered().Select(i =>
            {
                var stage = new Trial(pieces[i].Course, new Setting(Freeze: 0.3, Under: pieces[i - 1].Course, Over: pieces[i + 1].Course));
                using var lab = stage.Explore();
                return (pieces[i].Path, lab.Tolerance(lab.Find(stage.Starts[0]), 12));
            }),
        ];
    }

    static ChunkFile Read(string path) => ChunkFile.Read(ChunkLibrary.Text(path) ?? throw new InvalidDataException($"{path}: there is no such piece"), path);

    static List<string> Choose(DateTime day)
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        var level = Level.instance = new Level();
        var enemies = EnemyInstancer.instance = new EnemyInstancer();
        Level.currentTheme = level.CalculateTheme(day);
        enemies.ChooseDay();
        level.ChooseDay();
        return ["Levels/chunk0", .. level.levelChunks.Select(chunk => chunk.name)];
    }
}
