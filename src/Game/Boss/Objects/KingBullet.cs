/*
 * Flies a pepper straight ahead and settles what its first touch does to the player. Shot sets the
 * speed, the dust and, if asked, the time of its removal. CollisionBegan then picks PlayerStomp or
 * PlayerKill, and both end in DropBullet, which hides the pepper and throws off two halves but
 * doesn't destroy the object.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// A hot pepper out of the King's mill. It flies through walls; who lands on it is thrown up, any other touch kills.
/// </summary>
public class KingBullet : Component
{
    public const float DEFAULT_DESTROY_TIME = 5, DUST_PARTICLE_X_POS = 14;
    /// <summary>
    /// For 0.05 seconds it flies at 130 * 4 = 520, which takes it 26 units out instead of 6.5.
    /// </summary>
    private const float BurstFactor = 4, BurstTime = 0.05f;
    private const int OrderInShaft = 2;

    /// <summary>A stomp goes down by more than this part of the player's speed.</summary>
    private const float LeastFall = 0.2f;

    public static readonly Vector2 PLAYER_JUMP_FORCE = new(100, 300), BULLET_DEBRIS_DROP = new(50, 50);

    private static readonly Template topHalf = Loose("king.shot.top", spin: 300);
    private static readonly Template bottomHalf = Loose("king.shot.bottom", spin: -300);

    /// <summary>More than the player runs: he can't catch up with one that has passed.</summary>
    public float moveSpeed = 130;

    /// <summary>
    /// Kinematic, so neither gravity nor a wall changes its course; only the velocity set here
    /// moves it.
    /// </summary>
    private readonly Body rb2d = new() { Type = BodyType.Kinematic };
    private readonly BoxCollider shape = new(24, 11);
    private readonly SpriteRenderer spriteRenderer = new("king.shot", Order);
    private readonly ParticleSystem dustParticles = new("fx.dust", Order - 1)
    {
        Rate = 18,
        Life = (0.3f, 0.3f),
        SpeedY = (-14, 14),
    };
    /// <summary>
    /// Keeps a later contact from killing the player whom this pepper has just thrown up.
    /// </summary>
    private bool stomped;

    public static readonly Template Template = new("king_bullet", o =>
    {
        var bullet = new KingBullet();
        o.In(Layers.melee)
            .Add(bullet.rb2d)
            .Add(bullet.shape)
            .Add(bullet.spriteRenderer)
            .Add(bullet)
            .Add(new SceneObject("dust").Add(bullet.dustParticles));
    });

    public void Shot(Directions.Direction direction, bool autoDestroy)
    {
        spriteRenderer.FlipX = direction == Directions.Direction.LEFT;
        // The dust trails behind: with an orientation value of 1 it sits at x -14.
        dustParticles.Object.LocalPosition = new(-DUST_PARTICLE_X_POS * Directions.GetOrientationValue(direction), 0);
        dustParticles.Play();
        rb2d.Velocity = Directions.GetVectorValue(direction) * moveSpeed * BurstFactor;
        // ReduceSpeed reads moveSpeed again, so a change made in between counts from then on.
        Scene.Tweens.After(this, BurstTime, () => ReduceSpeed(direction));
        // Five seconds carry it about 26 + 4.95 * 130 = 670 units. Without autoDestroy nothing in
        // this class removes it.
        if (autoDestroy) DestroyBullet(DEFAULT_DESTROY_TIME);
    }

    public void ReduceSpeed(Directions.Direction direction) => rb2d.Velocity = Directions.GetVectorValue(direction) * moveSpeed;

    public void DestroyBullet(float destroyTime) => After(destroyTime, Object.Destroy);

    protected override void CollisionBegan(Collision collision)
    {
        // Looks up through the parents, so a touch by a part of the player counts too.
        if (stomped || collision.Object.GetInParents<Player>() is not { } player) return;
        // A move of (3, -1) has a downward share of 0.32, more than 0.2, and stomps if the normal
        // allows it; (10, -1) has only 0.1 and kills.
        if (IsStomp(collision.Normal, player)) PlayerStomp(player);
        else PlayerKill(player);
    }

    /// <summary>The player is on his way down, and not below the pepper.</summary>
    protected virtual bool IsStomp(Vector2 normal, Player player)
        => normal.Y <= 0 && -player.DeltaVelocity.Normalized().Y > LeastFall;

    /// <summary>
    /// Without a player the pepper still breaks, but nobody is thrown up.
    /// </summary>
    public void PlayerStomp(Player? player)
    {
        stomped = true;
        player?.GrantJump(PLAYER_JUMP_FORCE);
        DropBullet();
    }

    public void PlayerKill(Player player)
    {
        player.StartDeath(forceDeath: false);
        // The pepper breaks whatever StartDeath makes of the touch.
        DropBullet();
    }

    public void DropBullet()
    {
        // Stop ends new dust, and Clear takes away what already hangs in the air.
        dustParticles.Stop();
        dustParticles.Clear();
        // The object lives on until its timer ends, so it must be made untouchable as well as
        // unseen.
        ToggleColliders(false);
        spriteRenderer.Visible = false;
        var facing = new Vector2(spriteRenderer.FlipX ? -1 : 1, 1);
        // The top half flies left and the bottom half right, whichever way the pepper flew; only
        // their pictures are mirrored.
        topHalf.Launch(Position, BULLET_DEBRIS_DROP * new Vector2(-1, 1)).LocalScale = facing;
        bottomHalf.Launch(Position, BULLET_DEBRIS_DROP).LocalScale = facing;
        SoundManager.instance.playSoundInRange("enemy_hit3", Position);
    }

    public void ToggleColliders(bool activate) => shape.On = activate;

    /// <summary>Behind what stands in the shaft, but before the walls.</summary>
    public void RefreshSpriteSorting() => spriteRenderer.Order = Position.X is > 30 and < 190 ? OrderInShaft : Order;

    public void TestShotLeft() => Shot(Directions.Direction.LEFT, autoDestroy: false);
    public void TestShotRight() => Shot(Directions.Direction.RIGHT, autoDestroy: false);
    public void TestPlayerStomp() => PlayerStomp(Player.instance);
}
