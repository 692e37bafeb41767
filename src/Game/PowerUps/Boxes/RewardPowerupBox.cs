/*
 * Runs one reward box through its states. Started looks up whether its slot was used today and
 * makes it ready or empty. A touch opens it: it hops, the roulette stops at the power-up already
 * drawn, and after the hop the clock is held while a dialog may ask for consent. Yes, or no
 * dialog, leads to FinalOpen and the flight of the icon; a no makes the box ready again. When the
 * icon arrives, the base class switches to OPENED, and only this records the slot as used.
 */
namespace Plinder;

/// <summary>
/// The winged tin on top of some chunks. It hops at a bump, gives a power-up, and is empty for the rest of the day.
/// </summary>
public sealed class RewardPowerupBox : PowerupBox, IPlacedByChunk
{
    private const float hitMoveTime = 0.1f, hitMoveDelay = 0, returnMoveTime = 0.15f, returnMoveDelay = 0.05f;
    private const float size = 24, rouletteFps = 6;
    private const int order = 5;
    private const string signEmptySprite = "box.sign";

    /// <summary>From its cell's corner: so high that he runs through below it.</summary>
    private static readonly Vector2 middle = new(8, 0);

    /// <summary>The day's slot that it stands on; by this it is remembered as opened.</summary>
    public int chunkNumberIndex;
    public required WaveMovement horizontalWaveMovement, verticalWaveMovement;
    public required SceneObject displayPowerupGO;
    public required Animator anim;
    public DialogAsset dialogConfirmation = Dialogs.PowerupBox;

    private readonly DialogData.Callbacks dialogCallbacks = new();
    private Vector2 originalPos;

    // Only the picture floats: a player on the box stands still.
    public static readonly Template Template = new("reward_powerup_box", o =>
    {
        var (solid, touch) = AddColliders(o, size, middle);
        var sway = new WaveMovement { waveEffect = new(0.9f, 1, new(1, 0, 0)) };
        var bob = new WaveMovement { waveEffect = new(0.3f, 1.5f, new(0, 1, 0)) };
        var animator = new Animator { KeepsState = true }
            .Clip("empty", "box.empty")
            .Clip("full", "box.full")
            .Go("empty", "full", "Active")
            .Go("full", "empty", "!Active");
        // Each kind is followed by the luck picture: kinds A and B give A, luck, B, luck, each for
        // a sixth of a second.
        var roulette = new SceneObject("roulette")
            .Add(new SpriteRenderer { Order = order + 1 })
            .Add(new AnimatedElement
            {
                animationSprites = [.. EmptySlot.KindsOfTheDay.SelectMany(kind => new[] { SpriteOf(kind), new("powerup.luck") })],
                animationFPS = rouletteFps,
            });
        var picture = new SceneObject("picture")
            .Add(new SpriteRenderer("box.empty", order))
            .Add(animator)
            .Add(bob)
            .Add(roulette)
            .Add(new SceneObject("sign").At(0, 14).Add(new SpriteRenderer(signEmptySprite, order - 1)));
        o.Add(new SceneObject("sway").At(middle).Add(sway).Add(picture));
        o.Add(new RewardPowerupBox
        {
            hitboxCollider = solid,
            triggerCollider = touch,
            imageTransform = picture,
            powerUpInitialPoint = middle,
            horizontalWaveMovement = sway,
            verticalWaveMovement = bob,
            displayPowerupGO = roulette,
            anim = animator,
        });
    });

    private static Look SpriteOf(EmptySlot.PowerUp kind) => PowerUpIcons.Still(EmptySlot.GetSelectionByPowerUp(kind));

    public void Placed(TileMap chunk) => Init(chunk.levelIndexNumber);
    public void Init(int _chunkNumberIndex) => chunkNumberIndex = _chunkNumberIndex;
    public Look GetCurrentPowerupSprite() => SpriteOf(currentPowerUp);
    public void ShowPowerupRoulette() => displayPowerupGO.Active = true;
    public void HidePowerupRoulette() => displayPowerupGO.Active = false;

    protected override void Started()
    {
        // A hop ends at this place again. Going back to wherever the box was when bumped would let
        // a bump in mid-return shift it for good.
        originalPos = Position;
        dialogCallbacks.Init(ContinueOpen, AbortOpen);
        verticalWaveMovement.StartWaveEffect();
        horizontalWaveMovement.StartWaveEffect();
        // The state is still START, so either change takes effect. Placed must have set the slot
        // by now, or the wrong one is looked up.
        ChangePresentState(
            RewardPowerupData.GetRewardPowerupIsUsed(chunkNumberIndex) ? PresentState.OPENED : PresentState.CLOSE_READY);
    }

    protected override void StartStateCloseReady()
    {
        base.StartStateCloseReady();
        anim.Set("Active", true);
        ShowPowerupRoulette();
    }

    protected override void StartStateOpening()
    {
        base.StartStateOpening();
        StopRoutines();     // bumped again after a "no", it must not settle in the middle of its hop
        // The base class drew the power-up when the box became ready, so the roulette can settle
        // on it before it is granted.
        displayPowerupGO.Get<AnimatedElement>()!.ReplaceFrames([GetCurrentPowerupSprite()]);
        ApplySmoothPosition(GetSmoothPositionHitPos(), hitMoveTime, hitMoveDelay, OnEndPunchMovement);
    }

    protected override void OnEndPunchMovement()
    {
        // The base method is not called: it would switch the solid body off and grant at once,
        // without waiting for the answer. FinalOpen and AbortOpen release this hold.
        Clock.Hold(this);
        ApplySmoothPosition(originalPos, returnMoveTime, returnMoveDelay, null);
        if (DialogPrefs.CanShowPowerupDialog() && DialogManager.Instance is { } dialogs)
        {
            dialogs.ChangeOffset(CheckpointSign.DIALOG_CHECKPOINT_OFFSET);
            dialogs.StartDialog(dialogConfirmation, dialogCallbacks);
        }
        else FinalOpen();
    }

    private void ContinueOpen()
    {
        DialogPrefs.ActivateSeenPowerupDialog();
        if (this.Exists()) FinalOpen();
    }

    private void AbortOpen()
    {
        if (!this.Exists()) return;     // the talk was cut off by another level
        Clock.LetGo(this);
        DialogPrefs.ActivateSeenPowerupDialog();
        // The power-up drawn before is kept, since the base class draws only when there is none; a
        // no followed by another bump cannot change the prize.
        ChangePresentState(PresentState.CLOSE_READY);
    }

    private void FinalOpen()
    {
        Clock.LetGo(this);
        Scene.Tweens.After(this, 0, () =>
        {
            HidePowerupRoulette();
            GrantPowerUp();
        });
    }

    /// <summary>
    /// Without the base call, which would destroy the object, the empty tin stays standing. A box
    /// found used at the start comes through here too, and its slot is not listed twice.
    /// </summary>
    protected override void StartStateOpened()
    {
        anim.Set("Active", false);
        HidePowerupRoulette();
        RewardPowerupData.SetRewardPowerupIsUsed(chunkNumberIndex);
    }
}
