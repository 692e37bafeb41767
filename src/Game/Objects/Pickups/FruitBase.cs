namespace Plinder;

/// <summary>What the player picks up and counts: small fruit worth 1 and big fruit worth 5, at rest or on a path.</summary>
public abstract class FruitBase : Component
{
    protected const int DEFAULT_SORTING_ORDER = -2, FRONT_SORTING_ORDER = 2;
    protected const float playerPull = 0.005f;

    public static readonly string[] Kinds = ["strawberry", "apple", "banana", "cherry", "kiwi", "orange"];

    public bool pickedUp;
    /// <summary>The kind of fruit: the robot character fires what he has picked up.</summary>
    public int fruitID;
    protected SpriteRenderer sr = null!;
    protected Vector2 originalPosition;
    protected bool _magnetiseToPlayer, _magnetiseToTransform, stopped, started;
    protected SceneObject? _targetTransform;
    protected TileMap? parentChunk;
    protected float _journeyFraction;

    /// <summary>Things placed by a chunk hang at the top left corner of their cell.</summary>
    public static readonly Vector2 Middle = TileMap.CellMiddle;

    protected override void Started()
    {
        sr = Object.GetInChildren<SpriteRenderer>()!;
        originalPosition = Object.LocalPosition;
        // Every fruit counts, also one that hides because its checkpoint was passed on an earlier climb.
        if (Player.instance is { } player)
            player.fruitsTotalCount += Tag == "Gem" ? 1 : Tag == "LargeGem" ? Globals.BIG_FRUIT_VALUE : 0;
        parentChunk = Object.GetInParents<TileMap>();
        if (parentChunk?.chunkNumber > Globals.unlockedCheckpointNumber) Object.Active = false;
        pickedUp = _magnetiseToPlayer = _magnetiseToTransform = false;
        started = true;
        if (Tag == "LargeGem" && parentChunk != null && Get<OnPath>()?.path == null) StepAsideFromWalls(parentChunk);
    }

    /// <summary>A big fruit is wider and higher than its cell: it leans away from what is solid beside it.</summary>
    private void StepAsideFromWalls(TileMap chunk)
    {
        const float sideways = 6, down = 8;
        var cell = originalPosition + Middle;
        int Solid(int x, int y) => chunk.IsSolidAt(cell + new Vector2(x, y) * TileMap.tileWidth) ? 1 : 0;
        int above = Solid(0, 1) & ~Solid(0, -1);
        int row = above == 1 ? -1 : 1;
        int away = (Solid(-1, 0) | Solid(-1, row)) - (Solid(1, 0) | Solid(1, row));
        var lean = new Vector2(away * sideways, -above * down);
        sr.Object.LocalPosition += lean;
        Get<Collider>()!.Offset += lean;
    }

    /// <summary>Where cables run, it lies in front of them.</summary>
    protected void ComeInFrontOfCables()
    {
        if (parentChunk?.Object.GetInChildren<CableLine>() != null) ChangeSortingOrder(sr, FRONT_SORTING_ORDER);
    }

    public static void ChangeSortingOrder(SpriteRenderer sprite, int order) => sprite.Order = order;

    /// <summary>The magnet has it. A pull that runs already keeps its progress.</summary>
    public void magnetiseFruit()
    {
        if (!_magnetiseToPlayer) _journeyFraction = 0;
        _magnetiseToPlayer = true;
        _magnetiseToTransform = false;
    }

    /// <summary>Something else pulls it; the player's pull wins.</summary>
    public void magnetiseFruitToTransform(SceneObject target)
    {
        if (_magnetiseToPlayer) return;
        if (!_magnetiseToTransform) _journeyFraction = 0;
        _targetTransform = target;
        _magnetiseToTransform = true;
        sr.Order = 1;
    }

    public void stop()
    {
        _magnetiseToPlayer = _magnetiseToTransform = false;
        stopped = true;
        sr.Order = DEFAULT_SORTING_ORDER;
    }

    public void appear()
    {
        sr.Visible = true;
        Get<Collider>()!.On = true;
        sr.Order = DEFAULT_SORTING_ORDER;
        pickedUp = false;
    }

    public virtual void reset()
    {
        if (!started) return;
        stopped = _magnetiseToTransform = false;
        Object.LocalPosition = originalPosition;
        appear();
    }

    /// <summary>Each step a growing part of the way that is left.</summary>
    private void Near(Vector2 target) => Position = Vector2.Lerp(Position, target, _journeyFraction);

    /// <summary>A step towards him, until he dies or has the cup.</summary>
    protected bool FliesToPlayer(float pull)
    {
        if (!_magnetiseToPlayer || Player.instance is not { } player) return false;
        if (player.dying || player.beaming) return _magnetiseToPlayer = false;
        _journeyFraction += pull;
        var target = player.Position - new Vector2(8, 0);
        if (player.IsPowerupActive(Player.Power.ironsuit))
        {
            _journeyFraction = MathF.Min(_journeyFraction + pull, 1);
            target.Y += 16;
        }
        Near(target);
        return true;
    }

    protected void FlyToTarget(float rate)
    {
        _journeyFraction += 0.0002f * rate;
        if (_journeyFraction > 0.01f) _journeyFraction += 0.008f * rate;
        _journeyFraction = MathF.Min(_journeyFraction, 1);
        Near(_targetTransform!.Position + new Vector2(-5.5f, 6.5f));
    }

    protected static Template Make(string name, int kind, bool big, Func<FruitBase> behaviour, bool rides) => new(name, o =>
    {
        var sprite = "fruit." + Kinds[kind] + (big ? ".big" : "");
        var fruit = behaviour();
        fruit.fruitID = kind;
        var middle = big ? new Vector2(8, -4) : Middle;     // a big one stands on the same floor
        // It reaches a little beyond its picture: whoever seems to touch it has it.
        o.Tagged(big ? "LargeGem" : "Gem").In(Layers.fruit)
            .Add(new CircleCollider(big ? 14 : 8, middle.X, middle.Y) { IsTrigger = true })
            .Add(new SceneObject("picture").At(middle).Add(new SpriteRenderer(sprite, DEFAULT_SORTING_ORDER)))
            .Add(fruit);
        if (rides) o.Add(new OnPath());
    });
}
