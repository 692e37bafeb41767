namespace Plinder;

/// <summary>How he dies, and how he comes back.</summary>
public sealed partial class Player
{
    /// <summary>He reappears once the camera is this near.</summary>
    private const float cameraReach = 150;
    private const float splatTime = 0.12f;

    public static event Action? onDeathEvent;
    public static event Action? onRespawnEvent;

    public bool forceRespawnGraphics;
    private bool respawningAnimStarted;
    /// <summary>The white of him, for a moment.</summary>
    public required SpriteRenderer splat;
    /// <summary>Deaths that still pass before the next one loads an advert.</summary>
    public int skipAdsForFewDeaths;

    public bool IsAlive() => !dying && !respawning;
    public bool CanMoveCameraToSideRooms() => IsAlive() && !flowerEat;
    public void ForceRespawnGraphics() => forceRespawnGraphics = true;
    public void ClearVelocity() => rb.Velocity = default;

    /// <summary>Something else moves him from here on. A ledge that he has brushed means nothing any more.</summary>
    public void CancelMovement()
    {
        rb.Velocity = default;
        rb.Spin = 0;
        oldLeftColliding = oldRightColliding = false;
        hindrance = null;
    }

    /// <summary>Something deadly has him. Forced, no shield helps.</summary>
    public void StartDeath(bool forceDeath)
    {
        if (!forceDeath && TakeBlow()) return;
        TemporaryPopInvincibleBubble();
        TemporaryEndGrapplingHook(shouldDropDown: true);
        // On his way back, or once he has won, he can't die: the two phases would run at once and leave him hanging.
        if (dying || respawning || beaming || invulnerable) return;

        BreakHold();
        HapticFeedback.Trigger(HapticFeedback.iOSFeedbackType.Failure);
        onDeathEvent?.Invoke();
        stuck = isOnTornado = false;
        overlappingBlueBlock = overlappingPinkBlock = 0;
        SoundManager.instance.playSound("player_died", 0.8f);
        disableColliders();
        EmitCross(distance: 4, speed: 300, lifetime: 1);
        splat.Visible = true;
        After(splatTime, () => splat.Visible = false);
        Scene.Log.Line("dying");
        dying = true;
        currentPlayerAnimator.ResetDeathAnimation();
        ShowFirst(death);
        flowerJumpNoGravity = false;
        rb.GravityScale = 0;
        CancelMovement();
        releaseFromTreadmill();
        EndMuscleYolkTransformation();
        if (Level.instance is { } level)
        {
            level.deathsPerDay++;
            findChunkWhereYouDied(level);
        }
        EndAllPowerups();
        displayAds();
        ResetFlipperParams();
    }

    /// <summary>
    /// Something deadly has touched him. It kills once all contacts of this step are told: what beats an enemy in the same step,
    /// a pea say, always comes in time.
    /// </summary>
    /// <param name="bumped">
    /// He ran into it. In that step he has gone on, in a jump by half his height; but he dies where they touched.
    /// </param>
    public void StartDeathBy(SceneObject thing, bool forceDeath = false, bool bumped = false) => Scene.Tweens.After(this, 0, () =>
    {
        if (thing.IsBeaten()) return;
        StartDeath(forceDeath);
        if (dying && bumped) Position = stepBegan;
    }).InSteps();

    /// <summary>Whether a power-up takes the blow for him. A shield suffers by it, and the big muscle yolk shrinks.</summary>
    private bool TakeBlow()
    {
        if (Scene.Log.Loud)
            Scene.Log.Line($"inv bubble active:{IsPowerupActive(Power.invincible_bubble)}, inBubble:{inBubble}");
        if (IsShieldActive())
        {
            HitShield();
            return true;
        }
        if (IsInvincible() || IsMuscleYolkInvulnerable()) return true;
        if (!IsMuscleYolkBigState()) return false;
        CheckMuscleYolkTransform(MuscleYolk.TransformationState.SMALL, immediate: false);
        return true;
    }

    private void findChunkWhereYouDied(Level level)
    {
        if (GlobalDebug.Says(d => d.LOG_MISC)) level.LogChunksBelow(Position.Y);
        Globals.lastChunkWhereDied = level.GetCurrentChunkName();
    }

    private void displayAds()
    {
        if (skipAdsForFewDeaths > 0) skipAdsForFewDeaths--;
        else if (AdsManager.instance is { } ads) ads.EndOfGame();
        else Scene.Log.Line("???? NO ADS MANAGER");
    }

    /// <summary>Four drops that fly out from him, or in to him with a negative speed, and smaller ones behind.</summary>
    private void EmitCross(float distance, float speed, float lifetime)
    {
        Emit(deathEffect);
        After(0.03f, () => Emit(deathTrail));
        After(0.05f, () => Emit(deathTrail));

        void Emit(Particles drops)
        {
            foreach (var (x, y) in stackalloc[] { (1, 1), (-1, -1), (1, -1), (-1, 1) })
                EmitParticle(drops, 1, (x * distance, x * distance), (y * distance, y * distance),
                    (x * speed, x * speed), (y * speed, y * speed), scale: x == y ? 1 : -1, lifetime, accy: 0);
        }
    }

    /// <summary>At once, without waiting for the animator's next step.</summary>
    private void ShowFirst(FrameAnimation animation)
    {
        if (currentPlayerAnimator.SpritesOf(animation) is [var first, ..]) playerRenderer.Show(first);
        currentPlayerAnimator.CheckHead();
    }

    /// <summary>True while he is on his way from death to life, and his picture is not the animator's business.</summary>
    private bool UpdateDeath()
    {
        if (dying)
        {
            rb.Velocity = default;
            currentPlayerAnimator.UpdateDeathAnimation();
            if (!currentPlayerAnimator.IsPlayerDeathFinished()) return true;
            dying = respawningAnimStarted = false;
            respawning = true;
            rb.GravityScale = DEFAULT_GRAVITY_SCALE;
            enableColliders();
            Level.instance?.Continue();
            periodicFootDust.Play(false);
            TestPowerUp();
            if (IsMuscleYolkBigState()) ExecuteMuscleYolkTransformSmall(immediate: true);
            ShowFirst(respawn);
            return true;    // the camera still knows where he was: it is asked from the next step on
        }
        if (!respawning) return false;
        if (!respawningAnimStarted)
        {
            if (gameCamera != null && MathF.Abs(gameCamera.distanceToPlayer) >= cameraReach) return true;
            SoundManager.instance.playSound("player_respawn", 0.8f);
            onRespawnEvent?.Invoke();
            respawningAnimStarted = true;
            currentPlayerAnimator.ResetRespawnAnimation();
            EmitCross(distance: 100, speed: -300, lifetime: 0.3f);
        }
        currentPlayerAnimator.UpdateRespawnAnimation();
        if (currentPlayerAnimator.IsPlayerRespawnFinished())
        {
            mudStuck = dying = respawning = false;
            periodicFootDust.Play(true);
        }
        return true;
    }

    private void ExecuteRespawnGraphics()
    {
        dying = respawningAnimStarted = forceRespawnGraphics = false;
        respawning = true;
        rb.Velocity = default;
        ShowFirst(respawn);
    }

    public void enableColliders()
    {
        foreach (var collider in collidersToDisable) collider.On = true;
    }

    public void disableColliders()
    {
        foreach (var collider in collidersToDisable) collider.On = false;
    }

    public void DeathColliderToOriginalSize() => deathCollider.Size = originalSize;
}
