namespace Plinder;

/// <summary>
/// A walker that puffs itself up at the sight of the player, and then lashes along its floor with its tongue. The tongue is
/// drawn in the frames of the attack; the weapon is only its box.
/// </summary>
public sealed class Toad : EnemyWalking
{
    /// <summary>The tongue's box at a scale of 1, from the toad's middle. Its height is always halved.</summary>
    private const float TongueLength = 10, TongueHeight = 6;
    private const float In = EnemyAnimMelee.WeaponAtRest;
    private static readonly Vector2 helmetPlace = new(0, 10), helmetToss = new(-50, 170);

    /// <summary>The name of its sprites once a stomp has knocked its helmet off; none if it wears none.</summary>
    public string? bareheaded;
    private Collider tongue = null!;

    private static readonly Template helmet = LoosePart.Of("toad.helmet");

    /// <summary>The green one sees only what is ahead.</summary>
    public static readonly Template Green = new("meleegreen", o => Build(o, "frog", height: 14,
        lash: [In, In, In, In, In, 2.4f, 3.8f, 3.8f, 3.8f, 2.4f, In],
        new Toad
        {
            velocity = 24,
            frontDistance = 72,
        }));

    /// <summary>The red one reaches further, whips round at whoever is behind it, and its helmet takes the first stomp.</summary>
    public static readonly Template Red = new("meleered", o => Build(o, "toad", height: 18,
        lash: [In, In, In, In, In, 3.2f, 5.4f, 5.4f, 5.4f, 3.2f, In],
        new Toad
        {
            velocity = 27,
            frontDistance = 88,
            turnsAround = true,
            backDistance = 56,
            health = 2,
            bareheaded = "toad.bare",
        }));

    private static SceneObject Build(SceneObject o, string sprites, float height, float[] lash, Toad toad)
    {
        toad.stompable = true;
        toad.melee = true;
        toad.halfWidth = 8;
        toad.shouldJumpOffCliffs = false;
        toad.meleeSprite = new SpriteRenderer();
        toad.tongue = new BoxCollider(TongueLength, TongueHeight, TongueLength / 2, 0) { On = false };
        return o
            .WithStandingBody(width: 15, height)
            .Add(toad)
            .Add(new EnemyAnimMelee(sprites) { attackScale = lash })
            .Add(new SceneObject("tongue") { LocalScale = new(In) }
                .In(Layers.melee)
                .Add(toad.meleeSprite)
                .Add(toad.tongue));
    }

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        tongue.On = attackingCnt > 0 && stompedCnt == 0;      // else he would bump into it inside a toad that lets him through
    }

    /// <summary>A stomp breaks off the attack, which would otherwise play on in place of the stomped frames.</summary>
    public override void PlayerStomp(bool shouldStomp)
    {
        base.PlayerStomp(shouldStomp);
        endAttacking();
        setMeleeScale(In);
        if (bareheaded == null) return;
        helmet.Launch(Position + helmetPlace, helmetToss * new Vector2(Facing, 1), Level.additionalFixableStuff);
        ((EnemyAnimMelee)animBase).SwapSprites(bareheaded);
        bareheaded = null;
    }
}
