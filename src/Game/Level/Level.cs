using System.Globalization;

namespace Plinder;

/// <summary>
/// The tower. This half runs it: it stacks the day's chunks before the first frame, keeps the far ones asleep, and brings
/// the player back after a death. The other half, in Generator, chooses the day.
/// </summary>
[Order(-100)]
public sealed partial class Level : Component
{
    /// <summary>The chunks' container stands this low, and all heights of the stack are told from it.</summary>
    public const int LEVEL_OFFSET = -8000;
    public const int CHECKPOINT_EXTRA_OFFSET = -60;
    /// <summary>Where the player's place counts as the bottom of the level.</summary>
    public const int MIN_Y_POS = -7864;
    public const int LAST_CHUNK_INDEX = 49;
    public const int TOTAL_NUMBER_CHECKPOINTS = 16;
    public const int MIN_X_INSIDE_MAIN_PATH = 0, MAX_X_INSIDE_MAIN_PATH = 224;
    public const string CHUNK_NOT_FOUND = "chunk_not_found";
    private const string CHECKPOINT_BASE = "Chunk_0";
    private static readonly List<string> CHUNK_CHECKPOINTS =
        ["Levels/checkpoint", "Levels/checkpoint_premium", "Levels/checkpoint_premium_fruit", CHECKPOINT_BASE];

    public enum Screen { CENTER, RIGHT, LEFT }

    /// <summary>A place to come back to, counted from the bottom; the first is the start.</summary>
    public sealed class CHECKPOINT_DEF
    {
        public float height;
        public bool unlocked;
        public TileMap? tilemap;
        public int fruits;
    }

    public static event Action? onHideSpeedrunBar;

    public static readonly List<CHECKPOINT_DEF> checkpoints = [];
    public static int checkpointNumber;
    public static float lastHeight;
    public static SceneObject? levels, backgroundsContainer, additionalFixableStuff, spawnedEnemies;

    /// <summary>The stack from the bottom: the start chunk, then the day's list.</summary>
    public readonly List<TileMap> chunks = [];
    public int deathsPerDay;
    public readonly BonusRoomAssets bonusRoomAssets = new();
    public int currentChunkIndex;
    private bool stopGeneratingChunks;
    /// <summary>Holds the names of the chunks, which testers can show.</summary>
    public readonly SceneObject debugChunkNames = new("chunk names");

    public Player player => Player.instance!;

    protected override void Created()
    {
        CustomRandom.SetSeed(DateUtils.GetDayNumber() + 10);
        lastHeight = 0;
        currentTheme = CalculateTheme(Globals.lastPlayedDay);
        if (GlobalDebug.Says(d => d.LOG_DATE_SEED)) Scene.Log.Line("### LEVEL THEME:" + currentTheme);
        levels = Scene.Find("Levels");
        backgroundsContainer = Scene.Find("BackgroundsContainer");
        additionalFixableStuff = Scene.Find("AdditionalFixableStuff");
        spawnedEnemies = Scene.Find("SpawnedEnemies");
        PushNotificationHelper.CheckAndReportDayPlayed();
        Outside.Prefs.SetInt("sessionCount", Outside.Prefs.GetInt("sessionCount") + 1);
        Outside.Prefs.Save();
        instance = this;
        Globals.UpdateDateSave(Globals.lastPlayedDay);      // whichever way led here, its egg is cracked now
        CheckLevelEvents();
        Globals.lastChunkWhereDied = "";
        Globals.lastSavedCheckpoint = GetCurrentCheckpointIndex();
        PetFruit.visitedChunks.Clear();
    }

    protected override void Enabled()
    {
        Player.onDeathEvent += IncreasePlayerDeathsCount;
        Trophy.onReachTopTrophyEvent += LevelEventWin;
    }

    protected override void Disabled()
    {
        Player.onDeathEvent -= IncreasePlayerDeathsCount;
        Trophy.onReachTopTrophyEvent -= LevelEventWin;
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        // Whatever lay over the last tower, or had the player's attention, must not lock this one.
        Globals.DisableCutsceneMode();
        AndroidBackButton.showingCalendar = AndroidBackButton.showingPauseOverlay = CalendarPopUp.popupBeingDisplayed = false;
        if (StackGivenChunks()) return;
        if (getMusicNameForTheme() is { } music) StartMusic(music);
        checkpoints.Clear();
        checkpointNumber = maxCheckpointNumber;
        ReadFolderChunks();
        ChooseDay();
        PutDroppedChunkFirst();
        Backgrounds.Create(currentTheme, backgroundsContainer);
        Scene.Take(debugChunkNames);
        StackStartChunk();
        instantiateWholeLevel();
        // No press counts until the wall of eggs is gone: the one that opened the level must not begin the run.
        if (GameCamera.instance?.Object.GetInChildren<TweenAnimatedElement>() is { } wall)
            wall.callback = () => player.AllowInput = true;
        else player.AllowInput = true;
        SetupProgressionBar();
        DropChunkFile.ClearChunk();
        GameServices.LoadRewardedAd();
        if (Globals.IsCurrentDateOnPlinderEvent()) PlinderEventStart();
        if (!TutorialSystem.GetCupBarShown()) onHideSpeedrunBar?.Invoke();
        StaticPetCloud.ClearCloudInstances();
        StickyBlock.KillLastStickyBlockInstance();
    }

    private static void StartMusic(string music)
    {
        SoundManager.instance.playMusic(music, v: 0, startTime: 0);
        SoundManager.instance.tweenMusicVolume(target: 1, duration: 10);
        SoundManager.instance.TweenLowPas(SoundManager.LowPassMode.NORMAL, 0.1f);
    }

    // ---- the stack

    private void instantiateWholeLevel()
    {
        StackChosenChunks();
        Globals.checksum = calculateLevelChunksChecksum();
        if (GlobalDebug.Says(d => d.LOG_DATE_SEED)) LogChecksum();
        // In stacking order and now, not when the player comes near: who climbs how fast must not decide the day's enemies.
        foreach (var chunk in chunks) chunk.appendedChunk?.InstantiateWholeLevelFromTileMap();
        RestoreProgress();
    }

    private void StackChosenChunks()
    {
        var grades = GradesOfDay();
        while (currentChunkIndex < levelChunks.Count && !stopGeneratingChunks)
        {
            int i = currentChunkIndex;
            if (i == 3) Scene.Log.Line(">>>> INSTANTIATE WHOLE LEVEL!");
            if (i >= 3 && GlobalDebug.Says(d => d.LOG_WIP)) Scene.Log.Line($"{i}:{levelChunks[i].name}");
            AddChunk(grades[i]);
        }
    }

    private void LogChecksum()
    {
        var rule = new string('#', 27);
        Scene.Log.Line($"{rule}\nLevel checksum: {Globals.checksum}\n{rule}");
    }

    private void StackStartChunk()
    {
        var chunk = NewChunk(CHECKPOINT_BASE);
        chunk.chunkNumber = TOTAL_NUMBER_CHECKPOINTS;       // else its fruit would be there again for who starts further up
        chunk.LoadLevel(StartChunk(), 0);
        chunk.InstantiateWholeLevelFromTileMap();
        chunks.Add(chunk);
        AddCheckpoint(player.Position.Y - LEVEL_OFFSET, unlocked: true, tilemap: null);
        lastHeight += chunk.getHeight(ignoreExtra: false);
    }

    /// <summary>Around each of its first birthdays the game began with a cake.</summary>
    private static string StartChunk() => int.Parse(DayKey, CultureInfo.InvariantCulture) switch
    {
        >= 170511 and <= 170517 => "Levels/chunk0_cake",
        >= 180511 and <= 180517 => "Levels/chunk0_cake2",
        >= 190511 and <= 190520 => "Levels/chunk0_cake3",
        >= 200511 and <= 200520 => "Levels/chunk0_cake4",
        _ => "Levels/chunk0",
    };

    private TileMap NewChunk(string name)
    {
        var chunk = new TileMap { level = this };
        levels!.Add(new SceneObject(name).Add(chunk));
        return chunk;
    }

    private void AddChunk(Grade grade)
    {
        var entry = levelChunks[currentChunkIndex++];
        var chunk = NewChunk(entry.name);
        chunk.grade = grade;
        chunk.chunkNumber = entry.checkpointNumber;
        chunk.levelIndexNumber = entry.levelIndexNumber;
        chunk.appendChunkType = entry.appendChunk;
        if (entry.name is "Levels/finish" or "Levels/finish2") stopGeneratingChunks = true;
        if (preloadedChunks.TryGetValue(entry.name, out var text)) chunk.LoadLevelFromData(text, lastHeight, entry.name);
        else chunk.LoadLevel(entry.name, lastHeight);
        chunk.setChunkName(entry.name);
        if (entry.isCheckpoint)
        {
            AddCheckpoint(lastHeight + 96, unlocked: false, chunk);
            chunk.checkpointNum = entry.checkpointNumber;
            chunk.bonusRoomType = entry.bonusRoom;
        }
        else chunk.endChunk = entry.isEndchunk;
        chunk.CheckAppendedChunks();
        chunk.Object.LocalPosition = new Vector2(0, lastHeight);
        chunk.InstantiateWholeLevelFromTileMap();
        chunks.Add(chunk);
        if (Globals.debugON) Name(entry.isCheckpoint ? "CHECKPOINT" : GetChunkNameStr(entry));
        lastHeight += chunk.getHeight(ignoreExtra: false);
    }

    public static string GetChunkNameStr(CHUNK_DEF chunk) => chunk.name.Replace("Levels/", "");

    /// <summary>The longest are written smaller, to end within the view.</summary>
    private void Name(string chunk)
    {
        const float left = 16, room = 200;
        var name = new Label(chunk, Face.Sign, order: Ui.HUD) { Pivot = default };
        debugChunkNames.Add(new SceneObject(chunk) { LocalScale = new(MathF.Min(1, room / name.Size.X)) }
            .At(left, lastHeight + LEVEL_OFFSET)
            .Add(name));
    }

    public void AddCheckpoint(float h, bool unlocked, TileMap? tilemap)
        => checkpoints.Add(new CHECKPOINT_DEF { height = h, unlocked = unlocked, tilemap = tilemap });

    public static bool IsChunkCheckpoint(string name) => CHUNK_CHECKPOINTS.Contains(name);

    public void repeatedlyFlashScreen() => ScreenFlash.instance?.flashScreen();

    // ---- each frame

    /// <summary>Half the height of the window round camera and player in which chunks are awake.</summary>
    public const float chunkMaxSize = 1250;

    protected override void FrameStep()
    {
        float cameraY = GameCamera.instance?.Position.Y ?? player.Position.Y, playerY = player.Position.Y;
        foreach (var chunk in chunks)
        {
            if (!chunk.Exists()) continue;
            float middle = chunk.Object.Position.Y + chunk.StackedHeight / 2;
            chunk.Wake(MathF.Abs(middle - cameraY) <= chunkMaxSize || MathF.Abs(middle - playerY) <= chunkMaxSize);
        }
        foreach (var chunk in chunks) chunk.StartWaitingEnemies();
        ClockworkTime.UpdateTime(Clock.Delta);
        PlinderEventUpdate();
    }

    /// <summary>Whether no chunk sleeps within this reach of a height.</summary>
    internal bool IsAwakeAround(float y, float reach)
    {
        foreach (var chunk in chunks)
        {
            if (!chunk.Exists() || chunk.Object.Active) continue;
            float bottom = chunk.Object.Position.Y;
            if (bottom <= y + reach && bottom + chunk.StackedHeight >= y - reach) return false;
        }
        return true;
    }

    // ---- death, restart

    private readonly List<BreakBlock> breakBlocks = [];

    public void AddBreakBlock(BreakBlock b)
    {
        if (!breakBlocks.Contains(b)) breakBlocks.Add(b);
    }

    /// <summary>
    /// Back to the highest unlocked checkpoint that he has reached, or to a fresh start when he fell out below.
    /// </summary>
    public void Continue()
    {
        for (int i = checkpoints.Count - 1; i >= 0; i--)
        {
            var checkpoint = checkpoints[i];
            if (!checkpoint.unlocked || player.Position.Y <= checkpoint.height + LEVEL_OFFSET + CHECKPOINT_EXTRA_OFFSET) continue;
            player.Position = new Vector2(100, checkpoint.height + LEVEL_OFFSET);
            player.Object.SkipBlending();
            player.ClearVelocity();
            resetEnemies();
            return;
        }
        Restart();
    }

    public void resetEnemies()
    {
        foreach (var block in breakBlocks)
            if (block.Object.Exists() && block.Object.Active) block.Reset();
        EnemiesTracker.instance?.resetEnemies();
    }

    /// <summary>The same day again, from its saved progress.</summary>
    public static void Restart()
    {
        Globals.RefreshSeed(Globals.lastPlayedDay);     // without it the same day would come back as another tower
        LoadLevelScene();
    }

    /// <summary>
    /// The cog waits until the new tower is uncovered: a press meanwhile would leave half a wall of eggs standing.
    /// </summary>
    public static void LoadLevelScene()
    {
        Globals.canPressCOG = false;
        Scene.Current.Load("Level");
    }
}
