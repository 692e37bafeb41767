/*
 * Lets the player leaf through the roster as a ring of places and put on a character who is won.
 * The state is one number, characterToSelect, a place in the roster's SelectorRow;
 * characterToUnlock turns it into a character index and silhouette tells whether he is locked.
 * Started picks the place of the character in play, the arrows move it through TurnPage and
 * ShowPlace, and both ways end in FillWindow, which redraws everything from that number.
 * SelectCharacter hands the choice to the roster's PutOn and then closes the window.
 */
namespace Plinder;

/// <summary>
/// The window in which the player pages through all characters and picks one. Those who are won come first. The others are black
/// shapes with a padlock.
/// </summary>
public sealed class CharacterSelector : CalendarPopUp
{
    public enum IndexDirection { NONE, RIGHT, LEFT }

    private const int order = Ui.WINDOW + 1, height = 228, portraitY = 146, arrowsFromMiddle = 86;
    private const float iconGap = 16, punchTime = 0.5f, lockFades = 0.2f;
    /// <summary>
    /// Wider and flatter at once, so that the window seems to be squeezed when a page turns.
    /// </summary>
    private static readonly Vector2 punchScale = new(0.06f, -0.06f);

    public static CharacterSelector? instance;

    public readonly SpriteRenderer portrait = new() { Order = order + 1 };
    public readonly Label characterName = NamePlate.Make(order + 1);
    public readonly SpriteRenderer thelock = new("icon.lock.big", order + 2) { Alpha = 0 };
    private readonly SceneObject iconBucket = new("selfies");
    private readonly SceneObject howToWin = new("how to win");
    private readonly Label plainWords = new("", order: order) { Wrap = 150, Balanced = true };
    private readonly VIPCharacterCanvas canvasSpecialChar = VIPCharacterCanvas.Build(order);
    /// <summary>
    /// Set by the Template, since the button needs the selector's own method. FillWindow relies on
    /// it.
    /// </summary>
    private SceneObject buttonOK = null!;

    /// <summary>The place shown, in <see cref="CharacterManager.SelectorRow"/>.</summary>
    public int characterToSelect;

    public static readonly Template Template = new("character selector", o =>
    {
        var selector = new CharacterSelector();
        selector.buttonOK = Button.Make("ui.go", "icon.tick", order, selector.SelectCharacter).At(Ui.At(108, 270));
        selector.howToWin
            .Add(Ui.Piece(108, 226, new Label(Texts.Get("gift.locked"), order: order) { Wrap = 150, Balanced = true }))
            .Add(Ui.Piece(108, 278, new SpriteRenderer("present.gift", order)));
        Open(o, selector, 108, 192, height);
        o.Add(Ui.Piece(108, portraitY, new SpriteRenderer("selector.disc", order)))
            .Add(Ui.Piece(108, portraitY, selector.portrait))
            .Add(Ui.Piece(136, portraitY + 26, selector.thelock))
            .Add(Ui.Piece(108, 198, selector.characterName))
            .Add(selector.iconBucket.At(Ui.At(108, 215)))
            .Add(selector.canvasSpecialChar.Object)
            .Add(Ui.Piece(108, 235, selector.plainWords))
            .Add(selector.howToWin)
            .Add(selector.buttonOK)
            .Add(Button.Make("ui.round.blue", "icon.back", order, selector.ScrollLeft)
                .At(Ui.At(108 - arrowsFromMiddle, portraitY)))
            .Add(Button.Make("ui.round.blue", "icon.on", order, selector.ScrollRight)
                .At(Ui.At(108 + arrowsFromMiddle, portraitY)));
    });

    /// <summary>
    /// Asked through Get, which loads the roster on first use, so the window needs nobody to have
    /// made it before.
    /// </summary>
    private static CharacterManager local => CharacterManager.Get();

    /// <summary>The character at the place shown, and whether it is still locked.</summary>
    public int characterToUnlock => local.GetCharacterAtIndexFromLockedUnlocked(characterToSelect);
    /// <summary>
    /// The won characters fill the front of the row, so the place alone decides: with 5 won, places
    /// 0 to 4 are open and 5 onwards are locked.
    /// </summary>
    public bool silhouette => local.IsCharacterSilhouetteLock(characterToSelect);

    protected override void Started()
    {
        instance = this;
        // A position among the won is also a place in the row, as they come first there. IndexOf
        // gives -1 for a character who is not among them, and Max turns that into the first place.
        characterToSelect = Math.Max(0, local.unlockedCharacters.IndexOf(local.GetCurrentCharacter().characterID));
        Scene.Log.Line($"# characterToselect:{characterToSelect}");
        FillWindow();
    }

    protected override void Destroyed()
    {
        // An older window that goes after a newer one has started must not wipe out the newer
        // one's entry.
        if (instance == this) instance = null;
    }

    // ---- paging

    public CharacterManager.CharacterPack GetCurrentCharacter() => local.GetCharacterWithIndex(characterToUnlock);
    public int GetCharactersLastIndex() => local.unlockedCharacters.Count + local.lockedCharacters.Count - 1;
    /// <summary>
    /// The row is a ring. With 5 won and 3 locked the last place is 7: right of 7 comes 0, and left
    /// of 0 comes 7.
    /// </summary>
    public int GetCharacterRightIndex(int currentIndex) => currentIndex < GetCharactersLastIndex() ? currentIndex + 1 : 0;
    public int GetCharacterLeftIndex(int currentIndex) => currentIndex > 0 ? currentIndex - 1 : GetCharactersLastIndex();
    public bool IsCharacterIndexValid(int index) => index >= 0 && index < local.characterPacks.Length;
    public bool CanShowCharacterByIndex(int index) => IsCharacterIndexValid(index);

    public int GetNextIndex(int currentIndex, IndexDirection indexDirection) => indexDirection switch
    {
        IndexDirection.RIGHT => GetCharacterRightIndex(currentIndex),
        IndexDirection.LEFT => GetCharacterLeftIndex(currentIndex),
        _ => currentIndex,
    };

    public void ScrollRight() => TurnPage(IndexDirection.RIGHT);
    public void ScrollLeft() => TurnPage(IndexDirection.LEFT);

    private void TurnPage(IndexDirection direction) => ShowPlace(GetNextIndex(characterToSelect, direction));

    private void ShowPlace(int place)
    {
        if (closing) return;        // the punch would end the squash, and with it the closing
        SoundManager.instance.playSound("click", 0.8f);
        characterToSelect = place;
        // Fast paging can catch the last punch halfway. It is stopped and the scale put back to
        // one, or the new punch would start from a squashed window.
        Scene.Tweens.Kill(Object);
        Object.LocalScale = Vector2.One;
        Scene.Tweens.PunchScale(Object, punchScale, punchTime, vibrato: 10, elasticity: 0.3f);
        FillWindow();
    }

    private void FillWindow()
    {
        var pack = GetCurrentCharacter();
        portrait.Show(pack.portrait);
        portrait.Tint = silhouette ? Rgba.Black : Rgba.White;
        characterName.ShowName(pack);
        buttonOK.Active = !silhouette;
        howToWin.Active = silhouette;
        // A special character's words are written by canvasSpecialChar, and a locked one has
        // howToWin, so this label speaks only for regular characters who are won.
        plainWords.Text = silhouette || pack.isSpecialCharacter ? "" : pack.Words;
        // A fade from the page before could still be running towards the opposite value.
        Scene.Tweens.Kill(thelock);
        Scene.Tweens.Fade(thelock, silhouette ? 1 : 0, lockFades);
        ShowCameras(local.GetUnlockedSelfiesForCharacterNew(characterToUnlock));
        if (pack.isSpecialCharacter) canvasSpecialChar.Activate(pack, isSpecialCharLocked: silhouette);
        else canvasSpecialChar.Deactivate();
    }

    /// <summary>One for each selfie of his that is won.</summary>
    private void ShowCameras(int selfies)
    {
        // Walks over a copy, since destroying an icon can change the list of children.
        foreach (var icon in iconBucket.Children.ToArray()) icon.Destroy();
        // Centres the row on the bucket: 3 cameras stand at -16, 0 and 16, 2 at -8 and 8, and a
        // single one at 0.
        for (int i = 0; i < selfies; i++)
            iconBucket.Add(new SceneObject("camera").At(iconGap * (i - (selfies - 1) / 2f), 0)
                .Add(new SpriteRenderer("icon.camera", order)));
    }

    // ---- leaving

    public void SelectCharacter()
    {
        // The button is off for a locked character, but the method is public and so checks for
        // itself. A second press during the closing does nothing.
        if (closing || silhouette) return;
        local.PutOn(characterToUnlock);
        Cancel();
    }

    public void Cancel()
    {
        if (closing) return;
        // The punch works on the same object's scale as the closing, so it has to end first.
        Scene.Tweens.Kill(Object);
        doSequenceDisappear(kill: true, fade: false);
        SoundManager.instance.playSound("menu_close", 0.8f);
    }

    public override void pressedCANCEL() => Cancel();
}
