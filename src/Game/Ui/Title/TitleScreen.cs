namespace Plinder;

/// <summary>
/// The name over today's tower, and one yolk to press. There is no menu: a press leads straight into the tower. What may be
/// wrong with the machine (no connection, another day on its clock) is said here, and never in the way for long.
/// </summary>
public sealed partial class TitleScreen : Component
{
    public const string Name = "TitleScreen";
    private const float touchable = 0.85f, skipsAfter = 0.5f;
    private const float loadingShows = 0.5f, loadsAfter = 2;

    public static TitleScreen? instance;
    /// <summary>What the look at the network found, once it has come back.</summary>
    public static bool isInternetConnected, isInternetChecked;
    /// <summary>The clip is over: a press leads on.</summary>
    public bool ready;
    private float titleSkipDelay, waitTimer;

    public required TweenAnimatedElement transition;
    /// <summary>Hops on the wall of eggs while the tower is built.</summary>
    public required SceneObject loadingAnim;
    /// <summary>Says that the yolk waits.</summary>
    public required SceneObject loop;
    private readonly Logo logo = new();
    private SceneObject yolk = null!;

    protected override void Started()
    {
        instance = this;
        popUpDelay = titleSkipDelay = Clock.Game;
        Scene.Log.Line($"==== displayRewardType: {PushNotificationHelper.displayRewardType}");
        CreatePopUps();
        SoundManager.instance.playMusic("intro", v: 0, startTime: 0);
        SoundManager.instance.tweenMusicVolume(target: 1, duration: 3);
        Speedrun.Enable();
        PremiumCheckpoint.ApplySavedOrInitialMode();
        PickToday();
        Globals.playTrophyAchievedAnim = 0;
        PlayClip();
        initServices();
        PushNotificationHelper.PauseInAppMessages(false);
        IntroSkipButton.instance?.CheckAndActivateSkipIntro();
        IntroSkipButton.instance?.StopCounting();
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    private static void PickToday()
    {
        Globals.UpdateDate();
        Prizes.LoadTodaysTrophies();
    }

    private static void initServices()
    {
        if (Globals.dontInitialize) return;
        Globals.dontInitialize = true;
        GoogleSignoutListener.SignInIfWanted();
        GameServices.InitializeAds();
    }

    protected override void FrameStep()
    {
        if (isInternetChecked)
        {
            isInternetChecked = false;
            PostInternetCheckPopUps();
        }
        ShowNext();
        if (ready) waitTimer += Clock.Delta;
        bool presses = Scene.Pointer is { Pressed: true, Swallowed: false, Place.Y: <= touchable };
        // Wherever his presses fell: behind the closed wall there is nothing left to aim at.
        bool skips = IntroSkipButton.instance?.IsSkipIntroActive() == true && Clock.Game - titleSkipDelay > skipsAfter;
        if ((presses || skips) && CanTapTitleScreen())
        {
            TapTitleScreen();
            Scene.Log.Line("trying to show wchievements...");
        }
        GiveReward();
    }

    public bool CanTapTitleScreen()
    {
        if (!ready) return false;
        if (!IsAnyPopupActive()) return true;
        titleSkipDelay = Clock.Game;
        return false;
    }

    public void TapTitleScreen()
    {
        ready = false;
        PickToday();        // midnight may have passed, or the player has set his clock right
        yolk.Get<SpriteRenderer>()!.Frame = 1;
        loop.LocalPosition -= new Vector2(0, 2);
        transition.Play(forward: true, genTiles: true);
        Globals.titleScreenWaitTime = waitTimer;
        SoundManager.instance.playSound("menu_click", 0.8f);
        ShowLoadingScreen();
    }

    private void ShowLoadingScreen()
    {
        Scene.Tweens.After(this, loadingShows, () => loadingAnim.Active = true);
        SoundManager.instance.fadeOutMusic();
        SoundManager.instance.FetchMusic(new Level().getMusicNameForTheme() ?? "")?.Prepare();
        After(loadsAfter, Level.LoadLevelScene);
    }
}
