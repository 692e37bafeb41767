namespace Plinder;

/// <summary>What the game takes from the machine it runs on. The program fills these in; tests put in their own.</summary>
public static class Outside
{
    /// <summary>Saved data. In memory until the program gives it a file.</summary>
    public static Preferences Prefs { get; set; } = new();

    /// <summary>The files of the account's two cloud slots. Without them no cloud answers.</summary>
    public static string[] CloudSlots { get; set; } = [];

    /// <summary>The player's account: sign-in, scores, achievements.</summary>
    public static IGamesService Games { get; set; } = new LocalProfile();

    /// <summary>The game's own folder, beside the saved data. Nowhere until the program says.</summary>
    public static string? Folder { get; set; }

    /// <summary>
    /// The system's folder for the player's pictures. None where there is none, or where he keeps his progress elsewhere.
    /// </summary>
    public static string? Pictures { get; set; }

    /// <summary>Two letters for what the player's system speaks. English until the program says.</summary>
    public static string Language { get; set; } = "en";

    /// <summary>The wall clock. Ask <see cref="Globals.getCurrentTime"/> for the game's today.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>None of its own until the program gives it a file.</summary>
    public static RemoteSettings Remote { get; set; } = new();

    /// <summary>
    /// The "date" header of a web page's answer; fails when there is no answer. Until the program asks the web, this machine is
    /// right.
    /// </summary>
    public static Func<string, Task<string>> AskDate { get; set; } = static _ => Task.FromResult(Clock.GetUtcNow().ToString("R"));

    /// <summary>
    /// What lies at an address, if it has no more than so many bytes. Until the program asks the web, nobody answers.
    /// </summary>
    public static Func<string, int, Task<byte[]>> Fetch { get; set; } =
        static (_, _) => Task.FromException<byte[]>(new HttpRequestException("There is no web."));

    public static Action<Uri> Browse { get; set; } = Web.Browse;

    public static AnalyticsService Analytics { get; set; } = new();
    public static AdvertService Adverts { get; set; } = new();

    /// <summary>A desktop has none.</summary>
    public static IMotor? Motor { get; set; }

    /// <summary>Hands a mail to the server of the settings; fails when that does not take it.</summary>
    public static Func<System.Net.Mail.MailMessage, Task> SendMail { get; set; } = Mail.Submit;

    /// <summary>Ends the program; the window sets it.</summary>
    public static Action Quit { get; set; } = static () => { };

    /// <summary>All sounds by name, read when the first one is asked for.</summary>
    public static SoundLibrary Sounds => sounds.Value;
    private static readonly Lazy<SoundLibrary> sounds = new(() => new SoundLibrary());      // without a call it hides errors

    /// <summary>The running scene's log; quiet before there is one.</summary>
    public static Log Log => Scene.Current?.Log ?? silence;
    private static readonly Log silence = new();

    public static string AppVersion { get; set; } = typeof(Outside).Assembly.GetName().Version!.ToString(3);
}
