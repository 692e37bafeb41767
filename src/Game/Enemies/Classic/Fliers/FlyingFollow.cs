namespace Plinder;

/// <summary>Makes a flier patrol at one height, and go straight for the player while it sees him.</summary>
public sealed class FlyingFollow : Component
{
    /// <summary>Seconds for which it sinks after it has touched a cloud.</summary>
    public const float DipTime = 1;
    private const float DipInterval = 0.1f;
    private const uint Sight = Layers.Ground | 1u << Layers.death;

    /// <summary>How far it sees.</summary>
    public float followDist = 100;
    /// <summary>Beyond this it lets him go, even in sight.</summary>
    public float disengageDist = 200;

    public bool following;
    public bool patrolling = true;
    /// <summary>It has dipped under a cloud, and does so no more until its next chase.</summary>
    public bool lowering;
    private EnemyFlying ef = null!;

    public bool Following { get => following; set => following = value; }

    private int Way => ef.currentDirection.X >= 0 ? 1 : -1;

    protected override void Started() => ef = Get<EnemyFlying>()!;

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        var toPlayer = player.Position - Position;
        following = MathF.Abs(toPlayer.Y) < followDist
            && Scene.Physics.Ray(Position, toPlayer, followDist, Sight).Object?.Layer == Layers.death;
        if (following) Chase(toPlayer);
        else if (!lowering && !patrolling) ResetToPatrol();
    }

    private void Chase(Vector2 toPlayer)
    {
        patrolling = lowering = false;
        following = toPlayer.LengthSquared() <= disengageDist * disengageDist;
        ef.shouldBounce = !following;
        if (following) ef.currentDirection = toPlayer.Normalized();
    }

    public void ResetToPatrol()
    {
        following = false;
        patrolling = ef.shouldBounce = true;
        if (Scene.Physics.Touches(Get<BoxCollider>()!, Layers.Ground)) ef.Bounce(ef.currentDirection, ef.WallAhead);
        ef.currentDirection = new Vector2(Way, 0);
    }

    /// <summary>It sinks, more and more gently, and then flies level.</summary>
    public IEnumerator<Wait> ResetToLoweredPatrol(float lower_time)
    {
        lowering = true;
        for (int left = (int)MathF.Round(lower_time / DipInterval) - 1; left >= 0; left--)
        {
            yield return Wait.Seconds(DipInterval);
            ef.currentDirection = new Vector2(Way, -left * DipInterval);
        }
        following = false;
        ef.shouldBounce = true;     // a chase that the cloud has ended left it off
    }
}
