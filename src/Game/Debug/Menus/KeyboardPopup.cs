/*
 * Counts taps, opens the page with its text field and carries out what is entered there. Created
 * ties the field to Finish, which hides the page and passes the text to processCode; that chooses
 * between days, a level, the advert scene, a word and a power. Days are written by a routine over
 * several frames, from the fields start, end and trophy; the other commands are carried out at
 * once.
 */
using System.Globalization;

namespace Plinder;

/// <summary>Ten taps on this open a line for one typed command. Enter runs it, and a flash says that it was understood.</summary>
public sealed partial class KeyboardPopup(SceneObject page, TextField keyboard) : Component
{
    public const int LongestCommand = 26;
    public const string UNLOCK_DAY_RANGE = "days", UNLOCK_LEVEL = "level";

    private const int TapsToOpen = 10, DaysAFrame = 10;
    private const int HighestLevel = 150, CupsALevel = 8;
    /// <summary>As in "days160511f" and "days160511-160531g".</summary>
    private const int OneDayLength = 11, RangeLength = 18;
    private const string DayForm = "yyMMdd";
    /// <summary>The letters of the silver, the gold and the fruit cup; any other means bronze.</summary>
    private const string CupLetters = "sgf";

    private static readonly DateTime maxDate = new(2017, 7, 25);

    /// <summary>
    /// The taps are counted without a time limit, so they need not be quick.
    /// </summary>
    private int clicks, trophy;
    private DateTime start, end;

    protected override void Created() => keyboard.Entered += Finish;

    protected override void Tapped()
    {
        Scene.Log.Line("CLICK");
        if (++clicks < TapsToOpen) return;
        clicks = 0;
        Scene.Log.Line("OPEN");
        keyboard.Text = "";
        // Both must be shown together: FrameStep copies the state of the field to the page, and
        // would hide a page whose field is off.
        page.Active = keyboard.Active = true;
    }

    /// <summary>A press beside the line gives it up.</summary>
    protected override void FrameStep() => page.Active = keyboard.Active;

    private void Finish(string text)
    {
        // Text that arrives after the page has been given up is dropped.
        if (!page.Active) return;
        page.Active = false;
        Scene.Log.Line(" KEYBOARD:" + text);
        processCode(text);
    }

    /// <summary>Any text ends the test tower that was on, but for the second list of enemies.</summary>
    public void processCode(string code)
    {
        ClearTestFlags();
        // The length tells the two forms apart: 4 + 6 + 1 = 11 and 4 + 6 + 1 + 6 + 1 = 18. At any
        // other length the text is tried as a word.
        if (code.StartsWith(UNLOCK_DAY_RANGE, StringComparison.Ordinal) && code.Length is OneDayLength or RangeLength)
            SetDays(code);
        else if (code.StartsWith(UNLOCK_LEVEL, StringComparison.Ordinal)) SetLevel(code[UNLOCK_LEVEL.Length..]);
        else if (code == TEST_ALL_ADS) OpenAdvertScene();
        else if (RunWord(code)) Flash();
        else CheckTestPowerUp(code);
    }

    private static void Flash() => CalendarScreenFlash.instance?.flashScreen();

    private void SetDays(string code)
    {
        // The last day is read seven characters before the end: at 4 in the short form, which
        // gives the first day again, and at 11 in the long one, just after the dash.
        if (!Day(UNLOCK_DAY_RANGE.Length, out var first) || !Day(code.Length - DayForm.Length - 1, out var last))
        {
            Scene.Log.Line("parse error");
            return;
        }
        if (first > last)
        {
            Scene.Log.Line("start date bigger than end");
            return;
        }
        // A single day after maxDate is refused, whereas the end of a range is cut back to it.
        if (first < Globals.FIRST_DAY || code.Length == OneDayLength && first > maxDate) return;

        // The letters s, g and f give 2, 3 and 4; any other is not found, and -1 + 2 gives 1.
        trophy = CupLetters.IndexOf(code[^1]) + 2;
        (start, end) = (first, last > maxDate ? maxDate : last);
        Scene.Log.Line("out:" + Globals.DayKey(first));
        StartRoutine(unlockDays());

        bool Day(int at, out DateTime day)
            => DateTime.TryParseExact(
                code.AsSpan(at, DayForm.Length), DayForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out day);
    }

    private IEnumerator<Wait> unlockDays()
    {
        while (start <= end)
        {
            // The loop moves start itself, so the next frame goes on where this one stopped: 25
            // days are written as 10, 10 and 5.
            for (int i = 0; i < DaysAFrame && start <= end; i++, start = start.AddDays(1))
            {
                PlayerPrefsUtil.SetInt(Globals.DayKey(start), trophy);
                Scene.Log.Line("day:" + Globals.DayKey(start));
            }
            yield return Wait.Frame;
        }
        PlayerPrefsUtil.Save();
        Flash();
    }

    private static void SetLevel(string number)
    {
        if (!int.TryParse(number, CultureInfo.InvariantCulture, out int level) || level is < 1 or > HighestLevel) return;
        var roster = CharacterManager.Get();
        // For "level5" this stores 8 * 4 = 32 cups and, below, level 4, as the stored level counts
        // from zero; the progress bar gets the 5.
        PlayerPrefsUtil.SetInt("currentCups", roster.currentCups = CupsALevel * (level - 1));
        PlayerPrefsUtil.SetInt("currentLevel", roster.currentLevel = level - 1);
        PlayerPrefsUtil.Save();
        CalendarProgressBar.instance?.lvl = level;
        roster.reloadPrefs();
        Flash();
    }

    private void OpenAdvertScene() => Scene.Load(DemoHome.Name);
}
