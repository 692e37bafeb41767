namespace Plinder;

/// <summary>
/// A steel block, two cells wide, that tumbles along its floor. Only its spikes hurt: the player kicks off a bare side as off a
/// wall, and stands on a bare top.
/// </summary>
public static class TumblingBlock
{
    private const float Size = 32;
    /// <summary>As long as the frames of a quarter turn last.</summary>
    private const float TurnTime = 0.4f;
    private const float Middle = Size / 2 - ClassicBodies.Feet;
    private const float SpikeReach = 5, SpikeRow = 22;

    public static readonly Template Template = new("rotatingblock", o =>
    {
        var spikesUp = new RotatingBlock.Rotations(Look.All("tumbler.walk"), Look.All("tumbler.idle.up"));
        var spikesAside = new RotatingBlock.Rotations(Look.All("tumbler.walk.on"), Look.All("tumbler.idle"));
        var block = new RotatingBlock
        {
            rotations = [spikesUp, spikesAside, spikesUp, spikesAside],
            horizontalSpikes = Spikes(new BoxCollider(Size + 2 * SpikeReach, SpikeRow, 0, Middle - 2)),
            verticalSpikes = Spikes(new BoxCollider(SpikeRow, SpikeReach, 0, Middle + (Size + SpikeReach) / 2)),
        };
        o.WithStandingBody(width: Size - 2, height: Size)
            .Tagged("Default")
            .In(Layers.walkableEnemy)
            .Add(new EnemyWalking
            {
                state = EnemyBase.STATE.IDLE,
                killOnTouch = false,
                velocity = Size / TurnTime,
                halfWidth = Size / 2 - 2.5f,      // its rays end short of a wall that it has come to rest at
            }.Indestructible())
            .Add(new EnemyAnimWalking("tumbler") { LargePuff = true, puffOffset = new(0, Middle) })
            .Add(new TemporaryChangeLayer(Layers.passableEnemy, duration: 1.6f))
            .Add(block)
            .Add(block.horizontalSpikes)
            .Add(block.verticalSpikes);
        o.Get<Body>()!.Mass = 1000;      // or the player would shove it along
    });

    private static SceneObject Spikes(BoxCollider box)
    {
        box.IsTrigger = true;
        return new SceneObject("spikes")
            .In(Layers.deadly)
            .Harmful()
            .Add(box);
    }
}
