using Type = Plinder.TotemSnakePartData.Type;

namespace Plinder;

/// <summary>
/// A block of a <see cref="TotemSnake"/>. Half a second after each step it turns into the likeness of the block behind it,
/// which then takes its cell unnoticed: the snake moves, and yet nothing moves under the player's feet.
/// </summary>
public class TotemSnakePart : Component
{
    public const float TURN_PART_ANIM_TIME = 0.5f, SEARCH_NEIGHBOURS_LENGTH = 14;
    /// <summary>The colliders change in the middle of a turn.</summary>
    protected const float midAnimTime = 0.25f;
    protected const string playStr = "Play";
    protected const int sortingOrder = 3;
    private const int turnFrames = 4;
    private static readonly Vector2[] neighbourDirections = [Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX, -Vector2.UnitY];

    public required Type partType;
    public bool shouldIgnoreNeightbours;
    public readonly BoxCollider bc2d = new(CableTile.TILE_SIZE, CableTile.TILE_SIZE);
    public BoxCollider? spikeCollider;
    public int snakeIndex = -1, currentPathIndex = -1;
    protected readonly SpriteRenderer picture = new() { Order = sortingOrder };
    protected readonly Animator anim = new() { KeepsState = true };
    protected TotemSnake snakeParent = null!;
    protected Type nextPartType;
    private float untilTurn, untilMid;

    public static readonly Template[] Templates =
    [
        new("totem_normal", o => o.Add(new TotemSnakePart { partType = Type.NORMAL }.Build())),
        new("totem_empty", o => o.Add(new TotemSnakePart { partType = Type.EMPTY }.Build())),
        new("totem_spike", o => o.Add(new TotemSnakePart { partType = Type.SPIKE }.Build())),
        new("totem_end", o => o.Add(new TotemSnakePartEnd { partType = Type.END }.Build())),
    ];

    /// <summary>The block's object, in the middle of a cell.</summary>
    public SceneObject Build()
    {
        picture.Name = TotemSnakePartData.GetSprite(partType);
        anim.Clip("rest", seconds: 1).Track((_, _) => ShowAtRest());
        DescribeTurns();
        var block = new SceneObject("totem block").At(TileMap.CellMiddle).Tagged("Default").In(Layers.scenery)
            .Add(bc2d)
            .Add(new SceneObject("picture").Add(picture))
            .Add(anim)
            .Add(this);
        if (partType != Type.SPIKE) return block;
        // On both flanks, and a little shorter than they are drawn.
        spikeCollider = new BoxCollider(26, 10) { IsTrigger = true };
        return block.Add(new SceneObject("spikes").Tagged("Spike").In(Layers.deadly).Add(spikeCollider));
    }

    // ---- pictures

    protected virtual void DescribeTurns()
    {
        for (var next = Type.HEAD; next <= Type.END; next++) AddTurn(TotemSnakePartData.GetAnimStr(next), ShowTurn);
    }

    protected void AddTurn(string name, Action<float> show) => anim
        .Clip(name, 2 * midAnimTime).Track((_, share) => show(share))
        .Go("rest", name, name)
        .Go(name, "rest", "!" + name);

    protected virtual void ShowAtRest() => Show(partType, 0);

    /// <summary>
    /// The part's own carving turns away, and the next one comes round from the other side. A gap that stays one stays open.
    /// </summary>
    protected virtual void ShowTurn(float share)
    {
        if (partType == Type.EMPTY && nextPartType == Type.EMPTY) share = 0;
        int frame = Math.Min((int)(share * 2 * turnFrames), 2 * turnFrames - 1);
        if (frame < turnFrames) Show(partType, frame);
        else Show(nextPartType, 2 * turnFrames - 1 - frame, comesRound: true);
    }

    protected void Show(Type look, int frame, bool comesRound = false)
    {
        picture.Show(new Look(TotemSnakePartData.GetSprite(look), frame));
        picture.FlipX = comesRound && frame > 0;
    }

    // ---- joining the snake

    public virtual void InitParent(TotemSnake snake)
    {
        snakeParent = snake;
        SearchNeighbourParts();
    }

    /// <summary>An empty block is solid until it has been found.</summary>
    public void SearchNeighbourParts()
    {
        if (shouldIgnoreNeightbours) return;
        DisableMainCollider();
        foreach (var direction in neighbourDirections)
        {
            var hit = Scene.Physics.Ray(Position, direction, SEARCH_NEIGHBOURS_LENGTH, Layers.Mask(Layers.scenery));
            if (hit.Collider?.Object.GetInParents<TotemSnakePart>() is { } part) snakeParent.AddTotemSnakePart(part);
        }
        if (partType != Type.EMPTY) EnableMainCollider();
    }

    public virtual void SetPathIndex(int index, int startPathIndex)
    {
        (snakeIndex, currentPathIndex) = (index, startPathIndex);
        RefreshDirection(snakeParent.GetPathPosition(startPathIndex).GetPathDirection());
    }

    // ---- one step

    public virtual void MoveNext(Type next)
    {
        StopAnim();
        StepOnto(snakeParent.GetNextPathIndex(currentPathIndex));
        nextPartType = next;
        untilTurn = GetStartAnimTime();
    }

    /// <summary>Seconds from a step to the start of the turn; the turn takes the rest of the second.</summary>
    public float GetStartAnimTime() => TotemSnake.MOVE_TILE_TIME - GetTurnPartAnimActualTime();
    public float GetTurnPartAnimActualTime() => TURN_PART_ANIM_TIME;

    /// <summary>The turn begins in real time; its middle comes in game time.</summary>
    protected override void FrameStep()
    {
        if (untilMid > 0 && (untilMid -= Clock.Delta) <= 0) MidAnim();
        if (untilTurn <= 0 || (untilTurn -= Clock.Frame) > 0) return;
        PlayAnim(nextPartType);
        BreakGrapplingHook();
    }

    protected void StepOnto(int pathIndex)
    {
        currentPathIndex = pathIndex;
        var tile = snakeParent.GetPathPosition(pathIndex);
        RefreshDirection(tile.GetPathDirection());
        Position = tile.GetPathPosition();
    }

    protected virtual string AnimStr(Type next) => TotemSnakePartData.GetAnimStr(next);

    public virtual void PlayAnim(Type next) => PlayAnim(next, AnimStr(next));

    protected void PlayAnim(Type next, string flag)
    {
        nextPartType = next;
        anim.Set(flag, true);
        untilMid = midAnimTime;
    }

    public virtual void StopAnim()
    {
        EndAnim();
        if (nextPartType != Type.NONE) anim.Set(AnimStr(nextPartType), false);
    }

    /// <summary>The part's colliders become those of the block behind it; only spikes wait until they are really there.</summary>
    public virtual void MidAnim()
    {
        bc2d.On = nextPartType != Type.EMPTY;
        if (nextPartType != Type.SPIKE) DisableSpikeCollider();
    }

    public virtual void EndAnim()
    {
        bc2d.On = partType != Type.EMPTY;
        EnableSpikeCollider();
    }

    public void EnableMainCollider() => bc2d.On = true;
    public void DisableMainCollider() => bc2d.On = false;
    public void EnableSpikeCollider() => spikeCollider?.On = true;
    public void DisableSpikeCollider() => spikeCollider?.On = false;
    public float GetDirectionRot(Directions.Direction direction) => PathCell.AngleOf(direction);
    public void RefreshDirection(Directions.Direction direction) => Object.LocalAngle = GetDirectionRot(direction);
    public void BreakGrapplingHook() => Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "totem snake is on the move");
}
