/*
 * Reads the switches, then either exports and ends, or sets up Outside, loads the game on a worker
 * thread and runs it in a window or headless. The window opens on this thread while the worker
 * starts the scene; tools and frames wait until that is done. Exit codes: 0 for success, 1 for a
 * failed export or save or a missing graphics card ability or library, 2 for errors told in one
 * line.
 */
using Plinder;
using Plinder.Desktop;

Terminal.Find();
bool runs = false;
try
{
    var switches = Switches.Read(args);
    if (switches.Help)
    {
        Console.WriteLine(Switches.HelpText);
        return 0;
    }

    if (switches.Export != null) return Headless.Export(switches) ? 0 : 1;

    // Held until the program returns, so it outlasts the last save in the finally below.
    using var onlyCopy = switches.Saved != null ? SaveLock.Take(switches.Saved) : null;
    Outside.Language = SystemLanguage.Code();
    bool needsChinese = Languages.OfSystem() == Languages.Language.CHINESE || switches.Tools.Contains("languages");
    if (needsChinese) SpriteSheets.Letters = ChineseLetters.Draw();
    var loading = Task.Run(Game.Load);
    var scene = new Scene();
    scene.Log.Loud = switches.Loud;
    if (switches.Saved != null)
    {
        Outside.Prefs = new Preferences(switches.Saved, scene.Log);
        Outside.CloudSlots =
        [
            Path.ChangeExtension(switches.Saved, ".cloud1.txt"),
            Path.ChangeExtension(switches.Saved, ".cloud2.txt"),
        ];
        Outside.Folder = Path.GetDirectoryName(Path.GetFullPath(switches.Saved));
        if (switches.Saved == Switches.OwnFile) Outside.Pictures = Switches.OwnPictures;
        Outside.Remote = new RemoteSettings(Path.ChangeExtension(switches.Saved, ".remote.txt"));
    }
    if (switches.Frames == null) Outside.AskDate = Web.AskDate;
    Outside.Fetch = Web.Fetch;
    var taps = switches.Taps != null ? new Taps(switches.Taps) : null;
    using var window = switches.Window ? new Window(scene, switches, taps) : null;
    window?.Open();
    // While the graphics card gets ready. Until it is done, nobody else touches the scene.
    var starting = Task.Run(async () =>
    {
        await loading;
        if (switches.Frames != null || taps != null) Chance.Source = new Random(1);     // a script wants the same frames again
        TestCard.Describe();
        Game.Start(scene, switches.Scene, switches.Day);
    });
    if (window?.WaitFor(starting) == false) return 0;       // nothing has been played, so nothing is to be saved
    // Throws the worker's own exception, not an AggregateException, so the catches below still
    // recognise its type.
    starting.GetAwaiter().GetResult();
    foreach (var tool in switches.Tools) Tools.Add(scene, tool);
    // From here on an ArgumentException or ContentException slips past the first catch and ends
    // the program unhandled.
    runs = true;
    // The finally saves even when a frame throws; the exception then goes on to the catches, and
    // the result counts for the exit code after a normal end.
    var saving = new Saving();
    bool saved;
    try
    {
        if (window != null) window.Run(saving);
        else Headless.Run(scene, switches, taps);
        AnalyticsWrapper.SendAllCachedEvents();
    }
    finally { saved = switches.Frames == null ? saving.Finish() : Outside.Prefs.SaveNow(); }
    return saved ? 0 : 1;
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException || !runs && e is ArgumentException or ContentException)
{
    // What a person can mend takes a line, not a page.
    Terminal.Tell(e.Message);
    return 2;
}
catch (GraphicsCardException e)
{
    Terminal.Tell(e.Message);
    return 1;
}
catch (DllNotFoundException e)
{
    Terminal.Tell(Missing.For(e));
    return 1;
}
