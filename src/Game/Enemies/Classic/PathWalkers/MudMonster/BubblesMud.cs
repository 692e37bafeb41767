namespace Plinder;

/// <summary>A bubble in the mud monster's wake. It drifts off and goes back to its pool.</summary>
public sealed class BubblesMud : Component
{
    /// <summary>Its drift, in the axes of the place that it leaves from.</summary>
    public Vector2 movePoint = new(-3, 11);
    public float moveTime = 0.5f;
    private ObjectPool? myPool;

    public static readonly Template Template = new("BubblesMud", o => o
        .Add(new SpriteRenderer { Order = EnemyParts.ShotOrder })
        .Add(new Animator().Clip("drift", "mudmonster.bubble"))
        .Add(new BubblesMud()));

    public void Load(ObjectPool pool, SceneObject parentTransform)
    {
        myPool ??= pool;
        var targetPoint = Position + Vector2.TransformNormal(movePoint, parentTransform.World);
        Scene.Tweens.Move(Object, targetPoint, moveTime).RestingInPause().Then(() => myPool.AddObject(Object));
    }
}
