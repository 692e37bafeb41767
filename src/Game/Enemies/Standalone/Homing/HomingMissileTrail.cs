namespace Plinder;

/// <summary>A puff of smoke behind a <see cref="HomingMissile"/>, which lays it again when it has blown away.</summary>
public sealed class HomingMissileTrail : Component
{
    private readonly FrameAnimation smoke = FrameAnimation.Of("skullshot.smoke");
    private SpriteRenderer _sr = null!;
    private HomingMissile? _hm;

    public static readonly Template Template = new("HomingMissileTrail", o => o
        .Add(new SpriteRenderer("skullshot.smoke", EnemyParts.BodyOrder - 1))
        .Add(new HomingMissileTrail()));

    protected override void Created() => _sr = Get<SpriteRenderer>()!;

    public void init(HomingMissile hm)
    {
        _hm = hm;
        smoke.Restart(_sr);
    }

    protected override void PhysicsStep()
    {
        if (!smoke.PlayOn(_sr)) return;
        if (_hm.Exists()) _hm.removeTrail(Object);
        else Object.Destroy();
    }
}
