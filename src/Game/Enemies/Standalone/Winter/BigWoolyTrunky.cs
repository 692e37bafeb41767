/*
 * Adds aiming and a cooldown to the walking and shooting of WoolyTrunky. In each live step he
 * looks for the player and for free room ahead, and ShootWait then clears canShoot and starts the
 * shot. Fired sends the ball the way he faces, and ShootPause starts the wait after which Cooldown
 * allows the next shot.
 */
namespace Plinder;

/// <summary>
/// The old woolly one. He watches the floors below him too, and sends a <see cref="BigSnowball"/> rolling down them.
/// </summary>
public sealed class BigWoolyTrunky : WoolyTrunky
{
    /// <summary>How far above himself he sees, and the room that he wants in front of his trunk.</summary>
    private const float sightAbove = 20, roomAhead = 16;
    private const float cooldownTime = 2;

    /// <summary>How far below himself he sees.</summary>
    public float detectionDistance = 180;
    public bool canShoot = true;

    public static new readonly Template Template = new("woolyTrunkySr", o =>
    {
        var trunky = new BigWoolyTrunky
        {
            halfWidth = 13,
            groundDistance = 20,
            Snowball = BigSnowball.Template,
            SnowballSpawn = new(30, -5),
            walkingAnimation = FrameAnimation.Of("wooly.big.walk"),
            shootingAnimation = FrameAnimation.Of("wooly.big.shoot"),
            deadSprite = new("wooly.big.dead"),
        };
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new BoxCollider(26, 29, 0, -1.5f))
            .Add(new SpriteRenderer("wooly.big.walk", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: 0, large: true)
            .Add(EnemyParts.WallFeeler(14, -1.5f, trunky.switchDirection, height: 24))
            .Add(trunky);
    });

    protected override float WindUp => 0.625f;

    protected override void LiveStep()
    {
        // The cheap flag comes first, so he neither looks for the player nor feels for walls
        // during the cooldown.
        if (canShoot && SeesPlayer() && HasRoomToShoot()) ShootWait();
        base.LiveStep();
    }

    private bool SeesPlayer()
    {
        if (Player.instance is not { } player) return false;
        // Positive when the player is lower. At 100 below he is seen; at exactly 20 above, below
        // is -20 and he is not. There is no limit on the distance sideways.
        float below = Position.Y - player.Position.Y;
        if (below <= -sightAbove || below >= detectionDistance) return false;
        Print("player in sight");
        return Facing == (player.Position.X > Position.X ? 1 : -1);
    }

    /// <summary>
    /// Feels from his middle, at the height where the ball appears, over 30 + 16 = 46 units.
    /// </summary>
    private bool HasRoomToShoot() => !WallAhead(SnowballSpawn with { X = 0 }, SnowballSpawn.X + roomAhead);

    protected override void DeadStep()
    {
        if (printing) Scene.Log.Line($"{rb.Velocity}");
        base.DeadStep();
    }

    public override void ShootWait()
    {
        // This must come before canShoot is cleared: only a shot that goes on to ShootPause gets
        // the flag back, and a refused one can be tried again in the next step.
        if (!Paces) return;
        canShoot = false;
        SoundManager.instance.playSoundInRange("wooly_trunky_birth", Position);
        base.ShootWait();
    }

    protected override void Fired(SceneObject ball)
    {
        // The ball rolls left unless told otherwise, so its direction is set as it leaves.
        ball.Get<BigSnowball>()!.goingRight = Facing > 0;
        SoundManager.instance.playSoundInRange("wooly_trunky_fire_big", Position);
    }

    public override void ShootPause()
    {
        base.ShootPause();
        // The two seconds count from the pause after the shot, not from the wind-up.
        After(cooldownTime, Cooldown);
    }

    public void Cooldown() => canShoot = true;

    public override bool SparesHelmet(Player player, SceneObject part) => false;
}
