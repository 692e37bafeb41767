namespace Plinder;

/// <summary>Makes a walker jump when the player near it does, and not again until both have landed.</summary>
public sealed class Jump : Component
{
    private const float NoticesWithin = 125;

    /// <summary>The velocity with which it leaves the ground.</summary>
    public Vector2 jumpForce;
    public required Look jumpingSprite, fallingSprite;
    public bool jumped;
    private EnemyWalking walker = null!;

    protected override void Created() => walker = Get<EnemyWalking>()!;

    protected override void FrameStep()
    {
        if (walker.dead || Player.instance is not { } player) return;
        if (!jumped)
        {
            jumped = player.jumpAllowance < Player.maxJumpAllowance && MathF.Abs(Position.Y - player.Position.Y) < NoticesWithin;
            if (jumped) DoJump();
        }
        else if (walker.RigidBody.Velocity.Y > 0 && !walker.IsVerticallyStatic()) Show(jumpingSprite);
        else if (!walker.grounded) Show(fallingSprite);
        else if (player.jumpAllowance == Player.maxJumpAllowance) jumped = false;
    }

    public void DoJump() => walker.RigidBody.Velocity = jumpForce;

    private void Show(Look pose)
    {
        if (walker.animBase.IsVisible) walker.sprite!.Show(pose);
    }
}
