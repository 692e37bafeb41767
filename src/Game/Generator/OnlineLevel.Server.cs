using System.Text;
using System.Text.RegularExpressions;

namespace Plinder;

/// <summary>Fetches the pieces that lie on the makers' level server, and keeps those that suit the day.</summary>
public sealed partial class OnlineLevel : Component
{
    /// <summary>The setting that names the server, as in "https://example.org".</summary>
    public const string LEVEL_SERVER_ADDRESS = "LEVEL_SERVER_ADDRESS";

    private const string ProjectFolder = "/dev/plinder";
    private const string PassedOver = "jump_0";
    private const int MostBytes = 1_000_000;

    /// <summary>The server counts its seconds from eight in the morning.</summary>
    private static readonly DateTimeOffset epoch = new(1970, 1, 1, 8, 0, 0, TimeSpan.Zero);

    public static bool allLevelsLoaded;

    private readonly Dictionary<string, string> ___levels = [];
    private readonly List<string> ___keys = [];

    public int GetLevelCount() => ___keys.Count;
    public string GetLevelName(int index) => ___keys[index];
    public string GetLevelData(int levelIndex) => ___levels[___keys[levelIndex]];

    private static int TimeStamp => (int)(long)(Outside.Clock.GetUtcNow() - epoch).TotalSeconds;

    /// <summary>A name goes into the next address, so it may hold nothing that leads elsewhere.</summary>
    [GeneratedRegex(@"\A[A-Za-z0-9_-]+(/[A-Za-z0-9_-]+)*\z")]
    private static partial Regex PlainName { get; }

    /// <summary>Comes to its end whatever the server answers.</summary>
    public IEnumerator<Wait> Load()
    {
        ___levels.Clear();
        ___keys.Clear();
        allLevelsLoaded = false;
        var list = Ask($"/items.php?t={TimeStamp}");
        Scene.Log.Line($"start time:{Clock.Real}");
        Scene.Log.Line("Level list downloading");
        while (!list.IsCompleted) yield return Wait.Frame;

        foreach (var name in TextOf(list, "Error loading level list ").Trim().Split(' ').Distinct())
        {
            if (name is "" or PassedOver) continue;
            if (PlainName.IsMatch(name)) yield return Wait.For(StartRoutine(loadChunk(name, text => Keep(name, text))));
            else Scene.Log.Warn("The level server lists a name that is none; it is passed over");
        }
        allLevelsLoaded = true;
    }

    /// <summary>Hands over an empty text when the request failed.</summary>
    public IEnumerator<Wait> loadChunk(string chunkName, Action<string> result)
    {
        var local = $"file://{Outside.Folder}/levels/{chunkName}.xml";
        Scene.Log.Line("app data path:" + local);
        var chunk = Ask($"/levels/{string.Join('/', chunkName.Split('/').Select(Uri.EscapeDataString))}.xml?param={TimeStamp}");
        while (!chunk.IsCompleted) yield return Wait.Frame;
        result(TextOf(chunk, $"Error loading {local}:"));
    }

    private void Keep(string name, string text)
    {
        Scene.Log.Line("RESULT: " + text);
        if (text == "" || Level.ReadOutsideChunk(name, text) is not { } file || shouldDiscardThisChunk(file.Header)) return;
        ___levels.Add(name, text);
        ___keys.Add(name);
    }

    private static Task<byte[]> Ask(string page)
    {
        var server = Outside.Remote.GetString(LEVEL_SERVER_ADDRESS, "").TrimEnd('/');
        return server.Length > 0
            ? Outside.Fetch(server + ProjectFolder + page, MostBytes)
            : Task.FromException<byte[]>(new IOException($"{LEVEL_SERVER_ADDRESS} is not set"));
    }

    private string TextOf(Task<byte[]> request, string complaint)
    {
        if (request.IsCompletedSuccessfully) return Encoding.UTF8.GetString(request.Result).TrimStart('\uFEFF');
        Scene.Log.Warn(complaint + (request.Exception?.GetBaseException().Message ?? "no answer in time"));
        return "";
    }
}
