/*
 * Ties one cell of a path to its cable line and to the piece that is seen and touched. Init stores
 * the line and the cell, then copies a fitting CableTileCollision onto this object. A touch comes
 * from that piece to Enter, which shows a spark and passes the cell and the direction to the line.
 * Calls about the current go the other way, from the line through this tile to the piece, so Init
 * must come before them.
 */
using static Plinder.Directions;

namespace Plinder;

/// <summary>One cell of a cable. It hands whoever touches it to its <see cref="CableLine"/>, and never harms him.</summary>
public sealed class CableTile : Component
{
    /// <summary>The shape of one piece of cable; the corners are named by the way in and the way out.</summary>
    public enum Orientation
    {
        HORIZONTAL, VERTICAL,
        CORNER_UP_LEFT, CORNER_UP_RIGHT, CORNER_DOWN_LEFT, CORNER_DOWN_RIGHT,
        CORNER_LEFT_UP, CORNER_RIGHT_UP, CORNER_LEFT_DOWN, CORNER_RIGHT_DOWN,
        NONE
    }

    public const int TILE_SIZE = 16;

    public required SparkParticle enterParticle;
    public CableLine cableLine = null!;
    public PathCell parameters;
    public CableTileCollision cableTileCollision = null!;

    public static readonly Template Template = new("cable_tile", o =>
    {
        // Built with the tile and kept off until Enter needs it, so each tile reuses a single
        // spark of its own.
        var spark = SparkParticle.Template.Build().Off();
        o.Add(spark)
            .Add(new CableTile { enterParticle = spark.Get<SparkParticle>()! });
    });

    public void Init(CableLine cable, PathCell cell)
    {
        (cableLine, parameters) = (cable, cell);
        // The piece depends on the cell: a socket at either end, else a corner or a straight. The
        // line and the cell must be stored first, for the piece's Init reads them back from this
        // tile.
        cableTileCollision = CableTileCollision.For(cell).Copy(Object, Vector2.Zero).Get<CableTileCollision>()!;
        cableTileCollision.Init(this);
    }

    public Orientation GetOrientation() => parameters.Orientation;
    public PathCell GetParameters() => parameters;
    public CableLine GetCableLine() => cableLine;
    public bool CanFlipTile() => !parameters.IsStart && !parameters.IsEnd;
    public bool HaveCustomExitPoint() => cableTileCollision.customExitPoint != null;
    /// <summary>
    /// Without a custom point this is just the tile's Position, so ask HaveCustomExitPoint first. A
    /// level end has the point (0, 1), which puts the exit one unit above Position.
    /// </summary>
    public Vector2 GetCustomExitPointPos() => Position + cableTileCollision.customExitPoint.GetValueOrDefault();
    public void ChangeElectricityDirection() => cableTileCollision.ChangeElectricityDirection();
    public void StopCurrent() => cableTileCollision.StopCurrent();

    public void Enter(Direction direction)
    {
        // No pool is passed, so the spark switches itself off when it ends and can be shown again
        // at the next touch.
        enterParticle.Init();
        cableLine.PlayerEnter(parameters, direction);
    }

    /// <summary>
    /// Both directions are those of travel: UP then RIGHT comes in from below and gives
    /// CORNER_UP_RIGHT, while the simplified version names the same corner CORNER_DOWN_RIGHT, by
    /// the sides it joins. A missing direction is caught first; pairs that make no corner fall
    /// through to the way out alone.
    /// </summary>
    public static Orientation GetCornerOrientation(Direction wayIn, Direction wayOut) => (wayIn, wayOut) switch
    {
        (Direction.NONE, _) or (_, Direction.NONE) => Orientation.NONE,
        (Direction.UP, Direction.LEFT) => Orientation.CORNER_UP_LEFT,
        (Direction.UP, Direction.RIGHT) => Orientation.CORNER_UP_RIGHT,
        (Direction.DOWN, Direction.LEFT) => Orientation.CORNER_DOWN_LEFT,
        (Direction.DOWN, Direction.RIGHT) => Orientation.CORNER_DOWN_RIGHT,
        (Direction.LEFT, Direction.UP) => Orientation.CORNER_LEFT_UP,
        (Direction.RIGHT, Direction.UP) => Orientation.CORNER_RIGHT_UP,
        (Direction.LEFT, Direction.DOWN) => Orientation.CORNER_LEFT_DOWN,
        (Direction.RIGHT, Direction.DOWN) => Orientation.CORNER_RIGHT_DOWN,
        _ => GetTileOrientation(wayOut),
    };

    /// <summary>A corner named by the two sides of the cell that it joins, whichever way it is run through.</summary>
    public static Orientation GetSimplifiedCornerOrientation(Direction wayIn, Direction wayOut) => (wayIn, wayOut) switch
    {
        (Direction.LEFT, Direction.UP) or (Direction.DOWN, Direction.RIGHT) => Orientation.CORNER_UP_RIGHT,
        (Direction.RIGHT, Direction.UP) or (Direction.DOWN, Direction.LEFT) => Orientation.CORNER_UP_LEFT,
        (Direction.LEFT, Direction.DOWN) or (Direction.UP, Direction.RIGHT) => Orientation.CORNER_DOWN_RIGHT,
        (Direction.RIGHT, Direction.DOWN) or (Direction.UP, Direction.LEFT) => Orientation.CORNER_DOWN_LEFT,
        _ => Orientation.NONE,
    };
}
