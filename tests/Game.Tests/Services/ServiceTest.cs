/*
 * Gives the tests of outside services a common start and the means to play. The constructor resets
 * the statics, then puts in a stopped clock, silent sound settings and recording analytics, and
 * builds a strict scene whose log lines collect in log. Tests add components with Take, pass time
 * with Run or RunUntil, and act through Tap and PressKey.
 */
namespace Plinder.Tests;

/// <summary>An empty scene with a camera, a folder of its own, and an analytics service that takes notes.</summary>
public abstract class ServiceTest : IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory().FullName;
    protected readonly List<string> log = [];
    protected readonly RecordingAnalytics analytics = new();
    protected readonly Scene scene;

    protected ServiceTest()
    {
        // Has to come first, since the settings below are themselves static.
        Statics.Reset();
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14, 12, 0, 0));
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Outside.Analytics = analytics;
        scene = new Scene { Log = { Strict = true, Loud = true, Write = log.Add } };
        scene.Take(new SceneObject("Main Camera").Add(new Camera()));
    }

    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected void Set(params string[] settings)
    {
        // The file is written anew on each call, so settings from an earlier call are gone.
        var file = Path.Combine(folder, "remote.txt");
        File.WriteAllLines(file, settings);
        Outside.Remote = new RemoteSettings(file);
    }

    protected T Take<T>(T component) where T : Component => scene.Take(new SceneObject().Add(component)).Get<T>()!;

    protected void Run(float seconds)
    {
        // Sixty frames make a second, so Run(0.5f) runs 30. A remainder costs one more frame.
        for (int i = 0; i < seconds * 60; i++) scene.RunFrame();
    }

    /// <summary>For what another thread does.</summary>
    protected void RunUntil(Func<bool> done) => Assert.True(SpinWait.SpinUntil(() =>
    {
        scene.RunFrame();
        return done();
    }, TimeSpan.FromSeconds(20)));

    protected void Tap(SceneObject item)
    {
        // Turns the item's place in the world into a share of the screen from 0 to 1. An item
        // right in front of the camera gives (0.5, 0.5).
        var fromEye = item.GetInChildren<Renderer>()!.Bounds.Middle - scene.Drawing.Cameras[^1].Position;
        scene.Pointer.Press(fromEye / new Vector2(Camera.Width, scene.Drawing.HalfHeight * 2) + new Vector2(0.5f));
        LetGo();
    }

    protected void PressKey()
    {
        scene.Pointer.PressKey();
        LetGo();
    }

    private void LetGo()
    {
        scene.Pointer.Release();
        // At least one frame must run for the scene to notice the press, and more follow until the
        // pointer is up, so that two taps do not merge.
        do scene.RunFrame();
        while (scene.Pointer.Down);
    }

    protected bool Shows(string text) => scene.Drawing.Seen.Any(seen => seen.Who is Label label && label.Text == text);

    protected sealed class RecordingAnalytics : AnalyticsService
    {
        public readonly List<string> Events = [];
        public Result Answer;

        public override Result Send(string eventName, IReadOnlyList<(string Key, object Value)> parameters)
        {
            // Noted before the answer is given, so refused events appear in the list as well, in
            // the form "name key=value".
            Events.Add(eventName + string.Concat(parameters.Select(p => $" {p.Key}={p.Value}")));
            return Answer;
        }
    }
}
