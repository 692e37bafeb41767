namespace Plinder;

/// <summary>
/// A bud that grows out of a wall, swells, and spits a pip across the shaft at whoever is level with it. Its head is soft.
/// </summary>
public sealed class WallPlant : EnemyStatic
{
    private static readonly Template splat = Spawning.OneShot("pip_burst", "wallplant.pip.burst");

    private static readonly Template pip = new("pip", o => o
        .Harmful()
        .FliesStraight("wallplant.pip", radius: 3)
        .Add(new EnemyShot { burst = splat, sound = "splat", lifeTime = 2 }));

    /// <summary>On a wall to its right, spitting to the left.</summary>
    public static readonly Template Left = new("wallplantL", o => Plant(o, facesRight: false));
    public static readonly Template Right = new("wallplantR", o => Plant(o, facesRight: true));

    // Shots leave 10 above the origin, so the head is up there and the stalk below it.
    private static void Plant(SceneObject o, bool facesRight)
    {
        o.LocalScale = new Vector2(facesRight ? 1 : -1, 1);
        o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic, Freeze = Freeze.Angle })
            .Add(new BoxCollider(18, 14, -2, 9))
            .Add(new SpriteRenderer { Order = EnemyParts.BodyOrder })
            .Add(new WallPlant
            {
                goingRight = facesRight,
                stompable = true,
                shooting = true,
                objectToShoot = pip,
            })
            .Add(new EnemyAnimShooting("wallplant")
            {
                SHOOT_FRAME = 6,
                puffOffset = new(0, 8),
                stompEffectOffset = new(0, 10),
            })
            .Add(new StickToWall { nearestRight = !facesRight });
    }

    protected override void PhysicsStep()
    {
        if (canUpdatePosition()) state = STATE.WALKING;      // it sways again after a shot
        BaseStep();
    }

    /// <summary>Torn off its wall, it falls however it was struck.</summary>
    public override void EnemyDeath() => RigidBody.Type = BodyType.Dynamic;
}
