namespace Plinder;

/// <summary>
/// A mouth of two by two cells. One of a pair draws the player in and, a second later, pushes him out of the other. A barred
/// one only puffs at him.
/// </summary>
public sealed partial class Pipe : Component, IHoldsPlayer
{
    /// <summary>
    /// How far behind the warp point he stops on his way in, where he vanishes, and where he leaves a side mouth.
    /// </summary>
    private const float throatDepth = 8, innerDepth = 24, sideExitDepth = 2;
    private const float centreTime = 0.1f, slideTime = 0.2f, shrinkTime = 0.1f, hiddenTime = 1, tiny = 0.1f;
    /// <summary>In a pipe that lies on its side he is on its floor, not in its middle.</summary>
    private static readonly Vector2 OFFSET_IN = new(0, -6), OFFSET_OUT = new(0, -6);

    /// <summary>From the pipe to its warp point, as the pipe is turned.</summary>
    public Vector2 offset;
    public bool connected;
    public OnConnection? onConnectionComponent;
    public required SceneObject warpAnim, spriteMask, face;
    public required SpriteRenderer picture;
    public required BoxCollider bottomBoxCollider, topBoxCollider;
    /// <summary>Ramps; the first corner is the tip.</summary>
    public required PolygonCollider bottomPolyCollider, topPolyCollider;
    /// <summary>A blunt end for the ramp of a side mouth that stands on no floor.</summary>
    public required BoxCollider lip;
    private Directions.Direction playerDirectionEnteringPipe;
    private Pipe? otherPortal;
    private Sequence? sequence;

    private Vector2 warpPoint => Object.ToWorld(offset);
    private Vector2 warpNormal => Object.ToWorld(-Vector2.UnitX) - Position;
    private float Turn => (Object.Angle % 360 + 360) % 360;

    public bool IsPipeFacingLeft() => Turn == 0;
    public bool IsPipeFacingDown() => Turn == 90;
    public bool IsPipeFacingRight() => Turn == 180;
    public bool IsPipeFacingUp() => Turn == 270;
    /// <summary>Its mouth stands upright: it faces sideways.</summary>
    public bool IsPipeVertical() => IsPipeFacingLeft() || IsPipeFacingRight();
    public bool IsPipeHorizontal() => !IsPipeVertical();

    protected override void Started()
    {
        EnableCorrectColliders();
        if (IsPipeVertical()) CoverRampTip();
    }

    /// <summary>The tip would stop him without turning him. On a floor it is sunk into that; in the air it gets a lip.</summary>
    private void CoverRampTip()
    {
        var beforeMouth = Position + warpNormal * (half + 1) + new Vector2(0, 1 - half);
        lip.On = !Scene.Physics.Ray(beforeMouth, -Vector2.UnitY, rampHeight, Layers.Ground);
        if (lip.On) return;
        var ramp = IsPipeFacingLeft() ? bottomPolyCollider : topPolyCollider;
        var tip = ramp.Points[0];
        var top = new Vector2(0, MathF.CopySign(half - rampHeight, tip.Y));
        ramp.Points = [tip + (tip - top) * sunkShare, .. ramp.Points[1..]];
    }

    /// <summary>The wall that is the floor of a side mouth is a ramp, so that he can run in.</summary>
    public void EnableCorrectColliders()
    {
        if (Turn % 90 != 0) return;
        bottomPolyCollider.On = IsPipeFacingLeft();
        topPolyCollider.On = IsPipeFacingRight();
        bottomBoxCollider.On = !bottomPolyCollider.On;
        topBoxCollider.On = !topPolyCollider.On;
    }

    public void PlayAnim()
    {
        warpAnim.Get<SpriteRenderer>()!.Visible = true;
        warpAnim.Get<AnimatedElement>()!.start();
    }

    protected override void PhysicsStep() => picture.Object.Tremble(face.Active);

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag != "Player" || Player.instance is not { } player) return;
        if (connected && onConnectionComponent?.other?.Object.GetInChildren<Pipe>() is { } exit)
        {
            if (player.TryHold(this)) Swallow(player, exit);
            return;
        }
        var end = Object.Parent!;
        foreach (var pipe in (end.Parent ?? end).GetAll<Pipe>()) pipe.PlayAnim();
    }

    // ---- the warp. It rests with the game: else a pause would end with him out, and its last tap would be a jump.

    private void Swallow(Player player, Pipe exit)
    {
        otherPortal = exit;
        playerDirectionEnteringPipe = player.GetDirection();
        Scene.Log.Line($"entering pipe: {playerDirectionEnteringPipe}");
        player.invulnerable = player.pipeStuck = true;
        player.disableColliders();
        player.StopMovement();
        player.periodicFootDust.Play(false);
        player.EnableInsideSpriteMaskInteraction();
        spriteMask.Active = true;

        var (tweens, him) = (Scene.Tweens, player.Object);
        sequence = tweens.Sequence(this).InGameTime();
        if (IsPipeHorizontal()) sequence.Append(tweens.Move(him, Inside(throatDepth), centreTime));
        sequence
            .Append(tweens.Move(him, Inside(innerDepth) + (IsPipeVertical() ? OFFSET_IN : default), slideTime))
            .Append(tweens.Scale(him, Facing(player) * tiny, shrinkTime))
            .Then(FinishedDisappearing);
    }

    public void FinishedDisappearing()
    {
        var (player, exit) = (Player.instance!, otherPortal!);
        spriteMask.Active = false;
        exit.spriteMask.Active = true;
        exit.ShowHimWithin(true);
        player.Position = exit.Inside(innerDepth);
        if (exit.IsPipeVertical())
            player.currentHorizontalVelocity = player.HorizontalVelocity * (exit.IsPipeFacingRight() ? 1 : -1);
        var outside = exit.IsPipeVertical() ? exit.Inside(sideExitDepth) + OFFSET_OUT
            : exit.IsPipeFacingDown() ? exit.warpPoint
            : exit.Inside(throatDepth);

        sequence = Scene.Tweens.Sequence(this).InGameTime()
            .Wait(hiddenTime)
            .Append(() => exit.ShowHimWithin(false))        // before he grows, or the glass would show him twice
            .Append(Scene.Tweens.Scale(player.Object, Facing(player), shrinkTime))
            .Append(SetCorrectDirection)
            .Append(Scene.Tweens.Move(player.Object, outside, slideTime))
            .Then(FinishedAppearing);
    }

    public void SetCorrectDirection()
    {
        if (!otherPortal!.IsPipeVertical()) return;
        Player.instance!.ChangeDirection(otherPortal.IsPipeFacingRight() ? Player.Direction.RIGHT : Player.Direction.LEFT);
    }

    public void FinishedAppearing()
    {
        var (player, exit) = (Player.instance!, otherPortal!);
        player.enableColliders();
        player.bottomColliding = player.leftColliding = player.rightColliding = false;
        player.ReplenishJumpCount();
        var entered = playerDirectionEnteringPipe == Directions.Direction.LEFT ? Player.Direction.LEFT : Player.Direction.RIGHT;
        if (exit.IsPipeHorizontal()) Scene.Log.Line($"setting direction to {entered}");
        if (exit.IsPipeFacingDown())
        {
            player.currentHorizontalVelocity = 0;
            player.ChangeDirection(entered);
        }
        else if (exit.IsPipeFacingUp())
        {
            player.ChangeDirectionVelocity(entered);
            player.doJump(decreaseJumpAllowance: true);
        }
        player.invulnerable = player.pipeStuck = false;
        player.ResumeMovement();
        player.DisableSpriteMaskInteraction();
        player.EndHold(this);
        exit.spriteMask.Active = false;
    }

    public void HoldBroken()
    {
        sequence?.Kill();
        otherPortal!.ShowHimWithin(false);
        spriteMask.Active = otherPortal.spriteMask.Active = false;
    }

    /// <summary>He looks out through the glass of the pipe that he will leave.</summary>
    private void ShowHimWithin(bool within)
    {
        picture.Frame = within ? 1 : 0;
        face.Active = within;
    }

    private Vector2 Inside(float depth) => warpPoint - warpNormal * depth;
    private static Vector2 Facing(Player player) => new(player.Object.LocalScale.X > 0 ? 1 : -1, 1);
}
