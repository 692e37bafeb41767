namespace Plinder;

/// <summary>How steep each piece of the day stands: the tower rises, and asks for nothing that it has not shown.</summary>
public sealed partial class Level
{
    private const int FirstMiddlePlace = 20, FirstSharpPlace = 32, FirstHardPlace = 44;

    /// <summary>All pieces stand so while somebody tries them; else it is null, and each has the grade of its place.</summary>
    public static Grade? triedGrade;

    /// <summary>One for each piece of the day's list. They follow from that alone: the tower is the same for everybody.</summary>
    public Grade[] GradesOfDay()
    {
        var met = new HashSet<string>();
        return [.. levelChunks.Select((chunk, place) =>
        {
            int before = met.Count;
            met.UnionWith(ElementsOf(chunk.name));
            bool showsNew = met.Count > before;
            return triedGrade
                ?? (place < FirstMiddlePlace || showsNew && place < FirstHardPlace ? Grade.Mild
                    : place < FirstSharpPlace ? Grade.Middle
                    : Grade.Sharp);
        })];
    }

    private IEnumerable<string> ElementsOf(string path)
    {
        var header = preloadedChunks.TryGetValue(path, out var text) ? ReadOutsideChunk(path, text)?.Header : headers.Of(path);
        return header == null ? [] : header.Enemies.SelectMany(names => names)
            .Select(name => EnemyVariants.Fold(name, EnemyVariants.Test.Scan))
            .Concat(header.Traps.SelectMany(names => names));
    }
}
