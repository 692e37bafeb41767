/*
 * Runs the end of a level, from the touch on the cup to the counted share of fruit. Touched leads
 * to startPressedAnimation, which acts once: it raises the events, lifts the winner in the beam,
 * saves the day's result and starts the ShowPercentage routine. That routine and its tween only
 * move currentPercent and set targetPercent and tickPercent; PhysicsStep reads these three to draw
 * the digits and play the sounds of the count. ShowFruitComplete ends the count and reads the
 * saved result back, so saving has to come before it.
 */
namespace Plinder;

/// <summary>The cup at the top: whoever touches it has won the day.</summary>
public sealed class Trophy : Component, ITouchedByPlayer
{
    /// <summary>
    /// The order matches finalTrophyStr, so a member cast to int picks its name there. The saved
    /// results 3 and 4 are a different numbering and lie outside that array.
    /// </summary>
    public enum Final { GOLD, FRUIT }

    private const int goldResult = 3, fruitResult = 4;
    private const float risesBy = 118, digitWidth = 14;
    public const float CHUNK_LOWER_OFFSET = 200;
    private static readonly string[] finalTrophyStr = ["Gold", "Fruit"];

    /// <summary>
    /// These events are static, so a handler stays attached after the cup is gone unless its owner
    /// removes it.
    /// </summary>
    public static event Action? onReachTopEvent;
    /// <summary>True when every fruit of the level was collected.</summary>
    public static event Action<bool>? onReachTopTrophyEvent;
    public static event Action? onReachTopFirstTimeEvent;

    /// <summary>The light, and in it the character that has won.</summary>
    public required SpriteRenderer beamingRenderer, characterRenderer;
    public string fruitBeam = "beam.fruit";
    public required AnimatedElement shineFace;
    public required SceneObject fruitPercent;
    public required NumberComponent fruitPercentNumbers;
    public required SpriteRenderer crown, sign;
    public required SceneObject fruit, share;
    /// <summary>What the percentage counts, to who has not won the cup for it.</summary>
    public required SceneObject fruitWords;
    /// <summary>
    /// Looked up by tag in Started, hidden by the press and shown again in Disabled, so that
    /// leaving the level brings it back.
    /// </summary>
    private SceneObject? selfieButton;
    private bool pressed, playedFanfare, tickPercent;
    /// <summary>
    /// Stays -1 until the percentage has landed on the screen, because 0 is a real result.
    /// </summary>
    private int targetPercent = -1;
    private float currentPercent;

    public static string GetFinalStr(int finalTrophy) => finalTrophyStr[finalTrophy];
    public float GetChunkLowerPos() => Position.Y - CHUNK_LOWER_OFFSET;

    protected override void Started()
    {
        selfieButton = Scene.FindTagged("SelfieButton");
        fruitPercent.Active = false;
    }

    protected override void Disabled()
    {
        if (selfieButton.Exists()) selfieButton.Active = true;
    }

    public void Touched(Player player)
    {
        startPressedAnimation();
        player.startBeaming();
    }

    /// <summary>
    /// Needs a living Player.instance. Later calls only write the log line, as pressed is not set
    /// back.
    /// </summary>
    public void startPressedAnimation()
    {
        Scene.Log.Line("### PRESSED");
        if (pressed) return;
        pressed = true;
        if (selfieButton.Exists()) selfieButton.Active = false;
        var player = Player.instance!;
        // With no fruit in the level 0 >= 0 holds, which counts as all fruit and keeps
        // PercentOfFruit from dividing by zero.
        bool allFruit = player.fruitsPickedUp >= player.fruitsTotalCount;
        // Handlers of both events run before SaveResult, so they still find the day's former
        // result in the preferences.
        onReachTopEvent?.Invoke();
        onReachTopTrophyEvent?.Invoke(allFruit);
        Beam(player, allFruit);
        UnlockAchievements(player, allFruit);
        int percent = allFruit ? 100 : PercentOfFruit(player);
        StartRoutine(ShowPercentage(percent));
        SaveResult(allFruit ? fruitResult : goldResult);
        Celebrate(percent);
        Scene.Log.Line($"FRUITS FOUND: {player.fruitsPickedUp}/{player.fruitsTotalCount}");
        ReviewRequestManager.dayCompleted();
    }

    private int PercentOfFruit(Player player)
    {
        // Rounded down: 37 of 40 gives 92.5 and shows 92. Only called when some fruit is missing.
        float exact = (float)player.fruitsPickedUp / player.fruitsTotalCount * 100;
        int whole = (int)MathF.Floor(exact), percent = Math.Min(100, whole);
        Scene.Log.Line($"PERC float:{exact}\nPERC int:{whole}\nPERC min:{percent}");
        return percent;
    }

    /// <summary>The player rises out of the cup, past the percentage, and stays there in the light.</summary>
    private void Beam(Player player, bool allFruit)
    {
        beamingRenderer.Visible = characterRenderer.Visible = true;
        if (allFruit) beamingRenderer.Name = fruitBeam;
        characterRenderer.Show(player.jumpSprites[0]);
        var winner = characterRenderer.Object;
        // From a local height of 33 the winner rises to 151 within three seconds, delay included,
        // then sways between 151 and 145 without end.
        float top = winner.LocalPosition.Y + risesBy;
        Scene.Tweens.MoveLocalY(winner, top, 2.4f).Delay(0.6f).Ease(Ease.InOutSine)
            .Then(() => Scene.Tweens.MoveLocalY(winner, top - 6, 1.2f).Ease(Ease.InOutSine).Loop(loops: Loops.BackAndForth));
        shineFace.start();
    }

    private static void UnlockAchievements(Player player, bool allFruit)
    {
        Achievements.unlockAchievement(allFruit ? Achievements.ACHIEVEMENT.AN_APPLE_A_DAY : Achievements.ACHIEVEMENT.FIRST_GOLD);
        if (player.lastUnlockedCheckpoint == 0) Achievements.unlockAchievement(Achievements.ACHIEVEMENT.CHECKPOINT_CHARLIE);
    }

    /// <summary>A day's result only ever rises, and a cup that the present bar has counted stays counted.</summary>
    private static void SaveResult(int result)
    {
        var day = Globals.getLastPlayedDayStr();
        // A day without a result reads as -1, so any win passes. An equal or lower result leaves
        // here, before prizes, events and the calendar's animation are touched.
        if (PlayerPrefsUtil.GetInt(day, -1) >= result) return;
        PlayerPrefsUtil.SetInt(day, result);
        Globals.ChangeDayToPlayTrophyAchieved(Globals.lastPlayedDay);
        Globals.playTrophyAchievedAnim = result;
        bool sameDay = Prizes.ResetBankOnNewDay();
        // Tried for a fruit result too, so a first win with all fruit can bring both prizes.
        if (Prizes.Win(Prizes.Gold))
        {
            if (result == goldResult && sameDay) AnalyticsWrapper.TrackTrophyEvent("gold");
            onReachTopFirstTimeEvent?.Invoke();
        }
        if (result == fruitResult && Prizes.Win(Prizes.Fruit))
        {
            if (sameDay) AnalyticsWrapper.TrackTrophyEvent("fruit");
        }
        PlayerPrefsUtil.Save();
    }

    private void Celebrate(int percent)
    {
        Scene.Tweens.After(this, 1.5f, () =>
        {
            FireworksManager.instance?.startFireworks();
            ConfettiManager.instance?.explodeConfetti(onCalendar: false);
        });
        Shake.Instance?.DoShakeRotation(duration: 1, strength: 6, vibrato: 100);
        ScreenFlash.instance?.flashScreen();
        var sound = SoundManager.instance;
        sound.playSound("impact_big", 0.8f);
        sound.tweenMusicVolume(target: 0.1f, duration: 1);
        sound.playDelayedSound(percent == 100 ? "crowd_end_level_cheer" : "crowd_cup_cheer", delay: 0.5f, v: 0.5f);
        sound.playDelayedSound("firework_bg", delay: 1, v: 0.5f);
        sound.playDelayedSound("beam_up", delay: 0.4f, v: 0.8f);
        ConfettiManager.instance?.explodeConfetti(onCalendar: false);
    }

    private IEnumerator<Wait> ShowPercentage(int percent)
    {
        yield return Wait.Seconds(1);
        fruitPercent.Active = true;
        fruitPercent.LocalScale = new Vector2(4, 4);
        fruitPercentNumbers.HideDigits();
        sign.Visible = false;
        // The digits grow to the left, so the fruit moves with their count: -42 for 100, with its
        // three digits.
        fruit.LocalPosition = new Vector2(-digitWidth * HalvernUtils.NumberOfDigits(percent), -10);
        yield return Wait.Frame;
        Scene.Tweens.Scale(fruitPercent, Vector2.One, 0.1f);
        yield return Wait.Seconds(0.1f);
        SoundManager.instance.playSound("impact_small", 0.8f);
        Shake.Instance?.DoShakeRotation(duration: 0.4f, strength: 2, vibrato: 100);
        // Set half a second before tickPercent; the fanfare and the pings wait for the count
        // itself.
        targetPercent = percent;
        yield return Wait.Seconds(0.5f);
        tickPercent = true;
        Scene.Tweens.Value(this, () => currentPercent, v => currentPercent = v, percent, 1.5f).Ease(Ease.Linear)
            .Then(() => Scene.Tweens.After(this, 0.01f, ShowFruitComplete));
    }

    private void ShowFruitComplete()
    {
        tickPercent = false;
        if (targetPercent == 100)
        {
            crown.Visible = true;
            ScreenFlash.instance?.flashScreen();
        }
        // Hidden if the fruit result is stored for this day, even from an earlier run with more
        // fruit than this one.
        fruitWords.Active = PlayerPrefsUtil.GetInt(Globals.getLastPlayedDayStr(), -1) < fruitResult;
        share.Active = ShareScreen.IsPossible;
        SoundManager.instance.playDelayedSound("finish_level", delay: 0.8f, v: 0.8f);
        Shake.Instance?.DoShakeRotation(duration: 0.4f, strength: 2, vibrato: 100);
    }

    protected override void FrameStep()
    {
        if (Player.instance is not { dying: false } player) return;
        // Works before the cup is touched as well: the suit goes once the player is more than 16
        // above it.
        if (player.Position.Y > Position.Y + 16 && player.IsPowerupActive(Player.Power.ironsuit))
            player.RemoveAllPowerups(playerDied: false);
        else if (player.Position.Y > GetChunkLowerPos()) Globals.debugFlyUp = false;
    }

    protected override void PhysicsStep()
    {
        if (!pressed) return;
        if (Player.instance is { } player && player.IsAnyPowerupActive()) player.RemoveAllPowerups(playerDied: false);
        // A count to 0 never rises above 0, so tickPercent is what lets its single digit appear.
        if (currentPercent > 0 || tickPercent && targetPercent == 0)
        {
            fruitPercentNumbers.SetNumber((int)currentPercent);
            sign.Visible = true;
        }
        if (targetPercent == 100)
        {
            // At 100 the count takes 1.5 seconds, so the fanfare starts about 0.15 seconds into
            // it, once, and replaces the pings that lower results play on each physics step.
            if (playedFanfare || currentPercent <= 10) return;
            playedFanfare = true;
            SoundManager.instance.playSound("all_fruit_fanfare", 1);
        }
        else if (tickPercent) SoundManager.instance.playSound("ping", 0.5f);
    }
}
