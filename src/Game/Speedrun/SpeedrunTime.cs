namespace Plinder;

/// <summary>
/// Writes a day's best time, and the first place of the built-in leaderboard, into the labels that it is given.
/// </summary>
public sealed class SpeedrunTime : Component
{
    public required Label recordText, nameFirstText, timeFirstText;
    public required SceneObject parentFirstPosition;

    public static string Written(float time)
        => Speedrun.GetTextTimeFormat(time, Speedrun.TimeFormat.INCLUDE_FRACTION_THREE_DIGITS);

    public void Init(DateTime date)
    {
        if (!Speedrun.IsEnabled()) return;
        recordText.Visible = true;
        if (Speedrun.HaveRecord(date)) recordText.Text = Written(Speedrun.GetRecord(date));
        else Outside.Log.Line($"No record find for date: {date:yyyy-MM-dd}");
        ShowLeader(parentFirstPosition, nameFirstText, timeFirstText);
    }

    /// <summary>The group stays hidden while the board is off or empty.</summary>
    public static void ShowLeader(SceneObject group, Label name, Label time)
    {
        if (CustomLeaderboard.Leader is not { } first) return;
        group.Active = true;
        name.Text = first.name;
        time.Text = Written(first.time);
    }
}
