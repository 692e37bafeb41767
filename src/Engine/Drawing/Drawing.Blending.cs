using System.Runtime.InteropServices;

namespace Plinder.Engine;

public sealed partial class Drawing
{
    private readonly List<Quad> blended = [];

    /// <summary>
    /// The picture between the last two frames, for screens that refresh at another rate than 60 a second. A thing that was not
    /// there before, has changed its shape or has jumped shows where it is now.
    /// </summary>
    public ReadOnlySpan<Quad> Between(float part)
    {
        if (part >= 1) return Quads;
        blended.Clear();
        blended.AddRange(Quads);
        var to = CollectionsMarshal.AsSpan(blended);
        var from = CollectionsMarshal.AsSpan(before);
        foreach (var item in seen)
        {
            if (item.Before < 0) continue;
            for (int i = 0; i < item.QuadCount; i++)
            {
                ref var now = ref to[item.FirstQuad + i];
                ref var was = ref from[item.Before + i];
                if (MathF.Abs(now.A.X - was.A.X) + MathF.Abs(now.A.Y - was.A.Y) > Jump) continue;
                Blend(ref now.A, was.A, part);
                Blend(ref now.B, was.B, part);
                Blend(ref now.C, was.C, part);
                Blend(ref now.D, was.D, part);
            }
        }
        return to;
    }

    private static void Blend(ref Corner now, in Corner was, float part)
    {
        now.X = was.X + (now.X - was.X) * part;
        now.Y = was.Y + (now.Y - was.Y) * part;
    }
}
