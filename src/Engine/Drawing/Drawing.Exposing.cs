using System.Numerics;

namespace Plinder.Engine;

public sealed partial class Drawing
{
    /// <summary>
    /// What a second camera with a view of its own sees now of the renderers that it is allowed. The picture in the window
    /// stays as it is.
    /// </summary>
    public Exposure Expose(Area view, Rgba? ground, Func<Renderer, bool> shows)
    {
        Settle();
        var own = new Pen();
        var toView = Matrix3x2.CreateTranslation(-view.Middle);
        foreach (var mask in masks) mask.Area = Area.Around(mask.Offset, mask.Size).At(mask.Object.World * toView);
        own.Begin(Area.Around(Vector2.Zero, view.Size), view.Middle, masks, Sheets.Atlas.Dot);
        if (ground is { } colour) own.Cover(colour);
        foreach (var (_, _, _, who) in items)
        {
            if (!who.Visible || who.Tint.A == 0 || !who.Bounds.Meets(view) || !shows(who)) continue;
            own.Take(who, who.Object.World * toView, whole: false);
            who.Draw(own);
        }
        own.Crop();
        return new(view.Size, [.. own.Quads]);
    }
}
