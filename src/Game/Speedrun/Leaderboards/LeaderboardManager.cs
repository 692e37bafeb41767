using System.Text.Json;

namespace Plinder;

/// <summary>
/// The built-in table of best times: those of the game's figures, from a file, and the player's own. There is one for all
/// scenes; what is added to it lasts until the program ends.
/// </summary>
public sealed class LeaderboardManager : Component
{
    public const int NO_ENTRY = -1;
    private const int entriesPoolNumber = 20;

    public static LeaderboardManager? instance;

    public string leaderboardFile = Path.Combine(Content.Folder, "leaderboard.json");
    public readonly List<LeaderboardEntry> visualEntries = [];

    private List<LeaderboardEntryData> dataEntries = [];
    private readonly SceneObject mainParent = new SceneObject("leaderboard").Off();
    private readonly ScrollList verticalGroup = new(width: 164, height: 216, Ui.WINDOW + 1);

    protected override void Created()
    {
        if (instance.Exists())
        {
            Object.Destroy();
            return;
        }
        (instance, Object.Kept) = (this, true);
        Object.Add(mainParent.Add(Ui.Piece(108, 202, verticalGroup)));
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        if (!LoadData()) return;
        BuildBoard();
        RefreshBoard();
    }

    public string GetFileData() => File.ReadAllText(leaderboardFile);
    public LeaderboardEntryData? GetFirstPosition() => dataEntries.FirstOrDefault();

    /// <summary>0 is the best.</summary>
    public int GetRank(string id) => FindEntryById(id);

    /// <summary>Everybody stands on the board once, with his best time.</summary>
    public void AddEntry(LeaderboardEntryData newData)
    {
        int found = FindEntryById(newData.id);
        if (found == NO_ENTRY) dataEntries.Add(newData);
        else if (dataEntries[found].IsBetterTime(newData)) dataEntries[found] = newData;
        else return;
        RefreshBoard();
    }

    /// <summary>The rows are lent to a window, which takes them along when it squashes in and out.</summary>
    public void Show()
    {
        if (CalendarPopUp.OpenGuest("leaderboard.title", height: 276) is not { } window) return;
        verticalGroup.ScrollToTop();
        mainParent.Position = window.Position;
        mainParent.Active = true;
        window.Object.Add(new Follower(this));
    }

    public void Hide() => mainParent.Active = false;

    private int FindEntryById(string id) => dataEntries.FindIndex(entry => entry.id == id);

    private bool LoadData()
    {
        try
        {
            var entries = JsonHelper.FromJsonList<LeaderboardEntryData>(GetFileData());
            if (entries.Exists(entry => entry is not { id: not null, name: not null }))
                throw new JsonException("an entry lacks its id or name");
            dataEntries = entries;
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            Scene.Log.Warn($"Leaderboard not read: {e.Message}");
            return false;
        }
    }

    private void BuildBoard()
    {
        for (int i = 0; i < entriesPoolNumber; i++)
        {
            var row = LeaderboardEntry.Template.Build().Off();
            verticalGroup.Add(row);
            visualEntries.Add(row.Get<LeaderboardEntry>()!);
        }
    }

    private void RefreshBoard()
    {
        dataEntries = [.. dataEntries.OrderBy(entry => entry.time)];        // of equal times the earlier stays ahead
        for (int i = 0; i < visualEntries.Count; i++)
        {
            visualEntries[i].Object.Active = i < dataEntries.Count;
            if (i < dataEntries.Count) visualEntries[i].Init(i, dataEntries[i]);
        }
        verticalGroup.Stack();
    }

    /// <summary>
    /// On the window: the rows have its size, and go when it goes. As its children they would be destroyed with it.
    /// </summary>
    private sealed class Follower(LeaderboardManager board) : Component
    {
        protected override void Created() => LateStep();
        protected override void LateStep() => board.mainParent.LocalScale = Object.LocalScale;
        protected override void Destroyed() => board.Hide();
    }
}
