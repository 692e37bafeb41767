namespace Plinder;

/// <summary>
/// The rosette with the number of a checkpoint, 15 at the bottom and 1 at the top. Two of them hold a cup: whoever reaches
/// it has bronze or silver for the day.
/// </summary>
[Order(-1)]     // the sign beside it asks which cup it holds
public sealed class CheckpointCounter : Component
{
    private const int bronze = 1, silver = 2;
    private const float reach = 10;
    /// <summary>So high the rosette hangs above the checkpoint's floor.</summary>
    private const float aboveFloor = 32;
    /// <summary>Azure like its flag: on white, white digits would be lost, and golden ones look like a price.</summary>
    private static readonly Rgba numberColour = SpriteSheets.Shared.Palette['s'];

    public required SpriteRenderer rosette;
    public required List<SpriteRenderer> bunting;
    public required NumberComponent nc;
    /// <summary>Played by the room beside it, with the cheer for an unlocked checkpoint.</summary>
    public required AnimatedElement celebration;
    /// <summary>Read by the sign, which offers to share the cup, once.</summary>
    public bool bronzeSharePoint, silverSharePoint, bronzeShareCalled, silverShareCalled;
    public int checkpointNumber;
    /// <summary>The cup stands there. Whoever wins it in the room beside it sees it come when he is back.</summary>
    public bool IsCupShown { get; private set; }
    private TrophyAppear? cup;
    private int prize;
    /// <summary>Now or on an earlier climb of this day.</summary>
    private bool isCupWon;
    private bool initialised;

    private TileMap? Chunk => Object.GetInParents<TileMap>();
    public int CheckpointNumber => Chunk?.checkpointNum ?? -1;

    protected override void Created() => Level.instance?.SetCheckpoints(this);

    public void SetRosetteNumber(int num)
    {
        nc.Init(num, numberColour);
        UpdateBunting(num);
        checkpointNumber = Level.TOTAL_NUMBER_CHECKPOINTS - num;
    }

    private void UpdateBunting(int num)
    {
        bronzeSharePoint = num == Globals.BRONZE_TROPHY_AT;
        silverSharePoint = num == Globals.SILVER_TROPHY_AT;
        prize = silverSharePoint ? silver : bronzeSharePoint ? bronze : 0;
        if (prize == 0) return;
        var metal = prize == silver ? ".silver" : ".bronze";
        rosette.Name = "rosette" + metal;
        foreach (var pennants in bunting) pennants.Name = "pennants" + metal;
        cup = (prize == silver ? TrophyAppear.Silver : TrophyAppear.Bronze).Copy(Object, new Vector2(1, 32)).Get<TrophyAppear>();
        // Won before: it stands there without a cheer.
        int saved = PlayerPrefsUtil.GetInt(Globals.getLastPlayedDayStr(), -1);
        if (saved < prize) return;
        if (prize == silver) Scene.Log.Line("SILVER SAVE DATA IS " + saved);
        cup!.gotoLastFrame();
        isCupWon = IsCupShown = true;
    }

    protected override void FrameStep()
    {
        if (!initialised)
        {
            initialised = true;
            if (Chunk != null) SetRosetteNumber(CheckpointNumber);
        }
        if (Player.instance is not { } player) return;
        float above = player.Position.Y - Position.Y;
        if (EndsFlight(player, above) && !player.WouldBeInWall(player.Position)) player.EndIronsuitPowerup();
        player.CheckFruitPet(Position, checkpointNumber);
        player.CheckFruitPetDD(Position, checkpointNumber);
        if (above is > 140 and < 340) RememberTheDaring(checkpointNumber - player.lastUnlockedCheckpoint);
        if (!isCupWon && prize > 0 && MathF.Abs(above) < reach) WinCup();
        if (isCupWon && !IsCupShown && GameCamera.instance is not { isOnOtherScreen: true }) ShowCup();
    }

    /// <summary>
    /// The rocket suit carries past one checkpoint at least that was still ahead, and for 250 units. It never sets him down
    /// inside a wall.
    /// </summary>
    private bool EndsFlight(Player player, float above)
        => above > 16 && player.ironSuitStart.Y < Position.Y - aboveFloor
            && player.Position.Y - player.ironSuitStart.Y > 250
            && !player.dying && player.IsPowerupActive(Player.Power.ironsuit);

    private static void RememberTheDaring(int unsaved)
    {
        if (unsaved >= 5) Achievements.unlockAchievement(Achievements.ACHIEVEMENT.DONT_CHECK_IN);
        if (unsaved >= 10) Achievements.unlockAchievement(Achievements.ACHIEVEMENT.DONT_GET_THE_CHECK);
    }

    private void WinCup()
    {
        isCupWon = true;
        var day = Globals.getLastPlayedDayStr();
        if (PlayerPrefsUtil.GetInt(day, -1) >= prize)
        {
            Scene.Log.Line("##### DATA NOT SAVED: " + prize);
            return;
        }
        PlayerPrefsUtil.SetInt(day, prize);
        Globals.ChangeDayToPlayTrophyAchieved(Globals.lastPlayedDay);
        Globals.playTrophyAchievedAnim = prize;
        Prizes.ResetBankOnNewDay();
        if (Prizes.AVAILABLE_ON_ANY_DATE_REMOTE_VALUE || day == Globals.GetCurrentDayStr())
        {
            Prizes.Win(Prizes.Bronze);
            if (prize == silver) Prizes.Win(Prizes.Silver);
            AnalyticsWrapper.TrackTrophyEvent(prize == silver ? "silver" : "bronze");
        }
        Achievements.unlockAchievement(
            prize == silver ? Achievements.ACHIEVEMENT.FIRST_SILVER : Achievements.ACHIEVEMENT.FIRST_BRONZE);
        PlayerPrefsUtil.Save();
    }

    private void ShowCup()
    {
        IsCupShown = true;
        SoundManager.instance.playSound("crowd_start_cheer", 0.8f);
        cup?.startSequence();
    }
}
