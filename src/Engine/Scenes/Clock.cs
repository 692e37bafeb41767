namespace Plinder.Engine;

/// <summary>Six clocks; each rule of the game names its own.</summary>
public sealed class Clock
{
    public const float Step = 0.02f;
    public const float Frame = 1 / 60f;

    private readonly HashSet<object> holders = [], hitStops = [];
    private double sceneBegan, sceneFrames, sceneSteps, pausedTime;
    internal bool InStep;

    /// <summary>Game time since the scene began. Stands still while somebody holds it.</summary>
    public float Game => (float)(InStep ? sceneSteps : sceneFrames);
    /// <summary>Game time since the program began.</summary>
    public float Process => (float)(sceneBegan + (InStep ? sceneSteps : sceneFrames));
    /// <summary>Real time since the program began.</summary>
    public float Real => (float)RealNow;

    /// <summary>Real time without the pauses: it runs on through a hit stop.</summary>
    public float Unpaused => (float)(RealNow - pausedTime);
    /// <summary>Physics steps since the program began.</summary>
    public int Steps { get; private set; }
    /// <summary>Frames since the program began, 60 a second whatever the monitor does.</summary>
    public int Frames { get; private set; }

    /// <summary>Game time that passes in the present step or frame: 0 while time stands still.</summary>
    public float Delta => InStep ? Step : Runs ? Frame : 0;

    /// <summary>Time runs when nobody holds it, so a hit stop that ends never un-pauses a pause.</summary>
    public bool Runs => holders.Count == 0;

    /// <summary>Time is held by more than a hit stop.</summary>
    public bool Paused => holders.Count > hitStops.Count;
    public void Hold(object who) => holders.Add(who);

    /// <summary>Holds the game's time for a moment, and is no pause.</summary>
    public void HitStop(object who)
    {
        holders.Add(who);
        hitStops.Add(who);
    }

    public void LetGo(object who)
    {
        holders.Remove(who);
        hitStops.Remove(who);
    }

    public bool IsHeldBy(object who) => holders.Contains(who);

    /// <summary>The time that waits are counted on. They end in frames, whatever began them, and stay exact for days.</summary>
    internal double GameNow => sceneBegan + sceneFrames;
    internal double RealNow { get; private set; }

    internal void NextFrame()
    {
        Frames++;
        RealNow += 1 / 60.0;
        if (Runs) sceneFrames += 1 / 60.0;
        if (Paused) pausedTime += 1 / 60.0;
    }

    internal void NextStep()
    {
        Steps++;
        sceneSteps += 0.02;
    }

    internal void NewScene()
    {
        sceneBegan += sceneFrames;
        sceneFrames = sceneSteps = 0;
        holders.Clear();
        hitStops.Clear();
    }
}
