using Plinder;
using Plinder.Desktop;
using Raylib_cs;

Switches switches;
try { switches = Switches.Read(args); }
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}
if (switches.Help)
{
    Console.WriteLine(Switches.HelpText);
    return 0;
}

if (Languages.OfSystem() == Languages.Language.CHINESE) SpriteSheets.Letters = ChineseLetters.Draw();
var loading = Task.Run(Game.Load);
var scene = new Scene();
scene.Log.Loud = switches.Loud;
if (switches.Saved != null)
{
    Outside.Prefs = new Preferences(switches.Saved, scene.Log);
    Outside.Remote = new RemoteSettings(Path.ChangeExtension(switches.Saved, ".remote.txt"));
}
if (!switches.Window)
{
    loading.Wait();
    Game.Start(scene, switches.Scene);
    Headless.Run(scene, switches);
    Outside.Prefs.SaveNow();
    return 0;
}

var window = new Window(scene, switches);
window.Open();
loading.Wait();
Game.Start(scene, switches.Scene);
window.Run();
Outside.Prefs.SaveNow();
Raylib.CloseWindow();
return 0;
