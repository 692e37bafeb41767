/*
 * Asks for a name when a race finishes and later shows the rank. ChangeRaceState opens the prompt,
 * each change of the text passes through OnValueChangedNamePrompt, and OnClickSubmit closes it and
 * hands the text to the subscribers of onSubmitName. ShowRank runs when SpeedrunMode raises its
 * rank event. Globals.isNameSubmitCompleted is false while the prompt is open, and
 * namePromptParent is null whenever there is none.
 */
using System.Text.RegularExpressions;

namespace Plinder;

/// <summary>
/// Three letters for the built-in leaderboard, and the rank that they get. Both hang beside time and bar, not below them:
/// those stay hidden after the king's battle, and the way on to the calendar waits for the name.
/// </summary>
public sealed partial class SpeedrunCanvas
{
    public const int NAME_PROMPT_TARGET_LENGTH = 3;
    private const string REGEX_ONLY_LETTERS_PATTERN = "[^A-Za-z_]";
    private const int promptY = 338, promptOrder = Ui.HUD + 6;

    public static event Action<string>? onSubmitName;

    /// <summary>
    /// Doubles as the sign that a prompt is open: OnClickSubmit and ChangeShowState test it before
    /// they touch the input, which is unset until the first prompt.
    /// </summary>
    private SceneObject? namePromptParent;
    private TextField namePromptInput = null!;
    private UiButton namePromptButton = null!;

    /// <summary>
    /// Matches what has to go, not what may stay. The underscore stays too, so "a_1" becomes "A_".
    /// </summary>
    [GeneratedRegex(REGEX_ONLY_LETTERS_PATTERN)]
    private static partial Regex NoLetter { get; }

    private void ChangeRaceState(SpeedrunMode.RaceState state)
    {
        if (state == SpeedrunMode.RaceState.FINISH && CustomLeaderboard.IsEnabled()) ShowNamePrompt();
    }

    private void ShowNamePrompt()
    {
        Globals.isNameSubmitCompleted = false;
        var submit = Ui.Button("ui.go", "icon.tick", promptOrder + 1, OnClickSubmit).At(46, -5);
        namePromptButton = submit.Get<UiButton>()!;
        namePromptButton.Grey = true;
        namePromptInput = new TextField(NAME_PROMPT_TARGET_LENGTH + 1);
        namePromptInput.Changed += OnValueChangedNamePrompt;
        // OnClickSubmit doesn't check the length itself, so the Enter key must ask the button's
        // state first.
        namePromptInput.Entered += _ => { if (!namePromptButton.Grey) OnClickSubmit(); };
        var letters = new Label("", Face.Title, Ink.Blue, promptOrder + 2) { Pivot = new(0, 0.5f) };
        var field = new SceneObject("name").At(-33, -5)
            .Add(new Panel("ui.field", 84, 28, promptOrder + 1))
            .Add(new SceneObject("letters").At(-37, -1).Add(letters))
            .Add(namePromptInput);
        namePromptParent = new SceneObject("name prompt").At(Ui.At(108, promptY))
            .Add(new Panel("ui.panel", 176, 76, promptOrder))
            .Add(new Shield())
            .Add(new SceneObject("question").At(0, 24).Add(new Label(Texts.Get("leaderboard.name"), order: promptOrder + 1)))
            .Add(field)
            .Add(submit);
        PopUp(namePromptParent);
        namePromptInput.Active = true;
    }

    public void OnValueChangedNamePrompt(string typed)
    {
        namePromptInput.Text = NoLetter.Replace(typed, "").ToUpperInvariant();
        namePromptButton.Grey = namePromptInput.Text.Length != NAME_PROMPT_TARGET_LENGTH;
    }

    /// <summary>
    /// The null test lets one prompt submit only once. The input outlives its plate in its field,
    /// so its text can still be read after hiding, and subscribers already find
    /// isNameSubmitCompleted true.
    /// </summary>
    public void OnClickSubmit()
    {
        if (namePromptParent == null) return;
        HideNamePrompt();
        SoundManager.instance.playSound("menu_click", 0.5f);
        onSubmitName?.Invoke(namePromptInput.Text);
    }

    private void HideNamePrompt()
    {
        namePromptParent!.Off().Destroy();
        namePromptParent = null;
        Globals.isNameSubmitCompleted = true;
    }

    private void ShowRank(int rank)
    {
        var rankNumberText = new Label(LeaderboardEntryData.GetRankFormat(rank), Face.Title, Ink.Yolk, promptOrder + 1);
        var rankDisplayParent = new SceneObject("rank").At(Ui.At(108, promptY - 16))
            .Add(new Panel("ui.panel", 96, 42, promptOrder))
            .Add(new SceneObject("podium").At(-25, 4).Add(new SpriteRenderer("board.podium", promptOrder + 1)))
            .Add(new SceneObject("number").At(16, 3).Add(rankNumberText));
        PopUp(rankDisplayParent);
    }

    /// <summary>
    /// Scaled to zero before it is attached, so that it can't flash at full size before the tween
    /// begins.
    /// </summary>
    private void PopUp(SceneObject plate)
    {
        plate.LocalScale = Vector2.Zero;
        Object.Add(plate);
        Scene.Tweens.Scale(plate, 1, 0.25f).Ease(Ease.OutBack);
    }
}
