/*
 * Plays the looping pictures of one beam cell for as long as its emitter fires. The emitter has to
 * call setUp first, which supplies the pictures and the emitter to watch, and then wakes the cell
 * with activate. The cell switches itself off, leaving a dissolve effect behind if it is near the
 * view.
 */
namespace Plinder;

/// <summary>One cell of an emitter's beam. It only shows; the emitter does the killing.</summary>
public sealed class LaserEmitterLaser() : SteppedPictures(fps: 10)
{
    public enum laserType { edgeStart, edgeMid, edgeEnd, mid }

    private const int order = 5;
    private const float screenMargin = 128;

    /// <summary>The middle of its cell.</summary>
    public Vector2 _target;
    public laserType _laserType;
    private LaserEmitter _le = null!;

    // Both by laserType.
    private static readonly string[] beams = ["emitter.beam.start", "emitter.beam.edge", "emitter.beam.end", "emitter.beam.mid"];
    private static readonly Template[] dissolves =
    [
        .. beams.Select(beam => Spawning.OneShot("laser_dissolve", beam + ".dissolve", order)),
    ];

    public static readonly Template Template = new("laser_emitter_beam", o =>
    {
        var renderer = new SpriteRenderer("emitter.beam.mid", order);
        o.In(Layers.deadly)
            .Add(TileMap.CellBox(trigger: true))
            .Add(renderer)
            .Add(new LaserEmitterLaser { _sr = renderer });
    });

    public void setUp(laserType type, LaserEmitter emitter)
    {
        _laserType = type;
        _le = emitter;
        sprites = Look.All(beams[(int)type]);
    }

    public void setDetectionPoint(Vector2 corner) => _target = corner + TileMap.CellMiddle;

    public void activate()
    {
        Object.Active = true;
        Rewind();
    }

    public void deactivate() => Object.Active = false;

    protected override void PhysicsStep()
    {
        if (StepFrames())
        {
            // Wraps round to loop: with 4 pictures, index 4 becomes 0.
            _index %= sprites.Length;
            ShowFrame();
        }
        // Read on each step, so the emitter must set isFiring before it activates the cell, or the
        // cell would dissolve at once.
        if (_le.isFiring) return;
        if (isOnScreen()) addDissolveAnim();
        deactivate();
    }

    public bool isOnScreen() => LaserEmitter.IsNearView(Object, screenMargin);

    /// <summary>
    /// Takes over the angle and scale, since cells are turned and mirrored to suit the beam.
    /// </summary>
    public void addDissolveAnim() => dissolves[(int)_laserType].Copy(null, Position, Object.Angle).LocalScale = Object.LocalScale;
}
