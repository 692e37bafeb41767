namespace Plinder;

/// <summary>
/// His halts in mid-run: special characters stop for a pose, and everybody to look on at a scene or a talk. What holds or
/// carries him comes first: a pose then runs its time, but leaves body and input alone.
/// </summary>
public sealed partial class Player
{
    /// <summary>What a halt has frozen of his body; null while there is none.</summary>
    private Freeze? haltFreeze;
    private Freeze freezeBeforeHalt;
    /// <summary>He is halted to look on, and not for a pose.</summary>
    private bool looksOn;
    /// <summary>A moving block has touched him in his halt since his last step.</summary>
    private bool pushed;

    public bool IsHalted => haltFreeze != null;

    public void StopVerticalMovement() => Restrain(Freeze.Y | Freeze.Angle);
    public void StopHorizontalMovement() => Restrain(Freeze.X | Freeze.Angle);

    private void Restrain(Freeze freeze)
    {
        allowInput = false;
        rb.Freeze = freeze;
    }

    /// <summary>The clock of all poses: it runs through a hit stop, and waits out a pause.</summary>
    private Tween LaterInPose(object? owner, float seconds, Action step)
        => Scene.Tweens.After(owner, seconds, step).RestingInPause();

    private void Halt(Freeze freeze, bool toLookOn = false)
    {
        if (!CanBeHeld) return;
        if (rb.Freeze != haltFreeze) freezeBeforeHalt = rb.Freeze;      // he may stand on a treadmill
        haltFreeze = freeze;
        looksOn = toLookOn;
        Restrain(freeze);
        periodicFootDust.Play(false);
    }

    /// <param name="velocity">With which he goes on, if the pose still has him.</param>
    private void EndHalt(Vector2? velocity = null)
    {
        if (haltFreeze == null) return;
        if (rb.Freeze == haltFreeze) rb.Freeze = freezeBeforeHalt;
        haltFreeze = null;
        looksOn = false;
        // A change of character ends a pose in a pause. The calendar gives the input back then, or its last tap would be a jump.
        allowInput = !Clock.IsHeldBy(CalendarController.Pause);
        if (velocity is { } kept) rb.Velocity = kept;
    }

    /// <summary>A scene or a talk has the player's button.</summary>
    private static bool HasToLookOn => Globals.IS_CUTSCENE_ACTIVE || !DialogManager.CanUpdateInput();

    /// <summary>
    /// Said in each frame of a scene or a talk that is longer than a moment: with a dead button he does not run on, but stands
    /// and looks, as soon as he has ground below both feet.
    /// </summary>
    public void LookOn()
    {
        if (!HasToLookOn || IsHalted || !bottomColliding) return;
        var (left, right) = VerticalCollision(way: -1, length: 6);
        if (left.Collider == null || right.Collider == null) return;
        Halt(Freeze.Angle, toLookOn: true);
    }

    /// <summary>As <see cref="LookOn"/>, but he stops at once, and in the air he drops straight down.</summary>
    public void DropAndLookOn()
    {
        if (!HasToLookOn || IsHalted) return;
        Halt(Freeze.X | Freeze.Angle, toLookOn: true);
        if (IsHalted) rb.Velocity = default;
    }

    /// <summary>For a talk that stops time: who is in the air drops to the floor first, or he would hang there.</summary>
    public void ComeDown(Action then)
    {
        // As he leaves the ground it still counts for a step.
        if (!bottomColliding || rb.Velocity.Y > 0) DropAndLookOn();
        if (IsHalted && haltFreeze != Freeze.Angle) Scene.Tweens.After(this, 0.1f, () => ComeDown(then));
        else then();
    }

    /// <summary>
    /// Death, the trophy and the rides take him out of a pose. On the ground his body stays free, and so it is in the air once
    /// a moving block touches him: lifts take him along, and what comes from the side pushes him on instead of crushing him.
    /// </summary>
    private void CheckHalt()
    {
        if (IsHalted && !CanBeHeld || looksOn && !HasToLookOn) EndHalt();
        bool stands = footing != null && Position.Y - halfHeight - footing.Max.Y <= 2;
        bool free = stands || pushed;
        pushed = false;
        if (!IsHalted || !free) return;
        if (haltFreeze != Freeze.Angle)
        {
            Halt(Freeze.Angle, looksOn);
            rb.Velocity = default;
        }
        SetSpeedX(0);
    }
}
