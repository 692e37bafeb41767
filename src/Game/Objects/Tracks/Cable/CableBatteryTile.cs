/*
 * Shows one piece of the lead and its short flash. The battery calls Init as it lays the piece,
 * which picks the plain and the lit picture by shape, and ChangeLit when the signal arrives; the
 * end of the punch puts the plain picture back.
 */
namespace Plinder;

/// <summary>One cell of the thin lead from a battery to its cable. It lights up as the signal passes.</summary>
public sealed class CableBatteryTile : Component
{
    private const float punchScaleTime = 0.35f;

    public required SpriteRenderer spriteRenderer;
    public CableTile.Orientation orientation;
    private string defaultSprite = "", litSprite = "";

    public static readonly Template Template = new("battery_lead", o =>
    {
        var picture = new SpriteRenderer("battery.lead", TilePath.Order);
        o.Add(new SceneObject("picture").Add(picture))
            .Add(new CableBatteryTile { spriteRenderer = picture });
    });

    public void Init(PathCell cell)
    {
        orientation = cell.IsCorner ? CableTile.GetSimplifiedCornerOrientation(cell.In, cell.Out) : cell.Orientation;
        (defaultSprite, litSprite) = cell.IsCorner ? ("battery.bend", "battery.bend.lit") : ("battery.lead", "battery.lead.lit");
        cell.Fit(spriteRenderer);
        ChangeDefault();
    }

    public void ChangeLit()
    {
        // The piece on the cable's own cell is switched off but still gets its turn in the
        // battery's loop.
        if (!Object.Active) return;
        spriteRenderer.Name = litSprite;
        // Pieces start 0.05 s apart and stay lit for 0.35 s, so on a long lead about seven glow at
        // once.
        Scene.Tweens.PunchScale(Object, GetPunchScaleVector(), punchScaleTime, elasticity: 0).Then(ChangeDefault);
    }

    public void ChangeDefault() => spriteRenderer.Name = defaultSprite;

    /// <summary>A straight piece swells more across than along.</summary>
    public Vector2 GetPunchScaleVector() => orientation switch
    {
        CableTile.Orientation.VERTICAL => new(0.66f, 0.33f),
        CableTile.Orientation.HORIZONTAL or CableTile.Orientation.NONE => new(0.33f, 0.66f),
        _ => new(0.5f, 0.5f),
    };
}
