/*
 * Builds the player's scene object and the short-lived pictures that he throws about him. The
 * small templates are recipes for one puff, ring or drop each. The callback of the main template
 * first makes the parts as locals, because one part is often needed twice: once to hang on the
 * object or on a child of it, and once to be handed to the Player component through its members.
 * The Player is therefore made near the end, when all that it refers to exists.
 */
namespace Plinder;

public sealed partial class Player
{
    /// <summary>
    /// The sprite name serves both the renderer and the animation, which takes all frames under
    /// that name and runs through them once. Order 9 is one below his own picture's 10.
    /// </summary>
    private static Template Puff(string name, string sprite, int fps, int order = 9) => new(name, o => o
        .Add(new SpriteRenderer(sprite, order))
        .Add(new AnimatedElement { animationSprites = [.. Look.All(sprite)], animationFPS = fps, looping = false }));

    /// <summary>
    /// Both carry the object name dust and play at the same rate; only the sprite differs.
    /// </summary>
    private static readonly Template dustPuff = Puff("dust", "fx.dust", 15), crumb = Puff("dust", "fx.dust.small", 15);
    private static readonly Template jumpPuff = Puff("jumpEffect", "fx.dust", 20);
    private static readonly Template ring = Puff("doubleJumpEffect", "fx.ring", fps: 24, order: 10);
    private static readonly Template deathPiece = new("deathEffect", o => o.Add(new SpriteRenderer("fx.drop", order: 20)));
    /// <summary>
    /// The same sprite as the death piece, told apart by its second frame, since frames count from
    /// 0.
    /// </summary>
    private static readonly Template deathTail =
        new("deathTrail", o => o.Add(new SpriteRenderer("fx.drop", order: 20) { Frame = 1 }));
    private static readonly Template mudDrop = new("mudSplash", o => o.Add(new SpriteRenderer("fx.mud", order: 11)));
    private static readonly Template gasPuff = new("gasPuff", o => o.Add(new SpriteRenderer("fx.gas", order: 11)));
    public static readonly Template IceSkid = new("IceSkid", o => o
        .Add(new SpriteRenderer("fx.skid", order: 3))
        .Add(new BasicAnim { sprites = Look.All("fx.skid") }));
    public static readonly Template SnowMeltAnim = new("SnowMeltAnim", o => o
        .Add(new SpriteRenderer("snowtile.melt", order: 11))
        .Add(new BasicAnim { sprites = Look.All("snowtile.melt") }));

    public static readonly Template Template = new("Player", o =>
    {
        // With the angle frozen the solver can push him but not turn him, so the offsets of heels
        // and feet below keep pointing down.
        var body = new Body { GravityScale = DEFAULT_GRAVITY_SCALE, Freeze = Freeze.Angle };
        // Higher than his side probes reach: else they start inside a ceiling that he bumps into, and take it for a wall.
        var solid = new BoxCollider(16, 16.3f, 0, 0.15f) { Shoulder = ShoulderBelow };
        // A touch smaller than he looks: what kills him must have hit him.
        var hurt = new BoxCollider(12, 14) { IsTrigger = true };
        // The heels are flush with the sides of the solid box: 4 wide around -6 and 6, they cover
        // -8 to -4 and 4 to 8. Being 2 high around -8, they reach 1 below his soles.
        var leftHeel = new BoxCollider(4, 2, -6, -8) { IsTrigger = true };
        var rightHeel = new BoxCollider(4, 2, 6, -8) { IsTrigger = true };
        // Only 4 wide in the middle of a body of 16, so a thing from the side must be 6 deep in
        // him before it touches this.
        var crushSensor = new BoxCollider(4, 4) { IsTrigger = true };
        var picture = new SpriteRenderer("hero.run", order: 10);
        // The underside of the solid box: its middle lies at 0.15 and half its height is 8.15,
        // which gives -8.
        var feet = new SceneObject("bottomPoint").At(0, -8);
        // Behind the tower, where it hides nothing of what has killed him.
        var splat = new SpriteRenderer("fx.splat", order: 0) { Visible = false };
        // The crumb is listed twice, so small puffs outnumber large ones two to one in the list.
        var dust = new Particles { particleList = [dustPuff, crumb, crumb], capacity = 60, randomiseOrder = true };
        var footDust = new Particles { particleList = [dustPuff], capacity = 8 };

        // Hangs the pool on the player's object and returns it as well, so that the initialiser
        // below can add and assign in one go. Each effect has its own pool, and a burst of one
        // takes nothing from another's capacity.
        Particles Pool(Template template, int capacity)
        {
            var pool = new Particles { particleList = [template], capacity = capacity };
            o.Add(pool);
            return pool;
        }

        o.Tagged("Player").In(Layers.player)
            .Add(body)
            .Add(solid)
            .Add(picture)
            .Add(dust)
            .Add(footDust);
        o.Add(DuplicateSprite.MudOver(picture));
        o.Add(new SceneObject("splat").Add(splat));
        // Layer and tag belong to an object, not to a collider. Each trigger that needs a layer
        // other than the player's therefore sits on a child of its own.
        o.Add(new SceneObject("death collider").Tagged("Player").In(Layers.death).Add(hurt));
        o.Add(new SceneObject("left heel").Tagged("Player").In(Layers.heels).Add(leftHeel).Add(new Heels(Heels.Side.LEFT)));
        o.Add(new SceneObject("right heel").Tagged("Player").In(Layers.heels).Add(rightHeel).Add(new Heels(Heels.Side.RIGHT)));
        o.Add(new SceneObject("crush sensor").Tagged("Player").In(Layers.squasher).Add(crushSensor).Add(new SquasherTest()));
        // The emitter sits at his feet, but its particles come from footDust on the player
        // himself. The Player keeps it as periodicFootDust, which a flight switches off.
        var emitter = new ConstantParticles
        {
            particles = footDust,
            xRange = (-3, 3),
            yRange = (0, 2),
            yVelRange = (4, 12),
            delay = 9,
            delayMin = 5,
        };
        o.Add(feet.Add(emitter));
        // The list collidersToDisable holds all five colliders made above. Another one that is to
        // go off together with them has to be entered there too.
        var player = new Player
        {
            rb = body,
            deathCollider = hurt,
            collidersToDisable = [solid, hurt, leftHeel, rightHeel, crushSensor],
            playerRenderer = picture,
            playerEffects = PlayerEffects.AddTo(o, picture),
            bottomPoint = feet,
            dust = dust,
            periodicFootDust = emitter,
            jumpEffect = Pool(jumpPuff, 4),
            doubleJumpEffect = Pool(ring, 4),
            deathEffect = Pool(deathPiece, 8),
            deathTrail = Pool(deathTail, 16),
            splat = splat,
            mudSplashEffect = Pool(mudDrop, 12),
            toxicCloudEffect = Pool(gasPuff, 12),
        };
        // The selfie renderer is read from the finished component, so this has to come after the
        // Player has been made.
        o.Add(player).Add(new SceneObject("selfie").Add(player.selfieRenderer));
        o.Add(new SpecialCharactersController());
    });

    /// <summary>
    /// His crown is so much narrower than he is, at either side. What catches or throws him does so with all of its edge.
    /// </summary>
    private static float ShoulderBelow(Collider ceiling)
        => ceiling.Tag == "Default" && ceiling.Object.Get<StickyBlock>() == null ? 5 : 0;
}
