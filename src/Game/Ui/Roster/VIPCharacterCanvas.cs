namespace Plinder;

/// <summary>
/// What the selector adds for a special character: a line on how he plays, and for the wizard his trade in pictures.
/// </summary>
public sealed class VIPCharacterCanvas : Component
{
    private const int wrap = 150;

    public required SceneObject parentGO, tutorialGO;
    public required Label levelsText;

    /// <summary>Laid out for the selector's window.</summary>
    public static VIPCharacterCanvas Build(int order)
    {
        var canvas = new VIPCharacterCanvas
        {
            levelsText = new Label("", order: order) { Wrap = wrap, Balanced = true },
            tutorialGO = Ui.Piece(108, 99, new SpriteRenderer("selector.trade", order + 2)),
            parentGO = new SceneObject("panel").Off(),
        };
        canvas.parentGO
            .Add(Ui.Piece(108, 235, canvas.levelsText))
            .Add(canvas.tutorialGO);
        new SceneObject("special").Add(canvas).Add(canvas.parentGO);
        return canvas;
    }

    public void Activate(CharacterManager.CharacterPack specialChar, bool isSpecialCharLocked)
    {
        parentGO.Active = true;
        tutorialGO.Active = specialChar.IsCharacterMagicYolk() && !isSpecialCharLocked;
        levelsText.Text = specialChar.Words;
    }

    public void Deactivate() => parentGO.Active = tutorialGO.Active = false;
}
