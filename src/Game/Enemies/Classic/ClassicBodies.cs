namespace Plinder;

/// <summary>What the templates of classic enemies begin with: layer, body, box and a place for the picture.</summary>
public static class ClassicBodies
{
    /// <summary>
    /// Just within the walker's ground ray, so that a drawing with its pivot 8 above the feet stands on the floor.
    /// </summary>
    public const float Feet = EnemyWalking.FootReach - 0.25f;

    /// <summary>
    /// A body that falls and stands. The box, which is what kills, rises from the feet: keep it 1 or 2 inside the ink.
    /// Add the enemy next and its animation controller after it, so that a new state shows in the same step.
    /// </summary>
    /// <param name="feet">How far its origin lies above the floor.</param>
    public static SceneObject WithStandingBody(this SceneObject enemy, float width, float height, float feet = Feet) => enemy
        .In(Layers.enemy)
        .Add(new Body { Freeze = Freeze.Angle })
        .Add(new BoxCollider(width, height, 0, height / 2 - feet))
        .Add(new SpriteRenderer { Order = EnemyParts.BodyOrder });

    /// <summary>No power-up, pet or special character can hurt it.</summary>
    public static EnemyBase Indestructible(this EnemyBase enemy)
    {
        enemy.petKillable = enemy.invincibleKillable = enemy.robotFruitKillable = enemy.muscleYolkKillable = false;
        enemy.shouldIgnoreNewHelmet = true;
        return enemy;
    }

    /// <summary>A body without weight. The middle of its box lies <paramref name="y"/> above its origin.</summary>
    public static SceneObject WithFlyingBody(this SceneObject enemy, float width, float height, float y = 0) => enemy
        .In(Layers.enemy)
        .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
        .Add(new BoxCollider(width, height, 0, y))
        .Add(new SpriteRenderer { Order = EnemyParts.BodyOrder });
}
