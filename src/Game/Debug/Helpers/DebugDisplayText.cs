/*
 * Grows a checksum label into view and shrinks it away again when Globals.debugON is set;
 * otherwise Started turns the object off. The template gives the object scale zero, so it stays
 * unseen until the first tween.
 */
using System.Globalization;

namespace Plinder;

/// <summary>Shows the day's checksum for a few seconds while chunks have their names: equal numbers, equal towers.</summary>
public sealed class DebugDisplayText : Component
{
    private const float ComesAfter = 6, GoesAfter = 10, Takes = 0.5f;

    public static readonly Template Template = new("checksum", o =>
    {
        o.LocalScale = Vector2.Zero;
        o.At(Ui.At(108, 100))
            .Add(new TextComponentImage(Ui.HUD) { kerning = -1 })
            .Add(new DebugDisplayText());
    });

    protected override void Started()
    {
        if (Globals.debugON) setText();
        else Object.Active = false;
    }

    public void setText()
    {
        Get<TextComponentImage>()!.SetText(Globals.checksum.ToString(CultureInfo.InvariantCulture));
        Scene.Log.Line($"Globals.checksum:{Globals.checksum}");
        // Only the delays keep the two tweens apart: it grows from 6 to 6.5 seconds and shrinks
        // from 10 to 10.5.
        Scene.Tweens.Scale(Object, 1, Takes).Delay(ComesAfter);
        Scene.Tweens.Scale(Object, 0, Takes).Delay(GoesAfter);
    }
}
