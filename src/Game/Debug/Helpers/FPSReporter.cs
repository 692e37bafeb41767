/*
 * Measures the time between frames with the system clock, smooths it, and turns the running sums
 * into a rate every Granularity frames. Started sets the first time stamp, FrameStep measures, and
 * LateStep writes Report into the label and keeps it at the upper left of the last camera's view.
 */
using System.Globalization;

namespace Plinder;

/// <summary>
/// A green line along the top that tells how long frames take by the wall clock, and how often the rate was low.
/// </summary>
public sealed class FPSReporter : Component
{
    private const float CoolDown = 3, Smoothing = 0.1f;
    private const float TextScale = 2 / 3f;

    /// <summary>Frames between two calculations.</summary>
    public int Granularity = 5;

    private readonly Label label = new("", order: TweenAnimatedElement.Front + 1) { Pivot = new(0, 1), Colour = new(0, 255, 0) };
    private double timesSum, _fps;
    private int timesCount, _counter, _below30, _below15, _below5;
    private float deltaTime, _coolDown = CoolDown;
    private long lastFrame;

    public string Report => string.Create(CultureInfo.InvariantCulture,
        $"{deltaTime * 1000:0.0} ms ({_fps:0.} fps) [{_below30:0} < 30fps] [{_below15:0} < 15fps] [{_below5:0} < 5fps]");

    protected override void Started()
    {
        _counter = Granularity;
        lastFrame = Outside.Clock.GetTimestamp();
        Object.Add(new SceneObject("report") { LocalScale = new(TextScale) }.Add(label));
    }

    protected override void FrameStep()
    {
        float passed = (float)Outside.Clock.GetElapsedTime(lastFrame).TotalSeconds;
        // Renewed during the cool-down too, else the first frame measured would contain the whole
        // wait.
        lastFrame = Outside.Clock.GetTimestamp();
        if (_coolDown > 0)
        {
            _coolDown -= Clock.Delta;
            return;
        }
        if (_counter <= 0)
        {
            CalcFPS();
            _counter = Granularity;
        }
        // Goes a tenth of the way to the new time: from 20 ms, a frame of 30 ms gives 21 ms.
        deltaTime += (passed - deltaTime) * Smoothing;
        timesSum += deltaTime;
        timesCount++;
        _counter--;
    }

    protected override void LateStep()
    {
        label.Text = Report;
        if (Scene.Drawing.Cameras is [.., var camera]) Position = new(camera.View.Left + 1, camera.Top);
    }

    /// <summary>The mean of all frames that were measured.</summary>
    public void CalcFPS()
    {
        // Before the first measured frame the sum is zero and can't be divided by. Nothing resets
        // the sums later.
        if (timesSum <= 0) return;
        _fps = timesCount / timesSum;
        // One calculation counts in the lowest band alone: 12 fps raises _below15 and not
        // _below30.
        if (_fps < 5) _below5++;
        else if (_fps < 15) _below15++;
        else if (_fps < 30) _below30++;
    }
}
