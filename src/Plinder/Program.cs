using Plinder;
using Plinder.Desktop;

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

var scene = new Scene();
scene.Log.Loud = switches.Loud;
Game.Start(scene, switches.Scene);
return Headless.Run(scene, switches);
