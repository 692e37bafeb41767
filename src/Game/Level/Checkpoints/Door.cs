namespace Plinder;

/// <summary>The way into a checkpoint room: four tiles in the right wall that vanish when the player comes.</summary>
public sealed class Door : Component
{
    public enum EDoorState { OPEN, OPENING, CLOSING, CLOSED }

    private const float reach = 100, tileTime = 0.05f;
    public const int doorHeight = 4;

    public static readonly Template Tile = new("door tile", o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(new SpriteRenderer("door.tile", order: 5)));

    public required TwoChests chestControllerObject;
    /// <summary>What the chest costs, told before he goes in; free rooms have none.</summary>
    public SpriteRenderer? fruitSign;
    public NumberComponent? fruitCounter;
    public bool checkpointUnlocked;
    public EDoorState doorState = EDoorState.CLOSED;
    private readonly List<SceneObject> doorTiles = [];
    private bool everythingUnlocked;

    protected override void Started()
    {
        for (int i = 0; i < doorHeight; i++) doorTiles.Add(Tile.Copy(Object, new Vector2(0, -16 * i)));
    }

    protected override void FrameStep()
    {
        everythingUnlocked = false;
        // Who chooses this way of saving in a pause sees and hears his flag when he is back.
        if (!Clock.Runs || Player.instance is not { } player) return;
        bool near = MathF.Abs(player.Position.Y - Position.Y) < reach;
        if (near)
        {
            everythingUnlocked = PremiumCheckpoint.IsAutomatic;
            CheckAutoCheckpoint();
            chestControllerObject.RefreshPrice(player);
        }
        bool unlocked = checkpointUnlocked || everythingUnlocked;
        if (doorState == EDoorState.OPEN && unlocked && player.Position.X < Position.X - 16)
            Move(EDoorState.CLOSING, "door_close");
        else if (doorState == EDoorState.CLOSED && !unlocked && near) Move(EDoorState.OPENING, "door_open");
    }

    /// <summary>The mode in which checkpoints are free for whoever gets there.</summary>
    private void CheckAutoCheckpoint()
    {
        if (!everythingUnlocked || checkpointUnlocked) return;
        chestControllerObject.unlockCheckpoint();
        chestControllerObject.fruitChest.displayEffects();
        var sound = SoundManager.instance;
        sound.tweenMusicVolume(SoundManager.MusicAside, 0.3f);
        sound.TweenLowPas(SoundManager.LowPassMode.BACKGROUND, 0.3f);
        sound.playSound("checkpoint_unlock", 0.8f);
        Scene.Tweens.After(this, 2.3f, () =>
        {
            sound.restoreMusicVolume(0.3f);
            sound.restoreLowPass(0.3f);
        });
    }

    private void Move(EDoorState state, string sound)
    {
        doorState = state;
        SoundManager.instance.playSound(sound, 0.8f);
        StartRoutine(MoveTiles(state == EDoorState.OPENING));
    }

    /// <summary>Opens from the top, closes from below.</summary>
    private IEnumerator<Wait> MoveTiles(bool open)
    {
        for (int i = 0; i < doorTiles.Count; i++)
        {
            yield return Wait.Seconds(tileTime);
            doorTiles[open ? i : doorTiles.Count - 1 - i].Active = !open;
        }
        yield return Wait.Seconds(tileTime);
        doorState = open ? EDoorState.OPEN : EDoorState.CLOSED;
    }

    protected override void Disabled()
    {
        // The door was moving when its chunk went to sleep: it wakes up at the end of its way.
        if (doorState is EDoorState.OPEN or EDoorState.CLOSED) return;
        bool open = doorState == EDoorState.OPENING;
        foreach (var tile in doorTiles) tile.Active = !open;
        doorState = open ? EDoorState.OPEN : EDoorState.CLOSED;
    }
}
