namespace Plinder;

/// <summary>Hovers in when the player has just passed, fires a beam while it slides along its path, and is gone again.</summary>
public sealed class LaserGun : Component
{
    public enum STATE { INACTIVE, APPEARING, ANNIHILATING, DISAPPEARING }

    private const float withoutPath = 3, lateEnd = 0.5f;

    public STATE state;
    public SceneObject? blast, backBlast, blastDisappear;
    /// <summary>A thin line where the beam will be.</summary>
    public SceneObject? aim;
    public required Look[] appearingSprites, annihilatingSprites, disappearingSprites;
    public int appearingFPS = 7, annihilatingFPS = 15, disappearingFPS = 12;
    public Vector2 offset, localOffset;
    private readonly FrameAnimation appearing = new(), annihilating = new(), disappearing = new();
    private SpriteRenderer sr = null!;
    private float progress, annihilationStartTime;
    private bool ending;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>()!;
        appearing.Init(appearingSprites, appearingFPS, false);
        annihilating.Init(annihilatingSprites, annihilatingFPS, true);
        disappearing.Init(disappearingSprites, disappearingFPS, false);
        killBlast();
    }

    protected override void Enabled()
    {
        Get<SpriteRenderer>()!.Name = null;
        state = STATE.INACTIVE;
        progress = 0;
        if (aim != null) aim.Active = false;
        killBlast();
    }

    // Its hum would go on without it, on one of the few channels.
    protected override void Disabled()
    {
        if (state == STATE.ANNIHILATING) SoundManager.instance.stopSound("laser_loop");
    }

    public void appear()
    {
        if (state != STATE.INACTIVE) return;
        SoundManager.instance.playSound("laser_start", 1);
        CancelCalls(disappear);
        state = STATE.APPEARING;
        if (aim != null) aim.Active = true;
        appearing.Reset();
        sr.Show(appearingSprites[0]);
        progress = 0;
        ending = false;
    }

    public void disappear()
    {
        if (state is STATE.INACTIVE or STATE.DISAPPEARING) return;
        SoundManager.instance.stopSound("laser_loop");
        Vanish();
    }

    public void killBlast()
    {
        if (blast == null) return;
        blast.Get<AnimatedElement>()!.stop();
        blast.Get<BoxCollider>()!.On = false;
    }

    protected override void PhysicsStep()
    {
        var path = Get<OnPath>()?.path is { speed: not 0 } moving ? moving : null;
        if (state == STATE.ANNIHILATING) Fire(path);
        else if (state == STATE.DISAPPEARING) FadeAway();
        else
        {
            if (state == STATE.APPEARING) Appear();
            path?.resetStartTime();
            Place(path?.getPosition());
        }
    }

    private void Appear()
    {
        appearing.UpdateAnimation(sr);
        if (!appearing.IsFinished()) return;
        state = STATE.ANNIHILATING;
        if (aim != null) aim.Active = false;
        SoundManager.instance.playSoundInRange("laser_loop", Position, loop: true);
        annihilating.Reset();
        progress = 0;
        annihilationStartTime = Clock.Game;
        Start(blast);
        if (blast != null) blast.Get<BoxCollider>()!.On = true;
        Start(backBlast);
    }

    private void Fire(HalvernPath? path)
    {
        annihilating.UpdateAnimation(sr);
        if (path != null)
        {
            Place(path.getPositionOnSegment(progress, 0, true));
            if (path.isPositionOnSegmentFinished(progress, 0, true))
            {
                Hush();
                Vanish();
            }
            progress++;
        }
        else if (Clock.Game - annihilationStartTime > withoutPath) EndSoon();
        if (Player.instance is { dying: true } or { respawning: true }) EndSoon();
    }

    private void FadeAway()
    {
        disappearing.UpdateAnimation(sr);
        if (disappearing.index < 2)
        {
            killBlast();
            backBlast?.Get<AnimatedElement>()!.stop();
        }
        if (!disappearing.IsFinished()) return;
        state = STATE.INACTIVE;
        sr.Name = null;
    }

    private void Place(Vector2? onPath) => Object.LocalPosition = onPath is { } point ? point + offset + localOffset : offset;

    private void Hush()
    {
        SoundManager.instance.stopSound("laser_loop");
        SoundManager.instance.playSoundInRange("laser_finish", Position);
    }

    /// <summary>Once for each time it fires.</summary>
    private void EndSoon()
    {
        if (ending || state != STATE.ANNIHILATING) return;
        ending = true;
        Hush();
        After(lateEnd, disappear);
    }

    private void Vanish()
    {
        state = STATE.DISAPPEARING;
        disappearing.Reset();
        Start(blastDisappear);
    }

    private static void Start(SceneObject? effect) => effect?.Get<AnimatedElement>()!.start();
}

/// <summary>Calls its two guns while the player is a little above it.</summary>
public sealed class LaserGunController : Component
{
    private const float below = 16, reach = 100, column = 224;
    private const int beam = 80;

    public required SceneObject leftGun, rightGun;

    /// <summary>The left gun's beam ends at the right gun, two cells and a half to each side of the path.</summary>
    public static readonly Template Template = new("laser_guns", o =>
    {
        var (left, right) = (Gun(-1), Gun(1));
        var ray = new SceneObject("blast").At(beam / 2 + 8, 0).Tagged("Spike").In(Layers.deadly)
            .Add(new SpriteRenderer("laser.beam", order: 6)).Add(new BoxCollider(beam, 4) { IsTrigger = true }).Add(Effect("laser.beam", true));
        var end = new SceneObject("end").At(beam / 2 + 8, 0).Add(new SpriteRenderer("laser.end", order: 6)).Add(Effect("laser.end", false));
        var aim = new SceneObject("aim").At(beam / 2 + 8, 0).Off().Add(new SpriteRenderer("laser.aim", order: 6)).Add(new AnimatedElement("laser.aim"));
        left.Add(ray).Add(end).Add(aim);
        var gun = left.Get<LaserGun>()!;
        (gun.blast, gun.blastDisappear, gun.aim) = (ray, end, aim);
        o.Add(new OnPath()).Add(left).Add(right).Add(new LaserGunController { leftGun = left, rightGun = right });
    });

    private static SceneObject Gun(int side)
    {
        var back = new SceneObject("back blast").At(-10, 0).Add(new SpriteRenderer("laser.back", order: 6)).Add(Effect("laser.back", true));
        var gun = new SceneObject(side < 0 ? "left gun" : "right gun") { LocalScale = new Vector2(-side, 1) };
        return gun.Add(new SpriteRenderer("laser.appear", order: 7)).Add(new OnPath()).Add(back).Add(new LaserGun
        {
            appearingSprites = Look.All("laser.appear"),
            annihilatingSprites = Look.All("laser.fire"),
            disappearingSprites = [.. Look.All("laser.appear").Reverse()],
            backBlast = back,
            offset = new Vector2(8 + side * (beam / 2 + 8), -8),
        });
    }

    private static AnimatedElement Effect(string sprite, bool loops)
        => new(sprite) { looping = loops, started = false, disableSpriteRenderererWhenNotActive = true, disableOnFinish = !loops };

    protected override void Started()
    {
        foreach (var gun in new[] { leftGun, rightGun })
        {
            gun.Get<OnPath>()!.path = Get<OnPath>()?.path;
            gun.Get<LaserGun>()!.localOffset = -Object.LocalPosition;
        }
    }

    protected override void PhysicsStep()
    {
        if (Player.instance is not { } player || player.Position.X >= column) return;
        float above = player.Position.Y - (Position.Y - below);
        if (above is <= 0 or >= reach) return;
        leftGun.Get<LaserGun>()!.appear();
        rightGun.Get<LaserGun>()!.appear();
    }
}
