namespace Plinder;

/// <summary>Something small that the King sheds. It comes out of a pool, flies by itself, and goes back after its time.</summary>
/// <remarks>It touches nothing, so it needs no body.</remarks>
/// <param name="gravity">Units a second, each second.</param>
public abstract class KingDebris(string sprite, float gravity, float lifeTime) : Component
{
    protected readonly SpriteRenderer spriteRenderer = new(sprite, KingParts.Order + 1);

    protected Vector2 velocity;

    private ObjectPool? parentPool;

    /// <summary>Seconds of game time since it set out.</summary>
    protected float Age { get; private set; }

    /// <summary>1 or -1.</summary>
    protected static int RandomSide() => Chance.Value > 0.5f ? 1 : -1;

    /// <summary>To one side of a point, at some height beside it.</summary>
    protected static Vector2 Beside(Vector2 point, Vector2 radius, int side)
        => point + new Vector2(radius.X * side, Chance.Range(-radius.Y, radius.Y));

    protected void BuildOn(SceneObject item) => item.Add(spriteRenderer).Add(this);

    protected void SetOut(ObjectPool pool, Vector2 from)
    {
        parentPool ??= pool;
        Age = 0;
        Position = from;
        Object.SkipBlending();
    }

    protected override void FrameStep()
    {
        Age += Clock.Delta;
        velocity.Y -= gravity * Clock.Delta;
        Position += velocity * Clock.Delta;
        if (Age >= lifeTime) parentPool?.AddObject(Object);
    }
}
