namespace Plinder;

/// <summary>
/// Pieces that many enemy templates are built of. An enemy's origin is the top left corner of its cell: the floor lies 16
/// below it, and it turns round x = 0.
/// </summary>
public static class EnemyParts
{
    /// <summary>Drawing orders: in front of the tower, behind the player.</summary>
    public const int BodyOrder = 5, ShotOrder = 6;

    /// <summary>Comes and goes in a puff, whose middle is at this height. Every enemy that a chunk places needs one.</summary>
    /// <param name="large">For bodies of more than 24.</param>
    /// <param name="friendly">For what hurts nobody.</param>
    public static SceneObject AppearsInPuff(this SceneObject enemy, float y, bool large = false, bool friendly = false)
    {
        var puff = new SpriteRenderer { Order = Spawning.EffectOrder };
        return enemy
            .Add(new SceneObject("puff").At(0, y).Add(puff))
            .Add(new AppearDisappear
            {
                shouldPlayAppear = true,
                isFriendly = friendly,
                targetSpriteRenderer = puff,
                LargePuff = large,
            });
    }

    /// <summary>
    /// A child that calls in every step in which it touches a wall. It turns with its enemy, and the player never meets it.
    /// </summary>
    public static SceneObject WallFeeler(float x, float y, Action touched, float height = 4) => new SceneObject("wall feeler")
        .At(x, y)
        .In(Layers.passableEnemy)
        .Add(new BoxCollider(2, height) { IsTrigger = true })
        .Add(new GroundedStomper { m_Event = touched, keepsCalling = true });

    /// <summary>Whether this ends its way up or down, which the player never does.</summary>
    public static bool Stops(this Collision collision, Vector2 way)
        => collision.Held && Vector2.Dot(collision.Normal, way) < 0 && !collision.Object.Tag.Contains("Player");

    /// <summary>The body and picture of a round shot that keeps the speed it is launched with.</summary>
    public static SceneObject FliesStraight(this SceneObject shot, string sprite, float radius, int order = ShotOrder) => shot
        .In(Layers.missile)
        .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
        .Add(new CircleCollider(radius) { IsTrigger = true })
        .Add(new SpriteRenderer(sprite, order))
        .Add(new AnimatedElement(sprite));

    /// <summary>Makes this object hurt as a part of an enemy, or as its shot. It needs a trigger.</summary>
    public static SceneObject Harmful(this SceneObject part) => part
        .Tagged("Spike")
        .Add(new SpikeIsEnemy());
}
