/*
 * Builds the clock display and keeps it up to date. SpeedrunMode's events bring the time, the play
 * or pause state and the start of a rollback, while FinalChunk's events switch the colour change
 * on and off. FrameStep calls FadeTimerNearTheEnd and Rewind in each frame, and both do nothing
 * until their event has armed them. Text reaches the label only through UpdateTimerText, from the
 * running clock as well as from the rollback.
 */
namespace Plinder;

/// <summary>The running time: pale while it rests, backwards after a death, yolk near the top.</summary>
public sealed partial class SpeedrunCanvas
{
    public const string SHOW_TIMER_KEY = "ShowTimer";
    private const Speedrun.TimeFormat timerFormat = Speedrun.TimeFormat.INCLUDE_FRACTION;
    private const float pauseScale = 1, pauseAlphaValue = 0.5f, pauseDuration = 0.2f;
    private const float playScale = 1, playAlphaValue = 1, playDuration = 0.1f;
    /// <summary>Over before he is back.</summary>
    private const float rewindDuration = 0.4f;

    private readonly TweenHelper.PunchValues pausePunch = new(new(-0.15f), 0.2f), playPunch = new(new(0.3f), 0.2f);
    private readonly Rgba initialTimerColor = Rgba.White, targetTimerColor = SpriteSheets.Shared.Palette['d'];
    private readonly RollbackEffect rollbackEffect = new(rewindDuration, Ease.OutQuad);
    private readonly TimeLabel timerText = new(timerFormat, Ui.HUD);
    private readonly SpriteRenderer timerBG = new("run.watch", Ui.HUD);
    /// <summary>One inside the other: switched by the setting, hidden while the bar appears, punched.</summary>
    private readonly SceneObject timerParent = new("timer"), timerGO = new("shown"), parentTimer = new("punched");
    /// <summary>
    /// The last punch and fade, kept so that the next change of state can finish it first.
    /// </summary>
    private Sequence? timerEffect;
    private bool fadeTimerActive;

    /// <summary>There is a timer to show; else the settings offer no switch for it.</summary>
    public static bool HasTimer => Speedrun.IsEnabled();

    /// <summary>
    /// Without a saved choice the value read is 1.
    /// </summary>
    public static bool GetShowTimerPrefs() => Outside.Prefs.GetInt(SHOW_TIMER_KEY, 1) == (int)Enums.Value.ENABLED;
    public static void SetShowTimerPrefs(Enums.Value value) => Outside.Prefs.SetInt(SHOW_TIMER_KEY, Enums.GetInt(value));
    public static void SetShowTimerPrefs(bool shown) => Outside.Prefs.SetInt(SHOW_TIMER_KEY, Enums.GetInt(shown));

    public void ToggleTimer()
    {
        SetShowTimerPrefs(!GetShowTimerPrefs());
        RefreshTimerActive();
    }

    /// <summary>
    /// Touches only the outermost object, so the setting can't undo what HighlightBar does to
    /// timerGO or Show and Hide do to the whole canvas.
    /// </summary>
    public void RefreshTimerActive() => timerParent.Active = GetShowTimerPrefs();

    private void BuildTimer()
    {
        parentTimer
            .Add(new SceneObject("plate").Add(new Panel("hud.plate", 72, 15, Ui.HUD - 1)))
            .Add(new SceneObject("watch").At(-26, 1).Add(timerBG))
            .Add(new SceneObject("time").At(7, 0).Add(timerText));
        mainParentCanvas.Add(timerParent.At(Ui.At(108, 375)).Add(timerGO.Add(parentTimer)));
    }

    private void UpdateTimerText(float time) => timerText.Seconds = time;

    private void ChangeTimerState(SpeedrunMode.TimerState state)
    {
        if (state == SpeedrunMode.TimerState.PLAY) PlayTimerUI();
        if (state == SpeedrunMode.TimerState.PAUSE) PauseTimerUI();
    }

    private void PauseTimerUI() => PunchAndFade(pauseScale, pausePunch, pauseAlphaValue, pauseDuration);
    private void PlayTimerUI() => PunchAndFade(playScale, playPunch, playAlphaValue, playDuration);

    /// <summary>
    /// The old sequence is completed and the scale set afresh before a new punch starts; otherwise
    /// a quick change from pause to play would punch from a half-shrunk size. The fade is appended,
    /// so it begins when the punch is over, and it changes the digits only, not the watch.
    /// </summary>
    private void PunchAndFade(float scale, TweenHelper.PunchValues punch, float alpha, float seconds)
    {
        timerEffect?.Complete();
        parentTimer.LocalScale = new Vector2(scale);
        timerEffect = Scene.Tweens.Sequence(this)
            .Append(TweenHelper.PunchScale(parentTimer, punch))
            .Append(Scene.Tweens.Fade(timerText, alpha, seconds));
    }

    private void StartFadeTimer() => fadeTimerActive = true;
    private void EndFadeTimer() => fadeTimerActive = false;

    /// <summary>
    /// Eased, so the colour hardly moves at first: a value of 0.25 gives a part of 0.125, an eighth
    /// of the way from white to the palette colour, and 0.5 gives half. Once EndFadeTimer has run,
    /// the last tint stays.
    /// </summary>
    private void FadeTimerNearTheEnd()
    {
        if (!fadeTimerActive || Level.instance is not { } level) return;
        float part = Ease.InOutQuad(level.GetValueDistanceToEnd());
        var (from, to) = (initialTimerColor, targetTimerColor);
        timerText.Tint = timerBG.Tint = new Rgba(Mix(from.R, to.R), Mix(from.G, to.G), Mix(from.B, to.B), Mix(from.A, to.A));

        byte Mix(byte a, byte b) => (byte)MathF.Round(float.Lerp(a, b, part));
    }

    private void StartRollbackEffect(float currentTime, float targetTime) => rollbackEffect.Start(currentTime, targetTime);

    /// <summary>
    /// Takes one step per frame. Going back from 20 to 12 seconds, after 0.1 of the 0.4 seconds the
    /// curve is at 0.4375 and the label shows 16.5. The elapsed time is capped at the duration, so
    /// the last step lands exactly on the target, and the frame after it ends the effect.
    /// </summary>
    private void Rewind()
    {
        if (!rollbackEffect.IsActive()) return;
        if (rollbackEffect.ShouldUpdate()) UpdateTimerText(rollbackEffect.GetCurrentTime(Clock.Delta));
        else rollbackEffect.End();
    }
}
