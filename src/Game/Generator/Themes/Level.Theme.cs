namespace Plinder;

/// <summary>The theme of a day follows from its date alone.</summary>
public sealed partial class Level
{
    public enum Theme
    {
        Castle, Spooky, Waterfall, Forest, Magma, Windy, Desert, Space, Clockwork, Tropical,
        Totem, City, Beach, Electricity, Icetemple, Snow, Newyear, Casino, Swamp, Toxic, MAX,
    }

    public static Theme[] AllThemes => Enum.GetValues<Theme>()[..(int)Theme.MAX];

    public sealed record ThemeNameData(string name, string emoji);

    public static Theme currentTheme = Theme.Tropical;

    /// <summary>What the calendar's debug list chose. Nothing reads it.</summary>
    public static int DEBUG_ENFORCE_THEME = NO_THEME;
    public const int NO_THEME = -1;
    public static bool ShouldUseDebugEnforceTheme() => false;

    /// <summary>
    /// The themes of each release, in the order in which its days show them. A new first entry, or one more in the middle,
    /// changes all days since: give a new order a release of its own.
    /// </summary>
    public Theme[]
        Update2_BackgroundThemes = InTurn(Globals.UPDATE2_DATE),
        Update3_BackgroundThemes = InTurn(Globals.UPDATE3_DATE),
        Update4_BackgroundThemes = InTurn(Globals.UPDATE4_DATE),
        Update6_BackgroundThemes = InTurn(Globals.UPDATE6_DATE, Theme.Spooky, Theme.Electricity),
        Update8_BackgroundThemes = Christmas2016(),
        Update10_BackgroundThemes = InTurn(Globals.UPDATE10_DATE),
        Update12_BackgroundThemes = InTurn(Globals.UPDATE13_DATE, Theme.Casino),
        Update14_BackgroundThemes = InTurn(Globals.UPDATE14_DATE, Theme.Swamp, Theme.Toxic),
        Update15_BackgroundThemes = InTurn(Globals.UPDATE15_DATE),
        Update16_BackgroundThemes = InTurn(Globals.UPDATE16_DATE),
        Update17_BackgroundThemes = InTurn(Globals.UPDATE17_DATE),
        Update18_BackgroundThemes = InTurn(Globals.UPDATE18_DATE),
        // The first seven days have levels made by hand, for these themes.
        Update19_BackgroundThemes = InTurn(Globals.UPDATE19_DATE,
            Theme.Beach, Theme.Icetemple, Theme.Casino, Theme.Castle, Theme.Swamp, Theme.Spooky, Theme.Toxic);

    private static Theme[] InTurn(DateTime release, params Theme[] first)
    {
        Theme[] all =
        [
            Theme.Castle, Theme.Desert, Theme.Waterfall, Theme.Tropical, Theme.Magma, Theme.Clockwork, Theme.Spooky,
            Theme.Windy, Theme.Forest, Theme.Space, Theme.Beach, Theme.Totem, Theme.City, Theme.Electricity,
            Theme.Icetemple, Theme.Casino, Theme.Swamp, Theme.Snow, Theme.Toxic,
        ];
        return [.. first, .. all.Where(t => GetThemeInitialDate(t) <= release && !first.Contains(t))];
    }

    /// <summary>A week of ice and snow, which does not come back until the others have had three turns.</summary>
    private static Theme[] Christmas2016()
    {
        Theme[] week = [Theme.Icetemple, Theme.Snow, Theme.Icetemple, Theme.Snow, Theme.Icetemple, Theme.Snow, Theme.Icetemple];
        var others = InTurn(Globals.UPDATE8_CHRISTMAS_DATE, week)[week.Length..];
        return [.. week, .. others, .. others, .. others];
    }

    /// <summary>Days of every year with a theme of their own.</summary>
    private static readonly (DateTime Day, Theme Theme)[] feasts =
    [
        (Globals.NEW_YEAR_EVE_DATE, Theme.Newyear), (Globals.VALENTINES_DAY_DATE, Theme.Castle),
        (Globals.PLINDER_DATE, Theme.Newyear), (Globals.HALLOWEEN_DATE, Theme.Spooky),
        (Globals.XMAS_EVE_DATE, Theme.Icetemple), (Globals.XMAS_DATE, Theme.Snow),
    ];

    /// <summary>The first days after a big release show what is new in it.</summary>
    private static readonly (DateTime First, int Days, Theme[] Themes)[] releaseWeeks =
    [
        (Globals.UPDATE11_DATE, 7,
            [Theme.Beach, Theme.Windy, Theme.Spooky, Theme.City, Theme.Totem, Theme.Tropical, Theme.Beach]),
        (Globals.UPDATE15_DATE, 10, [Theme.Swamp, Theme.Waterfall, Theme.Casino, Theme.Icetemple, Theme.Toxic]),
        (Globals.UPDATE16_DATE, 10, [Theme.Electricity, Theme.Windy, Theme.Space, Theme.Clockwork, Theme.Tropical]),
        (Globals.UPDATE17_DATE, 10, [Theme.Totem, Theme.City, Theme.Forest, Theme.Desert, Theme.Magma]),
    ];

    public Theme CalculateTheme(DateTime dateSeed)
    {
        var day = dateSeed.Date;
        foreach (var feast in feasts)
            if (feast.Day.Day == day.Day && feast.Day.Month == day.Month) return feast.Theme;

        if (GlobalDebug.Says(d => d.LOG_DATE_SEED)) Outside.Log.Line($"### date seed:{Globals.DayKey(day)}");
        foreach (var (first, days, themes) in releaseWeeks)
            if (day >= first && day < first.AddDays(days)) return themes[(day - first).Days % themes.Length];

        if (Array.Find(Rotations, r => day >= r.Release) is { Themes.Length: > 0 } rotation)
        {
            var k = (day - rotation.Release).Days;
            bool tells = rotation.Release >= Globals.UPDATE8_CHRISTMAS_DATE && rotation.Release <= Globals.UPDATE14_DATE;
            if (tells && GlobalDebug.Says(d => d.LOG_DATE_SEED)) Outside.Log.Line($"### dlt:{k}");
            return rotation.Themes[k % rotation.Themes.Length];
        }
        // The ten themes of the launch took turns, also on the days that the calendar shows from before it.
        const int launchThemes = 10;
        return (Theme)(((day - Globals.FIRST_DAY).Days % launchThemes + launchThemes) % launchThemes);
    }

    /// <summary>The newest first.</summary>
    private (DateTime Release, Theme[] Themes)[] Rotations =>
    [
        (Globals.UPDATE19_DATE, Update19_BackgroundThemes), (Globals.UPDATE18_DATE, Update18_BackgroundThemes),
        (Globals.UPDATE17_DATE, Update17_BackgroundThemes), (Globals.UPDATE16_DATE, Update16_BackgroundThemes),
        (Globals.UPDATE15_DATE, Update15_BackgroundThemes), (Globals.UPDATE14_DATE, Update14_BackgroundThemes),
        (Globals.UPDATE13_DATE, Update12_BackgroundThemes), (Globals.UPDATE10_DATE, Update10_BackgroundThemes),
        (Globals.UPDATE8_CHRISTMAS_DATE, Update8_BackgroundThemes), (Globals.UPDATE6_DATE, Update6_BackgroundThemes),
        (Globals.UPDATE4_DATE, Update4_BackgroundThemes), (Globals.UPDATE3_DATE, Update3_BackgroundThemes),
        (Globals.UPDATE2_DATE, Update2_BackgroundThemes),
    ];

    /// <summary>The day from which a theme exists.</summary>
    public static DateTime GetThemeInitialDate(Theme theme) => theme switch
    {
        Theme.Totem or Theme.City => Globals.UPDATE2_DATE,
        Theme.Beach => Globals.UPDATE3_DATE,
        Theme.Electricity => Globals.UPDATE6_DATE,
        Theme.Icetemple or Theme.Snow or Theme.Newyear => Globals.UPDATE8_CHRISTMAS_DATE,
        Theme.Casino => Globals.UPDATE13_DATE,
        Theme.Swamp or Theme.Toxic => Globals.UPDATE14_DATE,
        _ => Globals.FIRST_DAY,
    };

    public string GetThemeName(DateTime date) => themesToNames.TryGetValue(CalculateTheme(date), out var t) ? t.name : "";
    public string GetThemeEmoji(DateTime date) => themesToNames.TryGetValue(CalculateTheme(date), out var t) ? t.emoji : "";

    public readonly Dictionary<Theme, ThemeNameData> themesToNames = AllThemes.ToDictionary(t => t, t =>
        new ThemeNameData(t switch { Theme.Icetemple => "Ice Temple", Theme.Newyear => "New Year", _ => t.ToString() }, ""));
}
