namespace Plinder;

/// <summary>
/// The button under each month that opens the selector. It shows who plays, and a badge when somebody new is there.
/// </summary>
public sealed class CharSelectButton : Component
{
    private const int runningFrame = 5, order = 3;

    public required SpriteRenderer characterRenderer;
    private CharacterManager.CharacterPack? shown;

    public static SceneObject Build(Action pressed)
    {
        var button = Button.Make("ui.round.blue", "hero.run", order, pressed);
        button.Name = "characters";
        return button
            .Add(new CharSelectButton { characterRenderer = button.Child("icon")!.Get<SpriteRenderer>()! })
            .Add(new SceneObject("notice").At(12, 12)
                .Add(new SpriteRenderer("ui.notice", order + 2))
                .Add(new Notice())
                .Add(new Breathing()));
    }

    protected override void FrameStep()
    {
        var pack = CharacterManager.Get().GetCurrentCharacter();
        if (pack == shown) return;
        shown = pack;
        var running = pack.runningAnim[0] with { Frame = runningFrame };
        characterRenderer.Show(pack.haveSpecificCharSelectedSprite ? pack.specificCharSelectedSprite : running);
    }
}
