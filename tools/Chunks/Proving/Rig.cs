using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// The running game as a search sees it: one button, a player, fruit and a goal. The game's state is static, so only the
/// newest rig of a process can be played.
/// </summary>
public abstract class Rig
{
    /// <summary>Where a thumb presses.</summary>
    protected static readonly Vector2 Thumb = new(0.5f, 0.3f);

    readonly (FruitBase Fruit, Vector2 At)[] fruit;

    /// <param name="scene">Its first frame has run.</param>
    protected Rig(Scene scene)
    {
        Scene = scene;
        Player = Player.instance!;
        fruit =
        [
            .. scene.FindAll<FruitBase>(alsoInactive: true)
                .Select(one => (Fruit: one, At: one.Position + FruitBase.Middle))
                .OrderBy(one => one.At.Y)
                .ThenBy(one => one.At.X),
        ];
    }

    public Scene Scene { get; }
    public Player Player { get; }

    /// <summary>The height that he has to reach.</summary>
    public abstract float Top { get; }
    /// <summary>The player has arrived.</summary>
    public abstract bool IsUp { get; }
    /// <summary>This climb is over, and not won.</summary>
    public virtual bool IsLost => !Player.IsAlive();
    public bool IsOver => IsUp || IsLost;

    /// <summary>The fruit that was there at the start, and where; the lowest first.</summary>
    public IReadOnlyList<(FruitBase Fruit, Vector2 At)> Fruit => fruit;

    /// <summary>The number of the lowest fruit that is still there; one past the last when there is none.</summary>
    public int NextFruit
    {
        get
        {
            int next = 0;
            while (next < fruit.Length && fruit[next].Fruit.pickedUp) next++;
            return next;
        }
    }

    /// <summary>
    /// The worth of the fruit that he has, but that was not there at the start: dug out, or dropped by somebody.
    /// </summary>
    public int HiddenFruitFound
    {
        get
        {
            int worth = Player.fruitsPickedUp;
            foreach (var (one, _) in fruit)
                if (one.pickedUp) worth -= one.Tag == "LargeGem" ? Globals.BIG_FRUIT_VALUE : 1;
            return Math.Max(worth, 0);
        }
    }

    /// <summary>By the game's own count too, which knows of fruit that is hidden or carried about.</summary>
    public bool HasAllFruit => Player.fruitsPickedUp >= Player.fruitsTotalCount && NextFruit == fruit.Length;

    /// <summary>
    /// How many solid things round him are gone: after a broken block or a dead enemy, each place is a new one.
    /// </summary>
    public abstract int OpenDoors { get; }

    /// <summary>Counts up where staying alive is progress, though he gets nowhere; else it is 0.</summary>
    public virtual byte Beat => 0;

    public virtual void Frame(bool tap)
    {
        if (tap) Tap(Thumb);
        Scene.RunFrame();
    }

    /// <summary>A place in the words of whoever draws the pieces.</summary>
    public abstract string Tell(Vector2 place);

    /// <summary>Row 0 is the top row, as in the chunk's file.</summary>
    protected static (int Column, int Row) CellOf(TileMap chunk, Vector2 place)
    {
        var cell = (place - chunk.Position) / TileMap.tileHeight;
        return ((int)MathF.Floor(cell.X), chunk.height - 1 - (int)MathF.Floor(cell.Y));
    }

    protected virtual void Tap(Vector2 place)
    {
        Scene.Pointer.Press(place);
        Scene.Pointer.Release();
    }

    /// <summary>The solid things of a chunk that may go or come: all but its terrain.</summary>
    protected static Collider[] DoorsOf(TileMap chunk) =>
    [
        .. chunk.enemiesInThisChunk.Append(chunk.Object)
            .SelectMany(item => item.GetAll<Collider>(alsoInactive: true))
            .Where(collider =>
                !collider.IsTrigger && collider.Object.Get<AutoTile>() == null && collider.Object.Get<SideWalls>() == null),
    ];

    protected static int CountOpen(Collider[] doors)
    {
        int open = 0;
        foreach (var door in doors)
            if (!door.On || door.IsTrigger || !door.Object.ActiveInTree) open++;
        return open;
    }

    /// <summary>A game as at its very first start, silent, and with the same luck and date each time.</summary>
    protected static Scene NewScene(DateTime today, GameLog log)
    {
        Statics.Reset();
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Outside.Clock = new Noon(today);
        Chance.Source = new Random(1);
        var scene = new Scene();
        log.ListenTo(scene);
        return scene;
    }

    sealed class Noon(DateTime day) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(day.Date.AddHours(12), TimeSpan.Zero);
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }
}
