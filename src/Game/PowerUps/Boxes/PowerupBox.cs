namespace Plinder;

/// <summary>A box that opens at the player's touch and sends one power-up to the slot. Each kind says when it is ready.</summary>
public class PowerupBox : Component, ITouchedByPlayer
{
    public enum PresentState { START, CLOSE_READY, OPENING, OPENED }

    /// <summary>Where the box is drawn to, and how softly.</summary>
    public record struct SmoothPositionData(Vector2 pos, float time)
    {
        public Vector2 velocity;
        public bool isActive = true;
    }

    /// <summary>The touch area stands out so far that he is in it before he turns round at the box as at a wall.</summary>
    private const float touchRim = 3;
    private const float leastForceSquared = 1e-10f;

    public required BoxCollider hitboxCollider, triggerCollider;
    public required SceneObject imageTransform;
    /// <summary>Where the power-up comes out, from the box's place.</summary>
    public Vector2 powerUpInitialPoint;
    public PresentState currentPresentState;
    public EmptySlot.PowerUp currentPowerUp;
    public SceneObject? powerUpGO;

    private Vector2 openHitForce;
    private SmoothPositionData currentSmoothPositionData;

    public static IReadOnlyList<EmptySlot.PowerUp> availablePowerUps => EmptySlot.availablePowerUps;
    public static IReadOnlyList<EmptySlot.PowerUp> availablePowerUps_UPDATE18 => EmptySlot.availablePowerUps_UPDATE18;

    /// <summary>Gives a box its solid body and the touch area round it.</summary>
    protected static (BoxCollider Solid, BoxCollider Touch) AddColliders(SceneObject o, float size, Vector2 middle)
    {
        var solid = new BoxCollider(size, size, middle.X, middle.Y);
        var touch = new BoxCollider(size + 2 * touchRim, size + 2 * touchRim, middle.X, middle.Y) { IsTrigger = true };
        o.In(Layers.IgnoreRaycast)
            .Add(touch)
            .Add(new SceneObject("hitbox").Tagged("Default").In(Layers.scenery).Add(solid));
        return (solid, touch);
    }

    protected override void FrameStep()
    {
        ref var smooth = ref currentSmoothPositionData;
        if (smooth.isActive && Clock.Runs)
            Position = Ease.Follow(Position, smooth.pos, ref smooth.velocity, smooth.time, Clock.Delta);
        if (CanOpenPresent()) UpdateStateCloseReady();
    }

    // ---- its states

    public void ChangePresentState(PresentState newPresentState)
    {
        if (newPresentState == currentPresentState) return;
        if (CanOpenPresent()) EndStateCloseReady();
        currentPresentState = newPresentState;
        switch (newPresentState)
        {
            case PresentState.CLOSE_READY: StartStateCloseReady(); break;
            case PresentState.OPENING: StartStateOpening(); break;
            case PresentState.OPENED: StartStateOpened(); break;
        }
    }

    protected virtual void StartStateCloseReady()
    {
        SelectRandomPowerUp();
        triggerCollider.On = true;
    }

    protected virtual void UpdateStateCloseReady() { }
    protected virtual void EndStateCloseReady() { }
    protected virtual void StartStateOpening() => triggerCollider.On = false;
    protected virtual void StartStateOpened() => Object.Destroy();

    public bool IsPowerUpAlreadySelected() => currentPowerUp != EmptySlot.PowerUp.NONE;

    private void SelectRandomPowerUp()
    {
        if (IsPowerUpAlreadySelected()) Scene.Log.Line("PowerUp already selected:" + currentPowerUp);
        else currentPowerUp = EmptySlot.GetRandomPowerUp();
    }

    // ---- opening

    public bool CanOpenPresent() => currentPresentState == PresentState.CLOSE_READY;
    public void Touched(Player player) => OpenWithForce(player.rb.Velocity);
    public void Open() => OpenWithForce(default);

    public void OpenWithForce(Vector2 hitForce)
    {
        if (!CanOpenPresent()) return;
        if (hitForce.LengthSquared() >= leastForceSquared) openHitForce = hitForce;
        ChangePresentState(PresentState.OPENING);
    }

    protected virtual void OnEndPunchMovement()
    {
        hitboxCollider.On = false;
        SoundManager.instance.playSound("gift_burst", 0.8f);
        GrantPowerUp();
    }

    protected virtual void GrantPowerUp()
        => powerUpGO = GrantFlight.Begin(currentPowerUp, Position + powerUpInitialPoint, FinishPowerUpMove);

    public void FinishPowerUpMove()
    {
        EmptySlot.instance?.addPowerUp(currentPowerUp, 0);
        powerUpGO?.Destroy();
        ChangePresentState(PresentState.OPENED);
    }

    // ---- the hop

    /// <summary>
    /// After the delay it is drawn to a place, and stays pinned there. The call comes <paramref name="time"/> later.
    /// </summary>
    public void ApplySmoothPosition(Vector2 pos, float time, float initialDelay, Action? callback)
    {
        StartRoutine(Steps(), restsWhileOff: true);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(initialDelay);
            currentSmoothPositionData = new SmoothPositionData(pos, time);
            if (callback == null) yield break;
            yield return Wait.Seconds(time);
            callback();
        }
    }

    public void StopSmoothPosition() => currentSmoothPositionData.isActive = false;
    public bool IsSmoothPositionActive() => currentSmoothPositionData.isActive;

    /// <summary>Up, and a little the way he ran.</summary>
    public Vector2 GetSmoothPositionHitPos()
        => Position + new Vector2(Chance.Range(1f, 3f) * (openHitForce.X < 0 ? -1 : 1), Chance.Range(20f, 24f));
}
