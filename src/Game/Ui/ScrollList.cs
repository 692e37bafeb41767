namespace Plinder;

/// <summary>
/// Rows of any height below one another, cut at a rectangle. They follow the pointer, run out, and turn with the wheel.
/// </summary>
public sealed class ScrollList(int width, int height, int order) : Component
{
    /// <summary>Speeds count in frames, as on the calendar's page.</summary>
    private const float slows = 0.9f, wheelPush = 4;
    private const int thumbWidth = 2;

    private readonly SceneObject rows = new("rows");
    private readonly Plate thumb = new(thumbWidth, 0, SpriteSheets.Shared.Palette['4'], order + 3) { Pivot = new(1, 1) };
    private float length, scrolled, speed, lastTouch;
    private bool held;

    private float Reach => MathF.Max(0, length - height);
    private float Touch => Scene.Pointer.Place.Y * 2 * Scene.Drawing.HalfHeight;

    protected override void Created() => Object
        .Add(new Mask(width, height))
        .Add(new Plate(width, height, Rgba.White.WithAlpha(0), order + 3))      // what takes the presses
        .Add(new SceneObject("thumb").Add(thumb))
        .Add(rows);

    /// <summary>The row's place is its middle, and one of its components is an <see cref="IListRow"/>.</summary>
    public void Add(SceneObject row)
    {
        foreach (var picture in row.GetAll<Renderer>(alsoInactive: true)) picture.Masking = Masking.Inside;
        rows.Add(row);
    }

    /// <summary>After rows have come, gone or changed their height. Those that are off take no room.</summary>
    public void Stack()
    {
        length = 0;
        foreach (var row in rows.Children)
        {
            if (!row.Active) continue;
            float rowHeight = row.Get<IListRow>()!.Height;
            row.LocalPosition = new Vector2(0, -MathF.Floor(length + rowHeight / 2));
            length += rowHeight;
        }
    }

    public void ScrollToTop() => (scrolled, speed, held) = (0, 0, false);

    protected override void PointerPressed() => (held, speed, lastTouch) = (true, 0, Touch);
    protected override void PointerReleased() => held = false;

    protected override void LateStep()
    {
        if (held)
        {
            float pulled = Touch - lastTouch;
            lastTouch = Touch;
            scrolled += pulled;
            speed = (speed + pulled) / 2;
        }
        else
        {
            speed = speed * slows - Scene.Pointer.Wheel * wheelPush;
            scrolled += speed;
        }
        scrolled = Math.Clamp(scrolled, 0, Reach);
        rows.LocalPosition = new Vector2(0, height / 2 + MathF.Round(scrolled));
        PlaceThumb();
    }

    private void PlaceThumb()
    {
        thumb.Visible = Reach > 0;
        if (!thumb.Visible) return;
        thumb.Size = new Vector2(thumbWidth, MathF.Round(height * height / length));
        thumb.Object.LocalPosition = new Vector2(width / 2, height / 2 - MathF.Round(scrolled / Reach * (height - thumb.Size.Y)));
    }
}
