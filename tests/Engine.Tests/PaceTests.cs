namespace Plinder.Engine.Tests;

public class PaceTests
{
    [Theory]
    [InlineData(50, 50, 60)]
    [InlineData(59.94, 60, 59.94)]      // what monitors call 60
    [InlineData(60.2, 60, 60.2)]
    [InlineData(75, 75, 60)]
    [InlineData(144, 144, 60)]
    [InlineData(165, 165, 60)]
    [InlineData(0, 0, 60)]              // nobody waits for a refresh, and no rate is known
    public void The_game_runs_evenly_on_any_screen(double refresh, double told, double frameRate)
    {
        var dice = new Random(1);
        double now = 0, shown = 0, worst = 0;
        int frames = 0;
        var pace = new Pace(told, now);
        while (now < 20)
        {
            now = Math.Max(now, pace.Due) + dice.NextDouble() * 0.0012;             // the waiting sleeps a millisecond at a time
            int next = pace.Begin(now);
            frames += next;
            double seen = frames - 1 + pace.Part;
            now += 0.001 + dice.NextDouble() * 0.001;
            pace.Finish(now);
            if (refresh > 0) now = Math.Ceiling(now * refresh) / refresh;           // the next refresh takes the picture
            pace.Shown(now);
            if (now > 5) worst = Math.Max(worst, Math.Abs(seen - shown - (refresh > 0 ? frameRate / refresh : 1)));
            shown = seen;
        }
        Assert.InRange(frames / now, frameRate - 0.3, frameRate + 0.3);
        Assert.InRange(worst, 0, 0.05);
    }
}
