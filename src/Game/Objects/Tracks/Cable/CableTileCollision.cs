namespace Plinder;

/// <summary>What is seen and touched of a <see cref="CableTile"/>: a piece of tube in which the current runs.</summary>
public sealed class CableTileCollision : Component
{
    public const float ALT_SPRITE_CHANCE = 0.2f, STOP_CURRENT_TIME = 0.65f;
    public const string ANIM_DIRECTION_STR = "Direction";
    /// <summary>So thin that whoever jumps out of an upright cable is clear of it before it may take him again.</summary>
    private const float reach = 3;

    /// <summary>The other look is a clamp round the tube.</summary>
    public required SpriteRenderer clamp;
    public required Animator anim;
    public bool canBeAlt;
    /// <summary>Where a rider comes out at this end, from the middle of the cell.</summary>
    public Vector2? customExitPoint;
    private CableTile cableTile = null!;

    private static readonly Template straight = Make("cable.straight", new(reach, CableTile.TILE_SIZE), canBeAlt: true);
    private static readonly Template corner = Make("cable.corner", new(reach, reach), canBeAlt: false);
    private static readonly Template socket = Make("cable.socket", new(reach, CableTile.TILE_SIZE), canBeAlt: false);

    public static Template For(PathCell cell) => cell.IsStart || cell.IsEnd ? socket : cell.IsCorner ? corner : straight;

    private static Template Make(string sprite, Vector2 size, bool canBeAlt) => new(sprite, o =>
    {
        var clamp = new SpriteRenderer("cable.clamp", TilePath.Order) { Visible = false };
        var anim = new Animator { KeepsState = true }
            .Clip("forth", sprite)
            .Clip("back", sprite + ".back")
            .Go("forth", "back", ANIM_DIRECTION_STR)
            .Go("back", "forth", "!" + ANIM_DIRECTION_STR);
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(size.X, size.Y) { IsTrigger = true })
            .Add(new SpriteRenderer(sprite, TilePath.Order))
            .Add(clamp)
            .Add(anim)
            .Add(new CableTileCollision { clamp = clamp, anim = anim, canBeAlt = canBeAlt });
    });

    protected override void Created() => Player.onRespawnEvent += Reset;
    protected override void Destroyed() => Player.onRespawnEvent -= Reset;

    public void Init(CableTile tile)
    {
        cableTile = tile;
        var cell = tile.parameters;
        cell.Fit(Get<SpriteRenderer>()!);
        // A hair above the floor that a level end may lie on.
        if ((cell.IsStart || cell.IsEnd) && Directions.IsHorizontal(cell.Out)) customExitPoint = Vector2.UnitY;
        if (ShouldChangeToAltSprite()) ForceAlt();
        Reset();
    }

    public CableTile GetCableTile() => cableTile;
    public CableLine GetCableLine() => cableTile.GetCableLine();
    public bool ShouldChangeToAltSprite() => canBeAlt && Chance.Value < ALT_SPRITE_CHANCE;
    public bool IsAltSprite() => clamp.Visible;
    public void ForceAlt() => clamp.Visible = true;

    // Along the piece's own axes, which are turned to fit its cell.
    public void FlipHorizontal() => Object.LocalScale = new Vector2(-1, 1);
    public void FlipVertical() => Object.LocalScale = new Vector2(1, -1);

    // ---- the current

    public bool IsCurrentActive() => anim.Speed == 1;
    public void StopCurrent() => Scene.Tweens.Value(this, () => anim.Speed, speed => anim.Speed = speed, 0, STOP_CURRENT_TIME);

    /// <summary>The current may not have come to rest yet: its slowing ends too.</summary>
    public void ResumeCurrent()
    {
        Scene.Tweens.Kill(this);
        anim.Speed = 1;
    }

    /// <summary>A start is an end turned round, so its current runs backwards.</summary>
    public void Reset() => ChangeElectricityDirection(cableTile.parameters.IsStart ? 1 : 0);
    public void ChangeElectricityDirection() => ChangeElectricityDirection(anim.Is(ANIM_DIRECTION_STR) ? 0 : 1);

    public void ChangeElectricityDirection(float value)
    {
        ResumeCurrent();
        anim.Set(ANIM_DIRECTION_STR, value);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag != "Player" || Player.instance is not { } player || !player.CanEnterCable()) return;
        var way = Position - player.Position;
        cableTile.Enter(cableTile.GetOrientation() switch
        {
            CableTile.Orientation.VERTICAL => Directions.GetClosestHorizontalDirectionFromVector(way),
            CableTile.Orientation.HORIZONTAL => Directions.GetClosestVerticalDirectionFromVector(way),
            _ => Directions.GetClosestDirectionFromVector(way),
        });
    }
}
