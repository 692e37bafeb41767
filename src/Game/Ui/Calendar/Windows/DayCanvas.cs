/*
 * Builds a day's labels once in Created, with the weekdays, the record and the first place
 * switched off, and then waits to be told a date. ActivateDayName, ShowMonth and ShowTower each
 * fill in one thing and don't depend on each other. CheckSpeedrun goes through CheckRecord to
 * LoadFirstPosition, and leaves both lines hidden while speedruns are off.
 */
namespace Plinder;

/// <summary>What a day's window says of the day: its weekday, a look into its tower, the player's best time there.</summary>
public sealed class DayCanvas : Component
{
    private const int order = Ui.WINDOW + 1, dashGap = 2, roomForLeader = 5;

    /// <summary>Sunday first.</summary>
    public readonly SceneObject[] dayNames = [.. Enumerable.Range(0, 7).Select(i =>
        Ui.Piece(108, 131, new Label(Texts.Get($"weekday.{i}"), Face.Title, Ink.Yolk, order)).Off())];
    private readonly Label month = new("", order: order);
    public readonly Label recordText = new("--:--:---", Face.Sign, Ink.Blue, order) { Pivot = new(0, 0.5f) };
    private readonly SceneObject record = new("record");
    public readonly SceneObject parentFirstPosition = new("first place");
    public readonly Label nameFirstText = new("", order: order) { Pivot = new(1, 0.5f) };
    public readonly Label timeFirstText = new("", order: order) { Pivot = new(0, 0.5f) };

    protected override void Created()
    {
        foreach (var name in dayNames) Object.Add(name);
        Object.Add(Ui.Piece(108, 147, month))
            .Add(record.Off().Add(Ui.Piece(79, 255, new SpriteRenderer("run.watch", order))).Add(Ui.Piece(87, 256, recordText)))
            .Add(parentFirstPosition.Off().Add(Ui.Piece(96, 261, nameFirstText)).Add(Ui.Piece(102, 261, timeFirstText)));
    }

    /// <summary>
    /// Needs a living Level. Each call adds another view and takes none away, so a canvas is to be
    /// given one date only.
    /// </summary>
    public void ShowTower(DateTime date) => Object.Add(ThemeView.Of(Level.instance!.CalculateTheme(date)).At(Ui.At(108, 183)));

    public void ShowMonth(DateTime date)
        => month.Text = Texts.Get("calendar.month", MonthCanvas.NameOf(date.Month), date.Year);

    /// <summary>
    /// Takes 0 to 6, counted as DayOfWeek counts: Sunday is 0, Saturday 6. Anything else throws.
    /// </summary>
    public void ActivateDayName(int dayNameIndex)
    {
        DeactivateMonthNames();
        dayNames[dayNameIndex].Active = true;
    }

    private void DeactivateMonthNames()
    {
        foreach (var name in dayNames) name.Active = false;
    }

    public void CheckSpeedrun(DateTime date)
    {
        if (!Speedrun.IsEnabled()) return;
        CheckRecord(date);
        LoadFirstPosition();
    }

    public void CheckRecord(DateTime date)
    {
        record.Active = true;
        if (Speedrun.HaveRecord(date)) ShowRecord(Speedrun.GetRecord(date));
        else SpreadDashes();
    }

    /// <summary>Neighbours share their outline, which would make one chain of the empty time.</summary>
    private void SpreadDashes()
    {
        var signs = recordText.Letters;
        // The first sign stays where it is and the last of the nine moves by 8 * 2 = 16.
        for (int i = 0; i < signs.Length; i++) signs[i].Shift = new(i * dashGap, 0);
    }

    public void ShowRecord(float _recordTime) => recordText.Text = SpeedrunTime.Written(_recordTime);

    public void LoadFirstPosition()
    {
        SpeedrunTime.ShowLeader(parentFirstPosition, nameFirstText, timeFirstText);
        // Read only after ShowLeader has had the parent in hand: the record moves up by 5 if the
        // first place is showing by now, and otherwise keeps its place.
        if (parentFirstPosition.Active) record.LocalPosition = new Vector2(0, roomForLeader);
    }
}
