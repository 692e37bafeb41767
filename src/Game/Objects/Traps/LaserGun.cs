/*
 * Takes a gun through INACTIVE, APPEARING, ANNIHILATING and DISAPPEARING. A call to appear starts
 * it, and PhysicsStep then plays the pictures of each state and moves on when they or the path
 * end. While it fires, the blast's box is on and progress counts the steps along the path. The end
 * comes from the path's end, from a time limit if there is no path, or from the player's death.
 * The humming sound is shared between guns through their hums flags.
 */
namespace Plinder;

/// <summary>Hovers in when the player has just passed, fires a beam while it slides along its path, and is gone again.</summary>
public sealed class LaserGun : Component
{
    public enum STATE { INACTIVE, APPEARING, ANNIHILATING, DISAPPEARING }

    private const float withoutPath = 3, lateEnd = 0.5f;
    private const string Hum = "laser_loop";

    public STATE state;
    public SceneObject? blast, backBlast, blastDisappear;
    /// <summary>Two lines that close where the beam will be.</summary>
    public SceneObject? aim;
    public required Look[] appearingSprites, annihilatingSprites, disappearingSprites;
    public int appearingFPS = 7, annihilatingFPS = 15, disappearingFPS = 12;
    public Vector2 offset, localOffset;
    private readonly FrameAnimation appearing = new(), annihilating = new(), disappearing = new();
    private SpriteRenderer sr = null!;
    private float progress, annihilationStartTime;
    private bool ending, hums;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>()!;
        appearing.Init(appearingSprites, appearingFPS, loop: false);
        annihilating.Init(annihilatingSprites, annihilatingFPS, loop: true);
        disappearing.Init(disappearingSprites, disappearingFPS, loop: false);
        killBlast();
    }

    protected override void Enabled()
    {
        // Fetched anew and not read from sr, which is only set in Started.
        Get<SpriteRenderer>()!.Name = null;
        state = STATE.INACTIVE;
        progress = 0;
        aim?.Get<AnimatedElement>()!.stop();
        backBlast?.Get<AnimatedElement>()!.stop();
        killBlast();
    }

    protected override void Disabled() => EndHum();

    public void appear()
    {
        if (state != STATE.INACTIVE) return;
        SoundManager.instance.playSound("laser_start", 1);
        // A late disappear may be left from the last time, when the path ended before it was due.
        // It would cut this appearance short.
        CancelCalls(disappear);
        state = STATE.APPEARING;
        Start(aim);
        appearing.Reset();
        sr.Show(appearingSprites[0]);
        progress = 0;
        ending = false;
    }

    public void disappear()
    {
        if (state is STATE.INACTIVE or STATE.DISAPPEARING) return;
        EndHum();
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
        // A path with speed 0 counts as none, so such a gun stays at its offset and fires by time.
        var path = Get<OnPath>()?.path is { speed: not 0 } moving ? moving : null;
        if (state == STATE.ANNIHILATING) Fire(path);
        else if (state == STATE.DISAPPEARING) FadeAway();
        else
        {
            if (state == STATE.APPEARING) Appear();
            // Repeated until the gun fires, so that the path's time does not run on while it
            // waits.
            path?.resetStartTime();
            Place(path?.getPosition());
        }
    }

    private void Appear()
    {
        appearing.UpdateAnimation(sr);
        if (!appearing.IsFinished()) return;
        state = STATE.ANNIHILATING;
        BeginHum();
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
            Place(path.getPositionOnSegment(progress, 0, goingForward: true));
            // The path's end makes the gun vanish at once, without the half second that EndSoon
            // grants.
            if (path.isPositionOnSegmentFinished(progress, 0, goingForward: true))
            {
                Hush();
                Vanish();
            }
            // Counts physics steps, not seconds.
            progress++;
        }
        else if (Clock.Game - annihilationStartTime > withoutPath) EndSoon();
        if (Player.instance is { dying: true } or { respawning: true }) EndSoon();
    }

    private void FadeAway()
    {
        disappearing.UpdateAnimation(sr);
        // The blast and its box are turned off here, during pictures 0 and 1 of the fading, and
        // not yet in Vanish.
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

    /// <summary>All that fire share one hum, which ends with the last of them.</summary>
    private void BeginHum()
    {
        hums = true;
        if (!SoundManager.instance.isSFXPlaying(Hum)) SoundManager.instance.playSoundInRange(Hum, Position, loop: true);
    }

    private void EndHum()
    {
        if (!hums) return;
        hums = false;
        // Its own flag is cleared first, or the search would find this gun and the hum would never
        // stop.
        if (!Scene.FindAll<LaserGun>().Exists(static other => other.hums)) SoundManager.instance.stopSound(Hum);
    }

    private void Hush()
    {
        EndHum();
        SoundManager.instance.playSoundInRange("laser_finish", Position);
    }

    /// <summary>Once for each time it fires.</summary>
    private void EndSoon()
    {
        // The player stays dying for many steps, and each of them asks again. The state is tested
        // too because the path may have ended in this same step.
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
