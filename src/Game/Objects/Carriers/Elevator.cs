/*
 * Drives a platform up and down by tweens. TriggerStays notes contact, PhysicsStep compares it
 * with the step before, and the step in which contact ends may call Rise, which climbs to the end
 * of the current segment; Moved then advances the index. Return glides back to the start and
 * begins again at segment 0. Both go through Glide, which measures from the position stored in
 * Started, so Started must come first. FrameStep lays the rail once, outside the lift's own object
 * so that it stays put, and Destroyed clears it away.
 */
namespace Plinder;

/// <summary>
/// A lift that rises a stage whenever the player has left it. When he dies, or comes back to it, it glides down again.
/// </summary>
public sealed class Elevator : Component
{
    private const int patience = 30, lightsPerSecond = 15, cellsBelow = 4;
    private const float riseTime = 1, returnTime = 3;

    public required Template ScrollerTopPF, ScrollerMidPF, ScrollerBtmPF;
    public required AnimatedElement lights;
    public required Look[] flash, still;
    /// <summary>Logs its path.</summary>
    public bool printing;
    private NewEnemyBase neb = null!;
    /// <summary>
    /// godelay counts physics steps, not seconds. currentSegment is the next segment to climb and
    /// equals the segment count at the top.
    /// </summary>
    private int godelay, currentSegment;
    private bool moving, resetting = true, _inContact, _lastInContact, _bgSet;
    private readonly List<SceneObject> _scrollerTiles = [];

    private static Template Piece(string name)
        => new("elevator_" + name,
            o => o.Add(new SceneObject("rail").At(TileMap.CellMiddle).Add(new SpriteRenderer("lift." + name, TilePath.Order))));
    private static readonly Template top = Piece("top"), middle = Piece("middle"), bottom = Piece("bottom");

    public static readonly Template Template = new("elevator", o =>
    {
        // The same element is shown on the platform and handed to the Elevator, so SetLights
        // changes the visible lights.
        var lights = new AnimatedElement("lift.lights") { looping = false };
        var all = Look.All("lift.lights");
        // The sensor lies apart from the platform: as a part of it, it would be a wall to him.
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(44, 6, 8, 1) { IsTrigger = true })
            .Add(new SceneObject("platform") { Depth = TilePath.RiderDepth }.At(8, 0).Tagged("Cloud").In(Layers.CloudPlatform)
                .Add(new SpriteRenderer("lift", TilePath.Order))
                .Add(new BoxCollider(46, 8, 0, -4) { OneWay = true }))
            .Add(new SceneObject("lights") { Depth = TilePath.RiderDepth - 1 }.At(8, 0)
                .Add(new SpriteRenderer("lift.lights", TilePath.Order))
                .Add(lights))
            .Add(new OnPath())
            .Add(NewEnemyBase.Untouchable())
            .Add(new Elevator
            {
                ScrollerTopPF = top,
                ScrollerMidPF = middle,
                ScrollerBtmPF = bottom,
                lights = lights,
                flash = all,
                still = [all[0]],
            });
    });

    private HalvernPath? Path => Get<OnPath>()?.path;

    protected override void Started()
    {
        neb = Get<NewEnemyBase>()!;
        neb.originalPosition = Position;
    }

    protected override void Enabled()
    {
        // Before Started there is no stored position to glide back to.
        if (neb != null) Return();
    }

    protected override void FrameStep()
    {
        // Tries again each frame until the path has points; Max and Min would throw on an empty
        // list.
        if (_bgSet || Path is not { points.Count: > 0 } path) return;
        _bgSet = true;
        int height = (int)MathF.Round((path.points.Max(p => p.Y) - path.points.Min(p => p.Y)) / 16);
        // A path 160 units high gives height 10, so k runs from 10 to -4: one top, thirteen middle
        // pieces and one bottom.
        for (int k = height; k >= -cellsBelow; k--)
        {
            var piece = k == height ? ScrollerTopPF : k == -cellsBelow ? ScrollerBtmPF : ScrollerMidPF;
            _scrollerTiles.Add(piece.CopyInWorld(Object.Parent, Position + new Vector2(0, 16 * k)));
        }
    }

    protected override void TriggerStays(Collider other)
    {
        // PhysicsStep clears this flag every time, so a step without this call counts as no
        // contact.
        if (other.Tag == "Player") _inContact = true;
    }

    protected override void PhysicsStep()
    {
        // If he leaves again 10 steps after a rise, 20 are left: no rise, and the wait starts
        // again at 30.
        if (godelay > 0) godelay--;
        if (_lastInContact && !_inContact)
        {
            // Who dies on it has not left it.
            if (godelay == 0 && !moving && !resetting && currentSegment < Path?.getNumberOfSegments()) Rise(Path);
            godelay = patience;
        }
        (_lastInContact, _inContact) = (_inContact, false);

        // A missing player counts as alive. While he is dying, the flag keeps Return from starting
        // anew in each step.
        if (Player.instance is not { dying: true }) resetting = false;
        else if (!resetting)
        {
            SetLights(flash, true);
            Return();
        }
        if (printing && Path is { } path)
            Scene.Log.Line($"{path.getCurrentTime()} {path.segments[Math.Min(currentSegment, path.segments.Count - 1)]}");
    }

    private void Rise(HalvernPath path)
    {
        moving = true;
        Scene.Tweens.Kill(Object);      // a return that is still under way would take it down again
        // The height counts from the start, not from the present stop: ends of 48 and 112 lead to
        // 48, then 112 above it.
        Glide(path.segments[currentSegment].endLength, riseTime, Moved);
        SetLights(flash, true);
        SoundManager.instance.playSoundInRange("elevator_move", Position);
    }

    private void Moved()
    {
        moving = false;
        SetLights(still, false);
        currentSegment++;
    }

    private void Return()
    {
        // A climb that is cut short must not leave this set, or Rise would stay blocked.
        moving = false;
        resetting = true;
        Scene.Tweens.Kill(Object);
        Glide(0, returnTime, Resetted);
        currentSegment = 0;
        if (printing) Scene.Log.Line("reset");
    }

    private void Resetted()
    {
        SetLights(still, false);
        resetting = false;
    }

    /// <summary>Within the physics steps, so that it carries whoever lands on it.</summary>
    private void Glide(float height, float seconds, Action then)
        => Scene.Tweens.Move(Object, neb.originalPosition + new Vector2(0, height), seconds).InSteps().Then(then);

    private void SetLights(Look[] pictures, bool looping)
    {
        lights.init(pictures, lightsPerSecond, looping);
        lights.start();
    }

    protected override void Destroyed()
    {
        // The tiles hang on the lift's parent and may already be gone, hence the check.
        for (int i = _scrollerTiles.Count - 1; i >= 0; i--)
            if (_scrollerTiles[i].Exists()) _scrollerTiles[i].Destroy();
        _scrollerTiles.Clear();
    }
}
