namespace Plinder.Engine.Tests;

public class PaceTests
{
    [Theory]
    [InlineData(24, 24, 60)]
    [InlineData(50, 50, 60)]
    [InlineData(59.94, 60, 59.94)]      // what monitors call 60
    [InlineData(60.2, 60, 60.2)]
    [InlineData(75, 75, 60)]
    [InlineData(144, 144, 60)]
    [InlineData(165, 165, 60)]
    [InlineData(360, 360, 60)]
    [InlineData(0, 0, 60)]              // nobody waits for a refresh, and no rate is known
    public void The_game_runs_evenly_on_any_screen(double refresh, double told, double frameRate)
    {
        double shown = 0, worst = 0;
        int frames = 0;
        Run(refresh, told, _ => 0, 20, (now, next, part) =>
        {
            frames += next;
            double seen = frames - 1 + part;
            if (now > 5) worst = Math.Max(worst, Math.Abs(seen - shown - (refresh > 0 ? frameRate / refresh : 1)));
            shown = seen;
        });
        Assert.InRange(frames / 20.0, frameRate - 0.3, frameRate + 0.3);
        Assert.InRange(worst, 0, 0.05);
    }

    [Theory]
    [InlineData(60, 0.025)]
    [InlineData(60, 0.05)]
    [InlineData(60, 0.1)]
    [InlineData(144, 0.02)]
    [InlineData(144, 0.05)]
    [InlineData(144, 0.1)]
    [InlineData(0, 0.05)]
    [InlineData(0, 0.1)]
    public void Nobody_shoots_forward_when_slow_pictures_end(double refresh, double slow)
    {
        var frames = new List<double>();
        Run(refresh, refresh, now => now is > 2 and < 4 ? slow : 0, 8, (now, next, _) =>
            frames.AddRange(Enumerable.Repeat(now, next)));
        int Within(double start, double length) => frames.Count(frame => frame >= start && frame < start + length - 1e-9);

        Assert.InRange(Within(3, 1), 42, 61);           // while they are slow it keeps up as far as it can
        double end = frames.First(frame => frame >= 4);
        foreach (double start in frames.Where(frame => frame >= end && frame < 6.9).Distinct())
        {
            Assert.InRange(Within(start, 1), 57, 62);
            if (start >= end + 0.1) Assert.InRange(Within(start, 0.1), 5, 7);
        }
    }

    /// <summary>A window on a made-up clock; every picture takes some milliseconds, and what the test adds.</summary>
    private static void Run(double refresh, double told, Func<double, double> more, double end, Action<double, int, float> begun)
    {
        var dice = new Random(1);
        double now = 0;
        var pace = new Pace(told, now);
        while (now < end)
        {
            now = Math.Max(now, pace.Due) + dice.NextDouble() * 0.0012;             // the waiting sleeps a millisecond at a time
            begun(now, pace.Begin(now), pace.Part);
            now += 0.001 + dice.NextDouble() * 0.001 + more(now);
            pace.Finish(now);
            if (refresh > 0) now = Math.Ceiling(now * refresh) / refresh;           // the next refresh takes the picture
            pace.Shown(now);
        }
    }
}
