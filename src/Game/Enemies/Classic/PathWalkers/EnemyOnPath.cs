namespace Plinder;

/// <summary>A thistle that rides the path of its chunk. Any touch kills, also from above.</summary>
public class EnemyOnPath : EnemyBase
{
    /// <summary>Where it was in its chunk a step ago.</summary>
    public Vector2 oldPosition;

    public static readonly Template Template = new("EnemyOnPath", o => o
        .In(Layers.enemy)
        .Add(new Body { Type = BodyType.Kinematic, Freeze = Freeze.Angle })
        .Add(new CircleCollider(7))
        .Add(new SpriteRenderer { Order = EnemyParts.BodyOrder })
        .Add(new OnPath())
        .Add(new EnemyOnPath())
        .Add(new EnemyAnimWalking("thistle")));

    // The path's clock goes by physics steps: in a frame between two of them it would seem to stand, and face left.
    protected override void PhysicsStep()
    {
        BaseStep();
        if (dead || animBase.IsStopped() || OnPath.PlaceOf(Object) is not { } place) return;
        place += TileMap.CellMiddle;
        Position = originalPosition + place;
        Object.LocalScale = new Vector2(oldPosition.X < place.X ? 1 : -1, 1);
        oldPosition = place;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Object.Tag == "Player") Player.instance?.StartDeathBy(Object, bumped: true);
    }
}
