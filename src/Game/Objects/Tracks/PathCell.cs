using static Plinder.Directions;

namespace Plinder;

/// <summary>
/// One cell of a <see cref="TilePath"/>: where it lies in its chunk, and how the path runs into it and out of it.
/// </summary>
public readonly record struct PathCell(
    int SegmentIndex, int PointIndex, Vector2 Point, Direction In, Direction Out, bool IsStart, bool IsEnd)
{
    public CableTile.Orientation Orientation => CableTile.GetCornerOrientation(In, Out);
    public bool IsCorner => Turn != 0;

    /// <summary>Above 0 the path turns left here, below 0 right.</summary>
    private float Turn => GetVectorValue(In).X * GetVectorValue(Out).Y - GetVectorValue(In).Y * GetVectorValue(Out).X;

    /// <summary>The turn of something that is drawn facing up.</summary>
    public static float AngleOf(Direction direction) => direction switch
    {
        Direction.RIGHT => -90,
        Direction.DOWN => 180,
        Direction.LEFT => 90,
        _ => 0,
    };

    /// <summary>
    /// Turns a picture to fit the cell. All pieces are drawn with the path coming in from below: a straight one goes on
    /// up, a corner turns right, an end stops. A start is an end turned round.
    /// </summary>
    public void Fit(SpriteRenderer picture)
    {
        picture.Object.LocalAngle = AngleOf(IsStart ? GetOpposite(Out) : In);
        picture.FlipX = Turn > 0;
    }
}
