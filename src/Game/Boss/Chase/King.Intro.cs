/*
 * Decides whether the day opens with a scene, and runs it. InitStart sets up the stage and keeps
 * it in opening only if the scene is to be played; InitPlay then reads that field to choose
 * between INTRO and WAIT. Entering INTRO starts the sounds and the Intro routine side by side. The
 * routine leads through the take-off and the dialogue to WAIT, and leaving INTRO gives the player
 * back.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>The scene that opens his day. The player is kept hidden until the King has flown off and had his say.</summary>
public sealed partial class King
{
    // Seconds of real time after the first press.
    private const float HMM_SOUND_TIME = 0.5f, ANGRY_SOUND_TIME = 4, CROWD_GASP_TIME = 7.7f;
    private const float HANDLE_SOUND_TIME = 8.8f, KING_LAUGH_TIME = 10;

    // After he has grown angry; and after the take-off has begun.
    private const float POPCORN_SPAWN_TIME = 2.45f, CROWD_SHOCKED_TIME = 4.9f, KING_ANGRY_TIME = 8.4f;
    private const float TAKE_OFF_SOUND_TIME = 0.25f, firstMoveStartDelay = 1.5f, firstMoveDuration = 2.5f, firstMoveAmount = 380;
    /// <summary>
    /// 1.5 + 2.5 = 4 seconds: he shakes while the engine warms up and until the rise is over.
    /// </summary>
    private const float shakeDuration = firstMoveStartDelay + firstMoveDuration, shakeStrength = 2, shakeRandomness = 90;
    private const int shakeVibrato = 30;

    private static readonly Func<float, float> firstMoveCurve = Ease.InCubic;
    private static readonly DialogAsset kingDialog = Dialogs.King;

    /// <summary>None when the day is taken up at a flag.</summary>
    private KingOpening? opening;

    /// <summary>The tower stands.</summary>
    public void InitStart()
    {
        var scenery = KingOpening.SetUp();
        if (!ShouldPlayIntro())
        {
            // The stage is set up even when the scene is skipped, so the seated King must be
            // hidden and the sign lit here. As opening stays null, InitPlay goes straight to WAIT.
            scenery.EndKingIntro();
            return;
        }
        opening = scenery;
        MainCanvas.instance?.EnableTapScreen();
        Globals.EnableCutsceneMode();
        scenery.InitPlinderSign();
        if (Player.instance is { } player) player.Object.Active = false;
    }

    private static bool ShouldPlayIntro() => Level.IsStartingFromBeginning();

    private void IntroEnterState()
    {
        MainCanvas.instance?.DisableTapScreen();
        // These delays all count from the first press and not from the steps of Intro, so a
        // changed wait there has to be matched here.
        SoundAfter(HMM_SOUND_TIME, "king_hmm", 1);
        SoundAfter(ANGRY_SOUND_TIME, "king_angry");
        SoundAfter(HANDLE_SOUND_TIME, "king_handle");
        SoundAfter(CROWD_GASP_TIME, "crowd_gasp", 1);
        SoundAfter(KING_LAUGH_TIME, "king_laugh", 1);
        // InitPlay enters INTRO only when opening is set.
        StartRoutine(Intro(opening!));
    }

    private void SoundAfter(float seconds, string sound, float volume = 0.8f)
        => Scene.Tweens.After(this, seconds, () => Sound(sound, volume));

    private IEnumerator<Wait> Intro(KingOpening scene)
    {
        scene.Wake();
        yield return Wait.Seconds(0.4f);
        scene.kingIntroAnim.Set("LookingUp", true);
        scene.ActivatePlinderSign();
        yield return Wait.Seconds(2.25f);
        scene.kingIntroAnim.Set("Angry", true);
        // Anger comes 0.4 + 2.25 = 2.65 seconds after the press, so the popcorn flies at 5.1 and
        // the slam falls at 7.55, just before the gasp at 7.7.
        Scene.Tweens.After(scene, POPCORN_SPAWN_TIME, scene.SpawnPopcorn);
        Scene.Tweens.After(scene, CROWD_SHOCKED_TIME, scene.Slam);
        // The clips from "hungry" to "laugh" last 8.35 seconds together, so the take-off comes
        // right after the laugh.
        yield return Wait.Seconds(KING_ANGRY_TIME);
        IntroTakeOff(scene);
    }

    private void IntroTakeOff(KingOpening scene)
    {
        scene.TakeOff();
        ShakeView(seconds: 6, strength: 0.2f, vibrato: 50);
        SoundAfter(TAKE_OFF_SOUND_TIME, "king_take_off");
        var tweens = Scene.Tweens;
        // The shake moves the figure and the rise moves introKing, its parent, so the two don't
        // fight over one position.
        rig.NewSequence()
            .Insert(0, tweens.ShakePosition(
                scene.kingIntroSprite, new(shakeStrength), shakeDuration, shakeVibrato, shakeRandomness))
            .Insert(1, () => scene.ToggleCrowdShocked(false))
            .Insert(firstMoveStartDelay,
                tweens.MoveY(scene.introKing, firstMoveAmount, firstMoveDuration).Relative().Ease(firstMoveCurve))
            .Wait(0.5f)
            .Then(EndIntroSequence);
    }

    private void EndIntroSequence()
    {
        // Needs opening still set; IntroExitState clears it.
        opening!.EndKingIntro();
        var dialogCallbacks = new DialogData.Callbacks();
        // Both callbacks are the same, so either one leads on to the chase.
        dialogCallbacks.Init(FinishIntroDialog, FinishIntroDialog);
        DialogManager.Instance!.StartDialog(kingDialog, dialogCallbacks);
    }

    private void FinishIntroDialog()
    {
        // The King may be gone by the time the talk ends.
        if (this.Exists()) After(0.75f, () => ChangeState(State.WAIT));
    }

    /// <summary>
    /// Undoes what InitStart did to the player and the cutscene mode, whichever state follows
    /// INTRO.
    /// </summary>
    private void IntroExitState()
    {
        opening = null;
        Globals.DisableCutsceneMode();
        if (Player.instance is not { } player) return;
        player.ForceRespawnGraphics();
        player.Object.Active = true;
    }
}
