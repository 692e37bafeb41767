/*
 * Turns a bump by the player into one buttonTrigger call on the machine higher up in the object
 * tree, which decides from its own state what the press means. The button then pops up and locks
 * itself through _avail. The lock opens only when reset has slid the picture back down.
 */
namespace Plinder;

/// <summary>The big button over the belt. He bumps it to pull, and again to stop each reel.</summary>
public sealed class FruitMachineButton : Component
{
    public const float Width = 36;
    private const float pushedUp = 12, staysUp = 0.25f, backTime = 0.1f;
    private const int _fps = 15;

    public required BasicAnim buttonDisplay;
    private bool _avail = true;

    public static readonly Template Template = new("fruit machine button", o =>
    {
        var display = FruitMachine.Once("machine.button");
        display.manualStart = false;
        o.Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(Width, 14))
            .Add(new SceneObject("display").Add(new SpriteRenderer("machine.button", FruitMachine.CabinetOrder + 4)).Add(display))
            .Add(new FruitMachineButton { buttonDisplay = display });
    });

    protected override void CollisionBegan(Collision collision)
    {
        if (!_avail || collision.Other.Tag != "Player") return;
        Object.GetInParents<FruitMachine>()!.buttonTrigger();
        _avail = false;
        buttonDisplay.Object.LocalPosition = new Vector2(0, pushedUp);
        buttonDisplay.play(_fps);
        SoundManager.instance.playSound("machine_button", 0.8f);
        After(staysUp, reset);
    }

    /// <summary>
    /// The lock lasts 0.25 s raised plus 0.1 s sliding, 0.35 s in all; a bump in that time is
    /// dropped, not stored.
    /// </summary>
    private void reset()
        => Scene.Tweens.MoveLocalY(buttonDisplay.Object, 0, backTime).Ease(Ease.Linear).Then(() => _avail = true);
}
