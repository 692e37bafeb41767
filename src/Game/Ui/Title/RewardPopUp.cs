/*
 * Builds a card whose parts are put together once by the template's builder and filled in later.
 * The builder keeps its RewardPopUp in the new object, so SetCharacter can reach the portrait, the
 * name and the sentence for an empty roster. TitleScreen copies the template, calls SetCharacter
 * straight away, and the button ends in ClosePressed.
 */
namespace Plinder;

/// <summary>The card on the title that shows a character who came with a notification, or says that none was left.</summary>
public sealed class RewardPopUp : CalendarPopUp
{
    /// <summary>
    /// Rays lie at this order, portrait and name one above, the button's plate two above and its
    /// sign three, since Ui.Button adds one more.
    /// </summary>
    private const int order = Ui.WINDOW + 1;

    public readonly SpriteRenderer character = new() { Order = order + 1 };
    public readonly Label characterName = NamePlate.Make(order + 1);
    public readonly SceneObject noGiftObject = new("no gift");
    public int characterID;

    public static readonly Template Template = new("reward card", o =>
    {
        var card = new RewardPopUp();
        card.noGiftObject
            .Add(Ui.Piece(108, 180, new SpriteRenderer("shell.low", order + 1)))
            .Add(Ui.Piece(108, 222, new Label(Texts.Get("gift.none"), order: order + 1) { Wrap = 150, Balanced = true }));
        o.LocalScale = new(0.1f);
        o.Add(card)
            .Add(new Panel("ui.panel", 176, 224, Ui.WINDOW))
            .Add(Ui.Piece(108, 172, new SpriteRenderer("gift.rays", order)))
            .Add(Ui.Piece(108, 172, card.character))
            .Add(Ui.Piece(108, 228, card.characterName))
            .Add(card.noGiftObject)
            .Add(Ui.Button("ui.go", "icon.tick", order + 2, card.ClosePressed).At(Ui.At(108, 266)));
    });

    public void SetCharacter(int charID, bool timedGift)
    {
        characterID = charID;
        bool given = charID != CharacterManager.NOT_FOUND;
        character.Visible = characterName.Visible = given;
        noGiftObject.Active = !given;
        // NOT_FOUND is no index into the roster, so the lookup below must not be reached with it.
        if (!given) return;
        var pack = CharacterManager.Get().GetCharacterWithIndex(charID);
        character.Show(pack.portrait);
        characterName.ShowName(pack);
    }

    public void ClosePressed()
    {
        closedCallback = ClosePopUp;
        pressedCANCEL();
    }

    public void ClosePopUp() => Scene.Log.Line("closepopup");
}
