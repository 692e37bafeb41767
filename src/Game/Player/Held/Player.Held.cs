namespace Plinder;

/// <summary>What holds the player: one thing at a time, and none past a death, the trophy or the holder's own end.</summary>
public sealed partial class Player
{
    private Component? holder;
    /// <summary>Where he last was free.</summary>
    private Vector2 heldFrom;

    public bool IsHeld => holder != null;
    public bool IsHeldBy(Component who) => holder == who;
    /// <summary>Alive, on his own feet and in nobody's hands.</summary>
    public bool CanBeHeld
        => holder == null && !IsCarried && IsAlive() && !beaming
            && !fastTravelActive && !FLY_UP && !IsPowerupActive(Power.ironsuit);
    private bool HolderLetsHimJump => holder is not IHoldsPlayer { LetsHimJump: false };

    /// <summary>The first who asks gets him. Flags, body and input are then that one's to set, and to set back.</summary>
    public bool TryHold<T>(T who) where T : Component, IHoldsPlayer
    {
        if (!CanBeHeld) return false;
        EndHalt();
        holder = who;
        heldFrom = Position;
        return true;
    }

    /// <summary>The holder lets go of its own accord. Of anybody else it means nothing.</summary>
    public void EndHold(Component who)
    {
        if (holder == who) holder = null;
    }

    /// <summary>Takes him from his holder, if he has one, and undoes all that holders do to him.</summary>
    public void BreakHold()
    {
        if (holder is not IHoldsPlayer was) return;
        holder = null;
        was.HoldBroken();
        Scene.Tweens.Kill(Object);
        stuck = pipeStuck = flowerEat = false;
        Object.LocalScale = new Vector2(SignOf(Object.LocalScale.X), 1);
        DisableInvulnerable();
        ResumeMovement();
        DisableSpriteMaskInteraction();
        ShowSprites(true);
    }

    /// <summary>A holder that sleeps or is destroyed can't let go, and may have had him inside a wall.</summary>
    private void CheckHolder()
    {
        if (holder == null || holder.Exists() && holder.Live) return;
        BreakHold();
        if (!WouldBeInWall(Position)) return;
        Position = heldFrom;
        Object.SkipBlending();
    }

    public bool WouldBeInWall(Vector2 place)
        => Scene.Physics.BoxCast(place, deathCollider.Size, Vector2.UnitY, 0, Layers.Mask(Layers.scenery));

    // ---- what holders do to him

    public void StopMovement() => Restrain(Freeze.All);

    public void ResumeMovement()
    {
        allowInput = true;
        rb.Freeze = Freeze.Angle;
    }

    public void SetSpriteMaskInteraction(Masking masking) => playerRenderer.Masking = masking;
    public void DisableSpriteMaskInteraction() => SetSpriteMaskInteraction(Masking.None);
    public void EnableInsideSpriteMaskInteraction() => SetSpriteMaskInteraction(Masking.Inside);
    public void EnableOutsideSpriteMaskInteraction() => SetSpriteMaskInteraction(Masking.Outside);

    private void ShowSprites(bool shown) => playerRenderer.Visible = shown;
}
