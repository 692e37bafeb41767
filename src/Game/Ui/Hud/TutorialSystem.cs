/*
 * Keeps the first-time steps as flags in Outside.Prefs, along with a count of checkpoints passed
 * without saving. Setting a step stores its flag, reports it to analytics if it is true, and then
 * raises the overall flag once the first checkpoint, the cup bar and the first ad are all done.
 * InitialTutorialCheck has to run before the count is used, because it loads the stored number and
 * opens the gate CHECK_CHECKPOINT_NOCHECK, without which writes to the count are ignored.
 */
namespace Plinder;

/// <summary>What the player has been shown already: how a checkpoint is saved, what the cup bar is.</summary>
public static class TutorialSystem
{
    /// <summary>
    /// Names a finished step for analytics. CALENDAR_INTRO has no stored flag here and plays no
    /// part in the overall completion.
    /// </summary>
    public enum Step { CALENDAR_INTRO, FIRST_CHECKPOINT, FIRST_AD, CUP_BAR }

    public const int MAX_CHECKPOINT_NOSAVE_NUMBER = 2;
    private const string ALL_TUTORIALS_SHOWN = "ALL_TUTORIALS_COMPLETED", FIRST_CHECKPOINT_PREFS = "FIRST_CHECKPOINT_COMPLETED",
        CUP_BAR_PREFS = "CUP_BAR_COMPLETED", FIRST_AD_PREFS = "FIRST_AD_COMPLETED",
        FIRST_CHECKPOINT_GIVE_FRUITS_PREFS =
            "FIRST_CHECKPOINT_GIVE_FRUITS", CHECKPOINT_NOSAVE_NUMBER_PREFS = "CHECKPOINT_NOSAVE_NUMBER";

    /// <summary>
    /// Raised only when the step is set to true, after its flag is stored and before the count is
    /// reset, so a handler still sees the old count.
    /// </summary>
    public static event Action? onFirstCheckpointCompleted;

    /// <summary>Checkpoints that are passed without saving are counted until the first room has been entered.</summary>
    public static bool CHECK_CHECKPOINT_NOCHECK;
    public static int CURRENT_CHECKPOINT_NOSAVE_NUMBER;

    public static bool GetAllTutorialsCompleted() => Is(ALL_TUTORIALS_SHOWN);
    public static bool GetFirstCheckpointCompleted() => Is(FIRST_CHECKPOINT_PREFS);
    public static bool GetCupBarShown() => Is(CUP_BAR_PREFS);
    public static bool GetFirstAdShown() => Is(FIRST_AD_PREFS);
    public static bool GetFirstCheckpointAlreadyGiveFruits() => Is(FIRST_CHECKPOINT_GIVE_FRUITS_PREFS);
    /// <summary>
    /// The flag for fruits already given is left out: it records a gift, not a step.
    /// </summary>
    public static bool AreAllTutorialsCompleted() => GetFirstCheckpointCompleted() && GetCupBarShown() && GetFirstAdShown();

    /// <summary>A player who owns cups has nothing to learn.</summary>
    public static void InitialTutorialCheck()
    {
        // With everything done the count is not loaded and the gate stays as it was.
        if (GetAllTutorialsCompleted()) return;
        if (ShouldMarkAllTutorialsAsCompleted()) SetAllTutorialsCompleted(true);
        InitCheckpointNoSaveNumber();
    }

    public static bool ShouldMarkAllTutorialsAsCompleted() => Outside.Prefs.GetInt("currentCups") > 0;

    /// <summary>
    /// Once the first checkpoint is completed there is nothing left to count, so the gate is not
    /// opened.
    /// </summary>
    public static void InitCheckpointNoSaveNumber()
    {
        if (GetFirstCheckpointCompleted()) return;
        CHECK_CHECKPOINT_NOCHECK = true;
        CURRENT_CHECKPOINT_NOSAVE_NUMBER = Outside.Prefs.GetInt(CHECKPOINT_NOSAVE_NUMBER_PREFS);
    }

    public static void SetAllTutorialsCompleted(bool v)
    {
        // The overall flag is stored before the steps. Each setter below ends in
        // CheckAllTutorialsCompleted, which would otherwise call back into this method after the
        // last step.
        Set(ALL_TUTORIALS_SHOWN, v);
        // False clears only the overall flag. The steps keep theirs, so the next call of a step's
        // setter can raise it again.
        if (!v) return;
        if (!GetFirstCheckpointCompleted()) SetFirstCheckpointCompleted(true);
        if (!GetCupBarShown()) SetCupBarShown(true);
        if (!GetFirstAdShown()) SetFirstAdShown(true);
    }

    public static void SetFirstCheckpointCompleted(bool v)
    {
        Set(FIRST_CHECKPOINT_PREFS, v);
        if (v)
        {
            AnalyticsWrapper.TrackTutorialComplete(Step.FIRST_CHECKPOINT);
            onFirstCheckpointCompleted?.Invoke();
            // Has an effect only while the gate is open; the count then starts over from -1.
            SetCheckpointNoSaveNumber(-1);
        }
        CheckAllTutorialsCompleted();
    }

    public static void SetCupBarShown(bool v) => SetStep(CUP_BAR_PREFS, v, Step.CUP_BAR);
    public static void SetFirstAdShown(bool v) => SetStep(FIRST_AD_PREFS, v, Step.FIRST_AD);
    public static void SetFirstCheckpointAlreadyGiveFruits(bool v) => Set(FIRST_CHECKPOINT_GIVE_FRUITS_PREFS, v);

    /// <summary>
    /// Each call with true sends a report, so a caller who wants just one asks the getter first, as
    /// SetAllTutorialsCompleted does.
    /// </summary>
    private static void SetStep(string key, bool v, Step step)
    {
        Set(key, v);
        if (v) AnalyticsWrapper.TrackTutorialComplete(step);
        CheckAllTutorialsCompleted();
    }

    private static void CheckAllTutorialsCompleted()
    {
        if (AreAllTutorialsCompleted() && !GetAllTutorialsCompleted()) SetAllTutorialsCompleted(true);
    }

    public static void StopCheckpointNoSaveCheck() => CHECK_CHECKPOINT_NOCHECK = false;
    public static void ResetCheckpointNoSaveNumber() => SetCheckpointNoSaveNumber(-1);
    /// <summary>
    /// After a reset to -1, three calls give 0, 1 and 2, and the third reaches the limit of
    /// MAX_CHECKPOINT_NOSAVE_NUMBER.
    /// </summary>
    public static void AddCheckpointNoSave() => SetCheckpointNoSaveNumber(CURRENT_CHECKPOINT_NOSAVE_NUMBER + 1);
    public static bool IsOverCheckpointNoSaveMax()
        => CHECK_CHECKPOINT_NOCHECK && CURRENT_CHECKPOINT_NOSAVE_NUMBER >= MAX_CHECKPOINT_NOSAVE_NUMBER;

    /// <summary>
    /// Memory and Prefs change together or, with the gate closed, not at all.
    /// </summary>
    public static void SetCheckpointNoSaveNumber(int n)
    {
        if (!CHECK_CHECKPOINT_NOCHECK) return;
        CURRENT_CHECKPOINT_NOSAVE_NUMBER = n;
        Outside.Prefs.SetInt(CHECKPOINT_NOSAVE_NUMBER_PREFS, n);
    }

    public static void DeleteAllTutorialsCompleted() => Outside.Prefs.DeleteKey(ALL_TUTORIALS_SHOWN);
    public static void DeleteCheckpointNoSaveNumber() => Outside.Prefs.DeleteKey(CHECKPOINT_NOSAVE_NUMBER_PREFS);
    public static void DeleteFirstCheckpointAlreadyGiveFruits() => Outside.Prefs.DeleteKey(FIRST_CHECKPOINT_GIVE_FRUITS_PREFS);
    public static void DeleteCupBarShown() => Outside.Prefs.DeleteKey(CUP_BAR_PREFS);
    public static void DeleteFirstAdShown() => Outside.Prefs.DeleteKey(FIRST_AD_PREFS);

    /// <summary>
    /// Clears stored values only. The count in memory and the gate stay until
    /// InitCheckpointNoSaveNumber reads Prefs again.
    /// </summary>
    public static void DeleteFirstCheckpointCompleted()
    {
        DeleteCheckpointNoSaveNumber();
        DeleteFirstCheckpointAlreadyGiveFruits();
        Outside.Prefs.DeleteKey(FIRST_CHECKPOINT_PREFS);
    }

    public static void ResetAllTutorialFlags()
    {
        Outside.Log.Line("!!! ResetAllTutorialFlags");
        DeleteFirstCheckpointCompleted();
        DeleteCupBarShown();
        DeleteFirstAdShown();
        DeleteAllTutorialsCompleted();
    }

    /// <summary>
    /// Only the value 1 means done.
    /// </summary>
    private static bool Is(string key) => Outside.Prefs.GetInt(key) == 1;
    private static void Set(string key, bool v) => Outside.Prefs.SetInt(key, v ? 1 : 0);
}
