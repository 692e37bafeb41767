namespace Plinder;

/// <summary>
/// A gun that spits a <see cref="HomingMissile"/>, and the next one only when that is gone and it has cooled down.
/// </summary>
public sealed class HomingMissileCannon : HomingLauncher
{
    private const float watchDistance = 40, flashDistance = 28;

    public float _coolDown = 3;
    /// <summary>Without it, it fires only once each time that it wakes.</summary>
    public bool _oneShot = true;
    private float _t;
    private bool hasFired;

    private static readonly Template fireAnimPF = Spawning.OneShot("HomingCannonFlash", "skullgun.flash");

    public static readonly Template[] Templates =
    [
        Make("homingcannonDown", -Vector2.UnitY),
        Make("homingcannonLeft", -Vector2.UnitX),
        Make("homingcannonRight", Vector2.UnitX),
        Make("homingcannonUp", Vector2.UnitY),
    ];

    private static Template Make(string key, Vector2 way)
    {
        // In profile its mouth would seem to look aside when it fires up or down.
        string picture = way.X == 0 ? "skullgun.fire.down" : "skullgun.fire";
        return new(key, o => o
            .Add(new SpriteRenderer(picture, EnemyParts.BodyOrder) { FlipX = way.X < 0, FlipY = way.Y > 0 })
            .Add(NewEnemyBase.Untouchable())
            .AppearsInPuff(y: 0, large: true)
            .Add(new HomingMissileCannon { fireDir = way, firingAnimation = FrameAnimation.Of(picture) }));
    }

    protected override Vector2 WatchedSpot => Position + fireDir * watchDistance;
    protected override bool CanFire => _t <= 0 && (_oneShot || !hasFired) && base.CanFire;

    protected override void Enabled()
    {
        base.Enabled();
        _t = _coolDown;
        hasFired = false;
    }

    protected override void Started() => Position += TileMap.CellMiddle;

    protected override void LiveStep()
    {
        if (_t > 0) _t -= Clock.Step;
        base.LiveStep();
    }

    protected override void WindsUp() => addFireAnim();

    private void addFireAnim() => fireAnimPF.CopyInWorld(null, Position + fireDir * flashDistance, Steering.degrees(fireDir));

    protected override SceneObject fire()
    {
        _t = _coolDown;
        hasFired = true;
        var missile = createMissile();
        missile.Get<HomingMissile>()!.setUp(this, fireDir);
        return missile;
    }

    public SceneObject createMissile() => HomingMissile.Template.CopyInWorld(null, Position);

    /// <summary>Its missile is over, and it may send another.</summary>
    public void removeMissile(SceneObject go) => go.Destroy();
}
