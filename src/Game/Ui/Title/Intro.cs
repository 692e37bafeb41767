namespace Plinder;

/// <summary>
/// The first thing that anybody sees: an egg shoots away, and the hero wakes the letters of the name on his way up.
/// </summary>
public sealed partial class Intro : Component
{
    public const string Name = "Intro";
    private const float afterClip = 1, afterTap = 0.5f;

    private static readonly (float At, string Sound)[] sounds =
    [
        (0.9f, "jump"), (1.25f, "jump"), (1.6f, "jump"), (2.75f, "jump1"),
        (3.4f, "jump"), (3.75f, "jump"), (4.1f, "jump"), (4.45f, "jump"),
        (5, "skull_lock"), (5.3f, "fall"), (6.2f, "halvern"),
    ];

    /// <summary>The end of the clip leads on; a tap has taken that over otherwise.</summary>
    public static bool shouldAutoLoad = true;
    /// <summary>A tap asks for the short way.</summary>
    public static bool doDelayedStart;
    private bool starting;

    protected override void Started()
    {
        if (IsFirstLaunch) IntroSkipButton.instance?.Prompt.Trigger("Stop");
        NewUpdateChecker.Init();
        Scene.Log.Line("### VERSION NUMBER:" + Outside.AppVersion);
        Globals.uniqueID = GUIDHelper.guid;
        TutorialSystem.InitialTutorialCheck();
        Globals.secondRun = true;
    }

    /// <summary>Nobody skips what he has never seen.</summary>
    public static bool IsFirstLaunch => !Outside.Prefs.HasKey(AdsManager.SESSION_NUMBER);

    public void startAnim()
    {
        var track = Scene.Tweens.Sequence(this).InGameTime();
        foreach (var (at, sound) in sounds) track.Insert(at, () => SoundManager.instance.playSound(sound, 0.8f));
        PlayClip();
    }

    private void Callback() => After(afterClip, () =>
    {
        if (shouldAutoLoad) LoadCorrectScene();
    });

    protected override void FrameStep()
    {
        if (!doDelayedStart) return;
        doDelayedStart = false;
        After(afterTap, LoadCorrectScene);
    }

    public void LoadCorrectScene()
    {
        if (starting) return;
        starting = true;
        IntroSkipButton.instance?.Prompt.Trigger("Stop");
        Scene.Load(TitleScreen.Name);
    }
}
