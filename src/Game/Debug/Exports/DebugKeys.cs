namespace Plinder;

/// <summary>Writes lists so that they can be pasted into code.</summary>
public static class DebugKeys
{
    public static void dumpStringList(TextWriter sw, IEnumerable<string> l)
    {
        foreach (var item in l) sw.WriteLine($"\"{item}\",");
    }
}
