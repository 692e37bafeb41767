namespace Plinder.Bench;

/// <summary>A frame of the game itself, with its picture: the pieces around the player are on, the rest of the tower is off.</summary>
internal static class GameBench
{
    public static void Run()
    {
        Game.Load();
        Measure.Title("The game, in a tower of the day", "a frame", "garbage");
        foreach (var day in new[] { new DateTime(2016, 5, 11), new DateTime(2019, 10, 31), new DateTime(2024, 12, 24) })
        {
            var scene = new Scene { Drawing = { EachFrame = true }, Log = { Write = _ => { } } };
            Game.Start(scene, day: day);
            Measure.Line($"{day:yyyy-MM-dd}", Measure.Text(Measure.Time(scene.RunFrame, 60, warmUp: 3)), $"{Measure.Garbage(scene.RunFrame, 600):0} bytes");
            scene.Unload();
        }
    }
}
