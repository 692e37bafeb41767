namespace Plinder;

/// <summary>A pooled fruit that flies to its place on the screen.</summary>
public sealed class FruitTweening(params Look[] sprites) : Component
{
    private ObjectPool? pool;

    /// <summary>The first pool keeps it.</summary>
    public void Init(ObjectPool pool) => this.pool ??= pool;

    public void Move(Vector2 startPos, Vector2 endPos, float preDelay, float tweenTime, Func<float, float> ease)
    {
        Position = startPos;
        var image = Get<SpriteRenderer>()!;
        image.Show(sprites[Chance.Range(0, sprites.Length)]);
        image.Visible = true;
        Scene.Tweens.Move(Object, endPos, tweenTime).Delay(preDelay).Ease(ease).Then(EndMove);
    }

    private void EndMove()
    {
        Get<SpriteRenderer>()!.Visible = false;
        pool?.AddObject(Object);
    }
}
