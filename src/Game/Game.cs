namespace Plinder;

/// <summary>Where the program enters the game.</summary>
public static class Game
{
    /// <summary>Reads what takes a moment. The program calls it on another thread while its window opens.</summary>
    public static void Load()
    {
        _ = SpriteSheets.Shared;
        Template.ReadAll(typeof(Game).Assembly);
        _ = new Level();                                // makes the catalogue, which every later one shares
#if DEBUG
        _ = Outside.Sounds;                             // tells a composer's slip at once; players need not wait for that
#endif
    }

    /// <summary>
    /// Makes ready what the intro and the first tower will need, while the intro plays: effects, headers and compiled code.
    /// Before the first picture it would delay that. Who needs something sooner gets it on the spot.
    /// </summary>
    public static void WarmUp()
    {
        Task.Run(() => Outside.Sounds.PrepareEffects());
        Task.Run(() => ChunkHeaders.Game.ReadAhead(ChunkLibrary.Paths));
        Warming.Begin(typeof(Level), typeof(TileMap), typeof(Player));
    }

    /// <summary>Names all templates and scenes and asks for the first scene; a day other than today plays that day.</summary>
    public static void Start(Scene scene, string? name = null, DateTime? day = null)
    {
        Template.ReadAll(typeof(Game).Assembly);
        Layers.Apply(scene.Physics);
        LevelScene.Describe();
        IntroScene.Describe();
        TitleScene.Describe();
        TestLeaderboard.Describe();
        LegacyScenes.Describe();
        ClawSceneManager.Describe();
        DemoHome.Describe();
        PlayerPrefsUtil.Begin();
        CharacterManager.Get();
        scene.Focus += CharacterManager.FocusChanged;
        scene.Take(new SceneObject("remote picture").Add(new LoadAndStoreRemoteTexture()));
        if (Outside.Remote.Any) RemoteSettingsManager.HandleRemoteValues();
        Globals.StartOn(day);
        scene.Take(DialogManager.Template.Build()).Kept = true;
        scene.Take(new SceneObject("bonus room checker").Add(new BonusRoomChecker()));
        scene.Take(new SceneObject("always there") { Kept = true }.Add(new AndroidBackButton()).Add(new UpdateChecker()));
        scene.Take(new SceneObject("advert clocks") { Kept = true }.Add(new AdHelper()));
        scene.Take(AdIDModes.Template.Build());
        scene.Take(AdTransitionDisplay.Template.Build());
        scene.Take(new SceneObject("leaderboard").Add(new LeaderboardManager()));
        name ??= day == null ? Intro.Name : LevelScene.Name;
        if (name is LevelScene.Name or EndScreen.Name or LevelSelect.Name) StandInForTheTitle();
        scene.Load(name);
    }

    /// <summary>What a climb needs of the title, for a start that leaves it out.</summary>
    private static void StandInForTheTitle()
    {
        Speedrun.Enable();
        PremiumCheckpoint.ApplySavedOrInitialMode();
        GoogleSignoutListener.SignInIfWanted();
    }

    /// <summary>A day's reward boxes and gift rooms are full again.</summary>
    public static void RefillGifts(DateTime date)
    {
        VIPRoomData.DeleteCurrentDayData(date);
        RewardPowerupData.DeleteCurrentDayData(date);
    }

    /// <summary>Forgets a day's checkpoint, here and in the cloud. Its result stays.</summary>
    public static void DeleteLevelData(DateTime date)
    {
        foreach (var record in "cfg") PlayerPrefsUtil.DeleteKey(Globals.DayKey(date) + record);
        PlayerPrefsUtil.Save();
    }
}
