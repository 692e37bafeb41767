/*
 * Opens a checkpoint's chest when the player touches it. openChest either refuses, with a shake
 * and a sound, or takes the fruit if this chest costs any and goes on to Open, which plays the
 * effects and tells the TwoChests to unlock. PhysicsStep draws whichever animation the flags
 * opening and denying call for. Opening is final: nothing here sets the flag back.
 */
namespace Plinder;

/// <summary>Touch it, and the checkpoint is yours; in one mode it costs fruit.</summary>
public sealed class Chest : Component, ITouchedByPlayer
{
    private const float openedWidth = 34, openedHeight = 12;
    /// <summary>
    /// Counted from the effects, the plate starts after 0.5 + 1.3 = 1.8 seconds, is up at 2.0, and
    /// is gone again at 3.7.
    /// </summary>
    private const float wordsWait = 1.3f, wordsMove = 0.2f, wordsStay = 1.5f;

    public required TwoChests? twoChestRef;
    public required BoxCollider bc;
    public bool premiumFruitChest;
    public AnimatedElement? confettiTarget, denyCrossObject;
    /// <summary>The plate with flag and tick that rises when a checkpoint is unlocked.</summary>
    public SceneObject? checkpointUnlockedText;
    /// <summary>Where the fruit lands that is paid, if not on the chest.</summary>
    public SceneObject? customCenter;
    /// <summary>
    /// A local height, to which the plate rises from -300.
    /// </summary>
    public float wordWobbleHeight = -76;
    public Look[] animationSprites = [new("chest"), new("chest.open")];
    /// <summary>
    /// Seven pictures at 14 a second shake for half a second, and the last is the closed chest
    /// again.
    /// </summary>
    public Look[] deniedSprites =
    [
        new("chest"), new("chest.left"), new("chest"), new("chest.right"), new("chest"), new("chest.left"), new("chest"),
    ];
    public float animationFPS = 12, deniedFPS = 14;
    private readonly FrameAnimation anim = new(), denied = new();
    private bool opening, disabled, denying;

    public SpriteRenderer Picture { get; private set; } = null!;
    public bool Opneing => opening;
    /// <summary>
    /// True as soon as opening begins, not only when the last picture is reached.
    /// </summary>
    public bool isOpened => opening;
    public bool IsDisabled => disabled;
    /// <summary>
    /// A disabled chest refuses everyone, even where it is free.
    /// </summary>
    public void disable() => disabled = true;
    public void enable() => disabled = false;
    /// <summary>
    /// Without a player the comparison with null is false, so openChest gets past this check only
    /// when there is someone to pay.
    /// </summary>
    public bool HaveEnoughFruits() => Player.instance?.FruitCount >= Globals.CHECKPOINT_FRUIT_COST;

    protected override void Created() => Picture = Get<SpriteRenderer>()!;

    protected override void Started()
    {
        // Pictures and speeds are handed over here; other values put into the fields later do not
        // reach the animations.
        anim.Init(animationSprites, animationFPS, loop: false);
        denied.Init(deniedSprites, deniedFPS, loop: false);
    }

    protected override void PhysicsStep()
    {
        if (opening) anim.UpdateAnimation(Picture);
        else if (denying) denied.UpdateAnimation(Picture);
    }

    public void Touched(Player player) => openChest();

    public void openChest()
    {
        // An open chest stops here, so a second touch cannot charge again.
        if (!Clock.Runs || opening) return;
        if (disabled || premiumFruitChest && !HaveEnoughFruits())
        {
            if (!disabled) Scene.Log.Line("NOT ENOUGH FRUITS");
            denyChest();
            denyCrossObject?.start();
            IngameUI.instance?.FlashFruitCounterRed();
            SoundManager.instance.playSound("cannot_open_chest", 0.8f);
            return;
        }
        if (premiumFruitChest)
        {
            Player.instance!.FruitCount -= Globals.CHECKPOINT_FRUIT_COST;
            SoundManager.instance.playDelayedSound("spend", delay: 0.2f, v: 0.1f);
            // The cost is already taken; this is only for show. Twelve fruits fly whatever the
            // price, and the chest opens without waiting for them.
            CheckpointFruitCostAnim.Fly(
                IngameUI.instance?.FruitIconPlace ?? Position, (customCenter ?? Object).Position, seconds: 1, count: 12);
        }
        Open();
    }

    /// <summary>Shakes the chest like a head: it does not open.</summary>
    public void denyChest()
    {
        if (opening) return;
        denying = true;
        // A new refusal starts the shake from its first picture, even during the last one.
        denied.Reset();
    }

    private void Open()
    {
        SoundManager.instance.playSound("chest_open", 0.8f);
        SoundManager.instance.playDelayedSound("checkpoint_unlock", delay: 0.5f, v: 0.8f);
        anim.Reset();
        opening = true;
        bc.Size = new Vector2(openedWidth, openedHeight);
        // The lower edge lies at -8, and the chest stands 8 above the floor, so the flatter box
        // still rests on it.
        bc.Offset = new Vector2(0, -8 + openedHeight / 2);
        displayEffects();
        twoChestRef?.unlockCheckpoint();
    }

    /// <summary>
    /// The door calls this too, when a checkpoint is free for whoever arrives, so it must neither
    /// open the chest nor take fruit.
    /// </summary>
    public void displayEffects()
    {
        Shake.Instance?.DoShakeRotation(duration: 0.2f, strength: 3, vibrato: 100);
        doScreenFlash();
        confettiTarget?.start();
        if (checkpointUnlockedText != null) After(0.5f, ShowWords);
        ConfettiManager.instance?.prewarm(howmany: 90, ignoreOffscreen: false, onCalendar: false, offsetX: 0);
        After(0.5f, doScreenFlash);
    }

    public void doScreenFlash() => ScreenFlash.instance?.flashScreen();

    private void ShowWords()
    {
        var words = checkpointUnlockedText!;
        Scene.Tweens.Sequence().Wait(wordsWait)
            .Append(Scene.Tweens.MoveLocalY(words, wordWobbleHeight, wordsMove)).Wait(wordsStay)
            .Append(Scene.Tweens.MoveLocalY(words, -300, wordsMove));
    }
}
