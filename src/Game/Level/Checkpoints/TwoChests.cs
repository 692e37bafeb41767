namespace Plinder;

/// <summary>
/// The checkpoint room beside the column, with its one chest. Its place is exactly 112 above the base of its chunk: by that
/// height the level knows which checkpoint is meant.
/// </summary>
public sealed class TwoChests : Component, IPlacedByChunk
{
    /// <summary>What stands over the chest: its sheets in sprites/level/stalls. They take turns.</summary>
    private static readonly string[] stalls =
    [
        "stall.market", "stall.igloo", "stall.balloon", "stall.gate", "stall.mushroom", "stall.mine", "stall.saucer",
        "stall.tent", "stall.greenhouse", "stall.pumpkin", "stall.stage", "stall.rocket", "stall.hut",
        "stall.lighthouse", "stall.library", "stall.teapot", "stall.tree",
    ];
    private const float OPEN_DIALOG_TIME_DELAY = 0.5f, band = 100;
    private static readonly Rgba disabledColor = new(128, 128, 128), altDisabledColor = new(128, 128, 128, 128);

    public required Chest fruitChest;
    /// <summary>The arrow above the chest.</summary>
    public required SpriteRenderer fruitLight;
    /// <summary>One picture holds the whole stall.</summary>
    public readonly List<SpriteRenderer> fruitRoofTiles = [];
    public required FlagController flagController;
    public required Door door;
    /// <summary>The price beside the chest; free rooms have none.</summary>
    public NumberComponent? fruitPriceSign;
    public SpriteRenderer? fruitChestFruit;
    public bool checkpointUnlocked;
    private string stall = "";
    private bool canEnterFirstCheckpoint = true;
    private readonly DialogData.Callbacks dialogCallbacks = new();

    /// <summary>World height by which the level knows this checkpoint.</summary>
    private float Height => Position.Y - 16;

    protected override void Created() => dialogCallbacks.Init(OnDialogEnd, OnDialogEnd);

    public void Placed(TileMap chunk)
    {
        stall = stalls[chunk.Turn(stalls.Length, below: 1)];
        fruitRoofTiles.Add(CheckpointTemplates.BuildStall(Object, stall, fruitChest.premiumFruitChest));
    }

    protected override void Enabled()
    {
        GameCamera.onEnterLeftScreenEvent += EnterRoom;
        GameCamera.onEnterCenterScreenEvent += LeaveRoom;
    }

    protected override void Disabled()
    {
        GameCamera.onEnterLeftScreenEvent -= EnterRoom;
        GameCamera.onEnterCenterScreenEvent -= LeaveRoom;
    }

    public void setCheckpointFruits() => Level.instance!.setCheckpointFruits(Height, Player.instance!.fruitsPickedUp);

    public void unlockCheckpoint()
    {
        flagController.CanPlayEffect = true;
        flagController.showFlags();
        // Whoever has saved needs no way in.
        Object.Parent?.Child("checkpoint_01(Clone)/chck_arr")?.Get<SpriteRenderer>()?.Visible = false;
        Level.instance!.unlockCheckpoint(Height);
        door.checkpointUnlocked = checkpointUnlocked = true;
        if (!TutorialSystem.GetFirstCheckpointCompleted()) UnlockFirstCheckpoint();
    }

    public void UnlockFirstCheckpoint() => TutorialSystem.SetFirstCheckpointCompleted(true);

    // ---- lit and unlit

    /// <summary>Grey while the player can't pay.</summary>
    public void RefreshPrice(Player player)
    {
        if (checkpointUnlocked || !fruitChest.premiumFruitChest) return;
        bool enough = fruitChest.HaveEnoughFruits();
        if (!enough && !isFruitChestDisabled()) disableFruitChest();
        else if (enough && !isFruitChestOpened() && isFruitChestDisabled()) enableFruitChest();
    }

    public bool isFruitChestOpened() => fruitChest.Opneing;
    public bool isFruitChestDisabled() => fruitChest.IsDisabled;
    public void disableFruitChest() => Light(false);
    public void enableFruitChest() => Light(true);

    private void Light(bool on)
    {
        if (on) fruitChest.enable();
        else fruitChest.disable();
        fruitChest.Picture.Tint = on ? Rgba.White : disabledColor;
        fruitLight.Tint = on ? Rgba.White : altDisabledColor;
        fruitLight.Show(new Look(on ? "arrow.down" : "arrow.down.off"));
        if (on) fruitLight.Get<AnimatedElement>()?.start();
        else fruitLight.Get<AnimatedElement>()?.stop();
        foreach (var tile in fruitRoofTiles) tile.Name = on ? stall : stall + ".off";
        foreach (var fruit in new[] { fruitChestFruit, door.fruitSign })
            if (fruit != null) fruit.Tint = on ? Rgba.White : disabledColor;
        foreach (var price in new[] { fruitPriceSign, door.fruitCounter }) price?.setColor(on ? Rgba.White : disabledColor);
    }

    // ---- the first visit

    private bool PlayerIsHere => Player.instance is { } player && MathF.Abs(player.Position.Y - Position.Y) <= band;

    private void EnterRoom()
    {
        // Who runs in before the prince explains a cup is back here after that talk.
        if (!PlayerIsHere || !canEnterFirstCheckpoint || Globals.IS_CUTSCENE_ACTIVE) return;
        canEnterFirstCheckpoint = false;
        Scene.Log.Line("[TUTORIAL-SYSTEM] -- ! Check ENTER FirstCheckpoint");
        if (TutorialSystem.GetFirstCheckpointCompleted()) return;
        Globals.EnableCutsceneMode();
        Scene.Tweens.After(this, OPEN_DIALOG_TIME_DELAY, () => Player.instance?.ComeDown(Explain));
    }

    private void LeaveRoom()
    {
        if (!PlayerIsHere || canEnterFirstCheckpoint) return;
        canEnterFirstCheckpoint = true;
        Scene.Log.Line("[TUTORIAL-SYSTEM] -- ! Check EXIT FirstCheckpoint");
    }

    private void Explain()
    {
        TutorialSystem.StopCheckpointNoSaveCheck();
        if (DialogManager.Instance is not { } dialogs)
        {
            OnDialogEnd();         // nobody there to talk, nor to give him the button back
            return;
        }
        Clock.Hold(this);       // else he runs into the chest while he hears what it is
        bool given = TutorialSystem.GetFirstCheckpointAlreadyGiveFruits();
        Scene.Log.Line($"[TUTORIAL-SYSTEM] -- GetFirstCheckpointAlreadyGiveFruits: {given}");
        Scene.Log.Line($"[TUTORIAL-SYSTEM] -- EnterFirstCheckpoint {(given ? "NO" : "GIVE")} Fruits");
        if (!given) TutorialSystem.SetFirstCheckpointAlreadyGiveFruits(true);
        dialogs.StartDialog(given ? Dialogs.FirstCheckpoint : Dialogs.FirstCheckpointWithFruit, dialogCallbacks);
    }

    private void OnDialogEnd()
    {
        Clock.LetGo(this);
        Globals.DisableCutsceneMode();
    }
}
