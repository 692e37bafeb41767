namespace Plinder;

/// <summary>What a blow knocks off an enemy: it touches nothing, and falls out of the picture.</summary>
public static class LoosePart
{
    private const float Gravity = 70, LifeTime = 2;

    public static Template Of(string sprite) => new(sprite, o => o
        .Add(new Body { GravityScale = Gravity })
        .Add(new SpriteRenderer(sprite, EnemyParts.ShotOrder))
        .Add(new DestroyAfterTime { time = LifeTime }));
}
