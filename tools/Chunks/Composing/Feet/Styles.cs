namespace Plinder.Chunks;

/// <summary>
/// The drawings of feet. Each element builds in one style, so the handful of elements of a day give it a face.
/// The file of a style names its elements; plain files take the styles by lot.
/// </summary>
/// <param name="folder">Holds the folder "styles", and "feet.txt" with the feet that show the thing of a core.</param>
sealed class Styles(string folder)
{
    public Core[][] All { get; } =
        [.. CoreFile.ReadAll(Path.Combine(folder, "styles"))
            .Select(Sound).GroupBy(foot => foot.File).Select(style => style.ToArray())];

    public Core[] OwnFeet { get; } = ReadFeet(Path.Combine(folder, "feet.txt"));

    public IEnumerable<Core> Feet => All.SelectMany(style => style).Concat(OwnFeet);

    public Core[] Of(ChunkPlan plan, Element element) =>
        Array.Find(All, style => style[0].Serves.Contains(element)) ?? All[Composer.Hash("style of " + plan.Path) % All.Length];

    public IEnumerable<Core> FeetUnder(Core core)
        => OwnFeet.Where(foot => foot.Under.Contains(Path.GetFileNameWithoutExtension(core.File)));

    static Core[] ReadFeet(string file) => [.. CoreFile.Read(file, File.ReadLines(file)).Select(Sound)];

    static Core Sound(Core foot)
        => foot.Faults().FirstOrDefault() is { } fault ? throw new ContentException(foot.File, foot.Line, fault) : foot;
}
