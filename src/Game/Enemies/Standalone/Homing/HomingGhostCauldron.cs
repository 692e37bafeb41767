namespace Plinder;

/// <summary>A pot that boils over and lets a <see cref="HomingGhost"/> out.</summary>
public sealed class HomingGhostCauldron : HomingLauncher
{
    /// <summary>From its foot to where the ghost comes out.</summary>
    private const float mouthDistance = 40;
    private const int shortGhost = 1, longGhost = 7;
    private static readonly Vector2 watchDistance = new(64, 40);

    public int _numGhostVertibrae = shortGhost;

    public static readonly Template[] Templates =
    [
        Make("GhostPotLeft", -Vector2.UnitX, big: false),
        Make("GhostPotRight", Vector2.UnitX, big: false),
        Make("GhostPotUp", Vector2.UnitY, big: false),
        Make("GhostPotLeftBig", -Vector2.UnitX, big: true),
        Make("GhostPotRightBig", Vector2.UnitX, big: true),
        Make("GhostPotUpBig", Vector2.UnitY, big: true),
    ];

    private static Template Make(string key, Vector2 way, bool big) => new(key, o =>
    {
        string sprite = big ? "ghostpot.big.fire" : "ghostpot.fire";
        o.Add(new SpriteRenderer(sprite, EnemyParts.BodyOrder) { FlipX = way.X < 0 })
            .Add(NewEnemyBase.Untouchable())
            .AppearsInPuff(y: 14, large: true)
            .Add(new HomingGhostCauldron
            {
                fireDir = way,
                firingAnimation = FrameAnimation.Of(sprite),
                _numGhostVertibrae = big ? longGhost : shortGhost,
            });
    });

    protected override Vector2 WatchedSpot => Position + fireDir * watchDistance;

    /// <summary>
    /// Upright it stands on the floor of its cell. On its side it hangs a row higher, on a wall two cells behind.
    /// </summary>
    protected override void Started()
    {
        Object.LocalAngle = Steering.Heading(fireDir);
        Position += fireDir.X switch
        {
            > 0 => new Vector2(-16, 8),
            < 0 => new Vector2(32, 8),
            _ => new Vector2(8, -16),
        };
    }

    protected override SceneObject fire()
    {
        var ghost = HomingGhost.Template.CopyInWorld(null, Position + fireDir * mouthDistance);
        ghost.Get<HomingGhost>()!.setup(this, fireDir, _numGhostVertibrae);
        return ghost;
    }

    /// <summary>Its ghost is over, and it may send another.</summary>
    public void removeGhost() => pursuer?.Destroy();
}
