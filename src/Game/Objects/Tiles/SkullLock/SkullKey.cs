namespace Plinder;

/// <summary>The key to one skull. The lock moves it: over its enemy while he lives, then home.</summary>
public sealed class SkullKey() : SkullLockToken("skulllock.key", delay: 1.3f)
{
    public Look[] rotatingSprites = Look.All("skulllock.key.turn");
    public int rotatingFPS = 10;
    private readonly FrameAnimation rotating = new();

    public static readonly Template Template = new("skull_lock_key", o => o
        .Add(new SpriteRenderer { Order = 3 })
        .Add(new SkullKey()));

    protected override void Started() => rotating.Init(rotatingSprites, rotatingFPS, loop: true);

    protected override void PhysicsStep()
    {
        if (isOnScreen()) rotating.UpdateAnimation(sr);
        else rotating.Reset();
        base.PhysicsStep();
    }
}
