using static Plinder.Door;

namespace Plinder;

/// <summary>
/// The door of a bonus room: two columns of tiles that go and come one by one. Each room has its own rule for when.
/// </summary>
public abstract class BonusRoomDoor : Component
{
    private const int _doorHeight = 4, cell = 16;
    private const float tileTime = 0.05f, reach = 100, safetyGap = 5;
    /// <summary>Left in the counter of a door that has slept: it opens without a sound.</summary>
    private const int silent = 1;

    private static readonly Template doorTile = new("bonus door tile", o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(new SpriteRenderer("bonus.door", order: 6)));

    public EDoorState doorState = EDoorState.CLOSED;
    public SceneObject[] doorTiles = [];
    private int progressCounter;

    protected abstract bool ShouldOpenDoor(Player player);
    protected abstract bool ShouldCloseDoor(Player player);

    /// <summary>The player is about to come up to the door, or anywhere above.</summary>
    protected bool IsReachedBy(Player player) => Position.Y - player.Position.Y < reach;

    protected override void Started()
    {
        doorTiles = new SceneObject[2 * _doorHeight];
        for (int i = 0; i < doorTiles.Length; i++)
            doorTiles[i] = doorTile.Copy(Object, new Vector2(i / _doorHeight, i % _doorHeight) * -cell);
    }

    protected override void Enabled()
    {
        if (doorTiles.Length == 0) return;
        foreach (var tile in doorTiles) tile.Active = true;
        doorState = EDoorState.CLOSED;
        progressCounter = silent;
    }

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        if (ShouldOpenDoor(player))
        {
            if (doorState != EDoorState.CLOSED) return;
            if (progressCounter != silent) SoundManager.instance.playSound("door_open", 0.8f);
            StartRoutine(MoveTiles(open: true));
        }
        else if (doorState == EDoorState.OPEN && ShouldCloseDoor(player))
        {
            SoundManager.instance.playSound("door_close", 0.8f);
            StartRoutine(MoveTiles(open: false));
        }
    }

    private IEnumerator<Wait> MoveTiles(bool open)
    {
        doorState = open ? EDoorState.OPENING : EDoorState.CLOSING;
        for (progressCounter = 0; progressCounter < doorTiles.Length; progressCounter++)
        {
            yield return Wait.Seconds(tileTime);
            doorTiles[open ? progressCounter : doorTiles.Length - 1 - progressCounter].Active = !open;
        }
        yield return Wait.Seconds(tileTime);
        doorState = open ? EDoorState.OPEN : EDoorState.CLOSED;
    }

    /// <summary>Puts the inner column as a resting door should have it, now and every few seconds.</summary>
    public void doorSafetyCheck()
    {
        if (doorState is EDoorState.OPEN or EDoorState.CLOSED)
            foreach (var tile in doorTiles.Skip(_doorHeight)) tile.Active = doorState == EDoorState.CLOSED;
        After(safetyGap, doorSafetyCheck);
    }
}
