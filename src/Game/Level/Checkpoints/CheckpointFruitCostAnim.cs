namespace Plinder;

/// <summary>A fruit that flies between the counter and whoever pays or is paid.</summary>
public sealed class CheckpointFruitCostAnim : Component
{
    public static readonly Template Template =
        new("flying fruit", o => o.Add(new SpriteRenderer("fruit.cherry", Ui.DIALOG + 10)).Add(new CheckpointFruitCostAnim()));

    /// <summary>One after the other, and ever quicker.</summary>
    public static void Fly(Vector2 from, Vector2 to, float seconds, int count)
    {
        float delay = 0, step = 0.1f;
        for (int i = 0; i < count; i++)
        {
            var start = from + new Vector2(Chance.Range(-4f, 4f), Chance.Range(-4f, 4f));
            var end = to + new Vector2(Chance.Range(-8f, 8f), Chance.Range(-8f, 8f));
            var fruit = Template.Copy(null, start);
            fruit.Get<SpriteRenderer>()!.Name = "fruit." + FruitBase.Kinds[Chance.Range(0, FruitBase.Kinds.Length)];
            fruit.Get<CheckpointFruitCostAnim>()!.initSingleTween(start, end, delay, seconds, Ease.InBack);
            delay += step;
            step = MathF.Max(0.05f, step - 0.02f);
        }
    }

    public void initSingleTween(Vector2 from, Vector2 to, float preDelay, float tweenTime, Func<float, float> ease)
    {
        Position = from;
        // Those that wait for their turn would lie in a heap.
        Get<Renderer>()!.Visible = false;
        Scene.Tweens.After(Object, preDelay, () => Get<Renderer>()!.Visible = true);
        Scene.Tweens.Move(Object, to, tweenTime).Delay(preDelay).Ease(ease).Then(Object.Destroy);
    }

    /// <summary>From point to point, slowing down before each.</summary>
    public void initMultiTween(Vector2 from, IReadOnlyList<Vector2> points, float preDelay, float timePerLeg)
    {
        Position = from;
        var flight = Scene.Tweens.Sequence().Wait(preDelay);
        foreach (var point in points) flight.Append(Scene.Tweens.Move(Object, point, timePerLeg).Ease(Ease.OutCirc));
        flight.Then(Object.Destroy);
    }
}
