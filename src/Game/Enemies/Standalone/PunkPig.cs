namespace Plinder;

/// <summary>
/// A pig with a crest of thorns. It trots to and fro, raises its crest at whoever comes, and once in its life throws itself
/// at him.
/// </summary>
public sealed class PunkPig : StandaloneEnemy
{
    public enum STATE { WALKING, JUMPING, RECOVERING }

    private const float speed = 60, lungeRange = 75, lungeDepth = 15, lungeTime = 0.5f;
    /// <summary>Even two who run towards each other need a third of a second from here to the lunge.</summary>
    private const float bristleRange = 135;
    /// <summary>The patch ahead of its feet in which it wants ground, and the strip on which it stands.</summary>
    private static readonly Vector2 aheadAt = new(14, -20), aheadSize = new(2, 10), soleAt = new(0, -17), soleSize = new(22, 2);

    public STATE state;
    /// <summary>Where the lunge goes.</summary>
    public Vector2 targetPoint;
    public required Collider bristles;
    private bool bristling;

    private readonly FrameAnimation walking = FrameAnimation.Of("piggy.walk");
    private readonly FrameAnimation threatening = FrameAnimation.Of("piggy.bristle");
    private readonly FrameAnimation lunging = FrameAnimation.Of("piggy.lunge");
    private readonly FrameAnimation spent = FrameAnimation.Of("piggy.spent");

    public bool goingRight => Facing > 0;

    public static readonly Template Template = new("piggy", o =>
    {
        var pig = new PunkPig { bristles = new BoxCollider(18, 14, 0, -7) { IsTrigger = true } };
        o.In(Layers.passableEnemy)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new BoxCollider(22, 14, 0, -9))
            .Add(new SpriteRenderer("piggy.walk", EnemyParts.BodyOrder))
            .Add(new SceneObject("bristles").In(Layers.enemy).Harmful().Add(pig.bristles))
            .Add(NewEnemyBase.Untouchable())
            .AppearsInPuff(y: -7)
            .Add(EnemyParts.WallFeeler(13, -8, pig.switchDirection))
            .Add(pig);
    });

    /// <summary>Not while it lunges or falls: it would land with its back to its way, or take that for a dead end.</summary>
    protected override bool Paces => base.Paces && state != STATE.JUMPING && HasFloor;

    private bool HasFloor => GroundIn(soleAt, soleSize);

    protected override void LiveStep()
    {
        if (!GroundIn(aheadAt, aheadSize)) switchDirection();
        rb.Velocity = rb.Velocity with { X = HasFloor ? Pace(speed) : 0 };
        if (state == STATE.WALKING && IsPresent && Player.instance is { } player) Watch(player.Position);
        if (Stands) return;
        var pictures = state switch
        {
            STATE.WALKING => bristling ? threatening : walking,
            STATE.JUMPING => lunging,
            _ => spent,
        };
        pictures.UpdateAnimation(sr);
    }

    private void Watch(Vector2 player)
    {
        var way = player - Position;
        bool isBeside = way.Y < MathF.Abs(way.X) && way.Y > -lungeDepth;
        bristling = isBeside && way.Length() < bristleRange;
        if (!isBeside || way.Length() >= lungeRange) return;
        if (way.X * Facing < 0) TurnRound();
        targetPoint = player;
        Scene.Tweens.Move(rb, player, lungeTime).InSteps().Then(jumpFinished);
        state = STATE.JUMPING;
        lunging.Restart(sr);
    }

    public void jumpFinished()
    {
        state = STATE.RECOVERING;
        targetPoint = default;
    }

    protected override void ShowBody(bool visible) => sr.Visible = bristles.On = visible;

    protected override void Touched(Player player, Collision collision) { }

    public override bool IsOpenTo(Attack attack) => false;
}
