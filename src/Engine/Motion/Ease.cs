namespace Plinder.Engine;

/// <summary>How a move spends its time: each takes the share of time gone by and gives the share of the way.</summary>
public static class Ease
{
    private const float Overshoot = 1.70158f;       // swings a tenth beyond the goal

    public static float Linear(float t) => t;
    public static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static float InQuad(float t) => t * t;
    public static float OutQuad(float t) => t * (2 - t);
    public static float InOutQuad(float t) => Both(InQuad, t);
    public static float InCubic(float t) => t * t * t;
    public static float OutCubic(float t) => Out(InCubic, t);
    public static float InOutCubic(float t) => Both(InCubic, t);
    public static float InQuart(float t) => t * t * t * t;
    public static float OutQuart(float t) => Out(InQuart, t);
    public static float InQuint(float t) => t * t * t * t * t;
    public static float OutQuint(float t) => Out(InQuint, t);
    public static float InExpo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    public static float OutExpo(float t) => Out(InExpo, t);
    public static float InCirc(float t) => 1 - MathF.Sqrt(MathF.Max(0, 1 - t * t));
    public static float OutCirc(float t) => Out(InCirc, t);
    public static float InOutCirc(float t) => Both(InCirc, t);
    public static float OutElastic(float t)
        => t <= 0 ? 0 : t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t) * MathF.Cos(t * MathF.Tau / 0.3f);
    public static float InBounce(float t) => Out(OutBounce, t);
    public static float InBack(float t) => Back(t, Overshoot);
    public static float OutBack(float t) => 1 - Back(1 - t, Overshoot);
    public static float InOutBack(float t) => Both(InBack, t);

    /// <summary>A ball let fall on the goal: four arcs, each half as long as the one before.</summary>
    public static float OutBounce(float t)
    {
        const float unit = 1 / 2.75f;
        if (t < unit) return t * t / (unit * unit);
        var (middle, rest) = t < 2 * unit ? (1.5f, 0.75f) : t < 2.5f * unit ? (2.25f, 0.9375f) : (2.625f, 0.984375f);
        float off = t / unit - middle;
        return off * off + rest;
    }

    /// <summary>They swing back by more or less than <see cref="InBack"/>, whose overshoot is 1.7.</summary>
    public static Func<float, float> InBackBy(float overshoot) => t => Back(t, overshoot);
    public static Func<float, float> InOutBackBy(float overshoot) => t => Both(s => Back(s, overshoot), t);

    private static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);
    private static float Out(Func<float, float> ease, float t) => 1 - ease(1 - t);
    private static float Both(Func<float, float> ease, float t) => t < 0.5f ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;

    /// <summary>
    /// A curve drawn through points (time, value), smooth, and never beyond the points it runs between. Outside them it
    /// keeps its first or last value.
    /// </summary>
    public static Func<float, float> Curve(params (float Time, float Value)[] points)
    {
        var slopes = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            float before = i > 0 ? Slope(i - 1) : Slope(i), after = i < points.Length - 1 ? Slope(i) : before;
            slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
        return t =>
        {
            if (t <= points[0].Time) return points[0].Value;
            int i = 1;
            while (i < points.Length && t > points[i].Time) i++;
            if (i == points.Length) return points[^1].Value;
            var (a, b) = (points[i - 1], points[i]);
            float span = b.Time - a.Time, s = (t - a.Time) / span;
            return a.Value + s * (span * slopes[i - 1]
                + s * (3 * (b.Value - a.Value) - span * (2 * slopes[i - 1] + slopes[i])
                + s * (2 * (a.Value - b.Value) + span * (slopes[i - 1] + slopes[i]))));
        };

        float Slope(int i) => i + 1 >= points.Length || i < 0 ? 0
            : (points[i + 1].Value - points[i].Value) / MathF.Max(1e-6f, points[i + 1].Time - points[i].Time);
    }

    /// <summary>Follows a goal like a spring that never swings over it, and keeps its speed between calls.</summary>
    public static Vector2 Follow(Vector2 from, Vector2 goal, ref Vector2 speed, float seconds, float passed)
    {
        float pull = 2 / MathF.Max(0.0001f, seconds), left = MathF.Exp(-pull * passed);
        var off = from - goal;
        var swing = (speed + pull * off) * passed;
        speed = (speed - pull * swing) * left;
        return goal + (off + swing) * left;
    }

    public static float Follow(float from, float goal, ref float speed, float seconds, float passed)
    {
        var both = new Vector2(speed, 0);
        float now = Follow(new Vector2(from, 0), new Vector2(goal, 0), ref both, seconds, passed).X;
        speed = both.X;
        return now;
    }
}
