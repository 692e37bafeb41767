namespace Plinder;

/// <summary>
/// Makes a flier patrol at one height, drop on whoever passes below, and rise again. It holds still before either.
/// </summary>
public sealed class Stomper : Component
{
    private const float HoldTime = 1;
    private const Freeze Held = Freeze.X | Freeze.Angle, Free = Freeze.Angle;

    /// <summary>What it shows in the two holds, while its controller rests, and in the drop.</summary>
    public required FrameAnimation windingUp, landed, stompingDown;
    public bool printing;

    public bool stomping;
    public bool Ascending;
    /// <summary>The height to which it returns.</summary>
    public float startY;
    /// <summary>The frames of the hold that runs.</summary>
    private FrameAnimation? hold;
    private EnemyFlying flier = null!;
    private EnemyAnimWalking controller = null!;

    /// <summary>A winged stone head with a jaw of spikes. Its crown is bare.</summary>
    public static readonly Template Face = new("face", o =>
    {
        var stomper = new Stomper
        {
            windingUp = FrameAnimation.Of("face.windup"),
            stompingDown = FrameAnimation.Of("face.drop"),
            landed = FrameAnimation.Of("face.landed"),
        };
        o.WithFlyingBody(width: 18, height: 20)
            .Add(new EnemyFlying
            {
                stompable = true,
                startingDir = Vector2.UnitX,
                velocity = 64,
                shouldBounce = true,
                boundHorizontally = true,
                shouldPlayTurnAnimOnBounce = false,
            })
            .Add(new EnemyAnimWalking("face") { LargePuff = true })
            .Add(new PlayerTrigger
            {
                m_Event = stomper.StartMovement,
                m_CastMask = PlayerTrigger.NotThroughClouds,
                m_CastDistance = 128,
            })
            .Add(stomper);
    });

    protected override void Started()
    {
        flier = Get<EnemyFlying>()!;
        controller = Get<EnemyAnimWalking>()!;
        startY = Position.Y;
    }

    /// <summary>
    /// Its eye calls in every step in which he is below: a second drop, planned in a hold, would cross the rise.
    /// </summary>
    public void StartMovement()
    {
        if (Ascending || stomping || hold != null || flier.dead
            || controller.playingAppear != EnemyAnimBase.EFFECT_STATE.FINISHED)
        {
            return;
        }
        Hold(windingUp, Stomp);
    }

    public void StartAscent()
    {
        if (!stomping || Ascending || flier.dead) return;
        stomping = false;
        Hold(landed, Ascend);
        if (printing) Scene.Log.Line("ascending");
    }

    protected override void CollisionStays(Collision collision)
    {
        if (stomping && collision.Stops(-Vector2.UnitY)) StartAscent();
        else if (Ascending && collision.Stops(Vector2.UnitY)) Arrive(Position.Y);
    }

    private void Hold(FrameAnimation frames, Action then)
    {
        hold = frames;
        frames.Restart(flier.sprite!);
        controller.On = false;
        Constrain(Held);
        After(HoldTime, then);
    }

    private void Stomp()
    {
        EndHold();
        Constrain(Free);
        flier.currentDirection = -Vector2.UnitY;
        stomping = true;
    }

    private void Ascend()
    {
        EndHold();
        flier.currentDirection = Vector2.UnitY;
        Ascending = true;
    }

    private void EndHold()
    {
        hold = null;
        controller.On = true;
    }

    /// <summary>One that the muscle yolk has stopped stays so.</summary>
    private void Constrain(Freeze freeze)
    {
        if (flier.RigidBody.Freeze != Freeze.All) flier.RigidBody.Freeze = freeze;
    }

    protected override void PhysicsStep()
    {
        if (flier.dead)
        {
            if (hold == null) return;
            CancelCalls();      // its death is to be seen at once
            EndHold();
        }
        else if (hold != null) hold.UpdateAnimation(flier.sprite!);
        else if (stomping) Drop();
        else if (Ascending) Rise();
    }

    private void Drop()
    {
        if (controller.IsVisible) stompingDown.UpdateAnimation(flier.sprite!);
        if (printing) Scene.Log.Line($"{flier.RigidBody.Velocity.Y}");
    }

    private void Rise()
    {
        if (printing) Scene.Log.Line("not stomping");
        if (Position.Y >= startY) Arrive(startY);
    }

    private void Arrive(float height)
    {
        Ascending = false;
        Constrain(Free);
        Position = Position with { Y = height };
        flier.RigidBody.Velocity = default;
        flier.currentDirection = new Vector2((Player.instance?.Position.X ?? 0) - Position.X, 0).Normalized();
    }
}
