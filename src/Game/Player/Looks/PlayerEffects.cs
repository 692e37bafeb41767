/*
 * Keeps one flag for each effect, set by its start and end methods, and lets FrameStep carry on
 * the rainbow, the blink and the copied after-image picture while theirs is on. The golden glow
 * and the bubbles need no step here, since their particle systems run between Play and Stop. The
 * rainbow writes Shift and the blink writes Flash, both on his own renderer and on extraRenderers.
 * While the rainbow runs it also takes shadows from shadowPool, which fade and go back by
 * themselves. AddTo builds the whole set and puts it on the player.
 */
namespace Plinder;

/// <summary>How power-ups show on him: a rainbow with after-images, a blink, bubbles, sparkles.</summary>
public sealed class PlayerEffects : Component
{
    /// <summary>The rainbow sweeps through all hues, or goes through a list of them.</summary>
    public enum HueMode { TWEEN, LIST }
    /// <summary>What decides that the next particle of a trail is due.</summary>
    public enum InstantiateMode { TIME, DISTANCE }

    /// <summary>
    /// With the default spawn time, shadows come at least 0.05 s apart and fade for 0.3 s, so 0.3 /
    /// 0.05 = 6 can be out at once; that is the number handed to the pool.
    /// </summary>
    private const int minSortingOrder = 1000, afterImages = 6, sparkleOrder = 12;

    public required SpriteRenderer playerRenderer;
    /// <summary>Further parts of him, which take his colours.</summary>
    public readonly List<Renderer> extraRenderers = [];
    public required ObjectPool shadowPool;
    public required ParticleSystem sparklingParticles, goldenParticles, bubbleParticles, afterImageParticle;

    public bool rainbowOnPlayerSprite = true;
    public HueMode currentHueMode;
    public float hueEffectSpeed = 3;
    public float[] hueEffectColors = [0, 0.2f, 0.4f, 0.6f, 0.8f];
    public InstantiateMode currentInstantiateMode;
    public float shadowSpawnTime = 0.05f, shadowSpawnDistance = 2;
    public float blinkingEffectNormalTime = 0.2f, blinkingEffectBlinkTime = 0.05f;
    public bool afterImageEnabled = true, copySpriteEnabled = true;

    private bool rainbowEffectActive, blinkingEffectActive, afterImageEffectActive, goldenEffectActive, bubbleEffectActive;
    private float timerHue, tweeningHue, timerShadow;
    private int currentColorIndex, initialSortingOrder = minSortingOrder;
    private Vector2 positionShadow;
    private bool isBlinkingMaterialActive;
    private float blinkingTimer, blinkingEffectTime;

    /// <summary>Puts the effects and their emitters on the object that shows him.</summary>
    public static PlayerEffects AddTo(SceneObject player, SpriteRenderer picture)
    {
        // The picture must have its name by now, because the after-image emitter takes it as its
        // first sprite.
        var effects = new PlayerEffects
        {
            playerRenderer = picture,
            shadowPool = new ObjectPool(ShadowEffectContainer.Template, afterImages) { customParentName = "after-images" },
            sparklingParticles = new("fx.sprinkle", sparkleOrder)
            {
                Rate = 30,
                Life = (0.35f, 0.6f),
                Box = new(20, 16),
                SpeedX = (-30, 30),
                SpeedY = (20, 70),
                Gravity = 260,
            },
            goldenParticles = new("fx.golden", sparkleOrder) { Rate = 10, Life = (0.4f, 0.5f), Box = new(24, 24) },
            bubbleParticles = new("fx.suds", sparkleOrder)
            {
                Rate = 10,
                Life = (0.6f, 0.9f),
                Box = new(20, 14),
                SpeedY = (12, 30),
            },
            afterImageParticle = new(picture.Name!, picture.Order - 1) { Rate = 20, Life = (0.25f, 0.25f), Fade = 1 },
        };
        player.Add(effects.shadowPool)
            .Add(effects)
            .Add(new SceneObject("effects")
                .Add(effects.sparklingParticles)
                .Add(effects.goldenParticles)
                .Add(effects.bubbleParticles)
                .Add(effects.afterImageParticle));
        return effects;
    }

    protected override void Enabled()
    {
        // These events are static: they would go on calling this component, and keep it in memory,
        // if Disabled did not take off what is put on here.
        Player.onDeathEvent += OnPlayerDeath;
        Player.onRespawnEvent += OnRespawnPlayer;
    }

    protected override void Disabled()
    {
        Player.onDeathEvent -= OnPlayerDeath;
        Player.onRespawnEvent -= OnRespawnPlayer;
    }

    protected override void FrameStep()
    {
        if (rainbowEffectActive) UpdateRainbow();
        if (blinkingEffectActive) UpdateBlink();
        // AddTo gives the emitter its sprite only once, so name and frame are copied here to
        // follow his animation. While he has no sprite, the last one stays.
        if (!afterImageEffectActive || !copySpriteEnabled || playerRenderer.Name == null) return;
        afterImageParticle.SpriteName = playerRenderer.Name;
        afterImageParticle.Frame = playerRenderer.Frame;
    }

    // ---- rainbow

    public bool IsRainbowEffectActive() => rainbowEffectActive;

    public void StartRainbow()
    {
        // A second start leaves everything as it is: the hue goes on from where it was and the
        // spacing of the shadows is not reset.
        if (!Switch(ref rainbowEffectActive, true, sparklingParticles, "RainbowEffect already active")) return;
        initialSortingOrder = minSortingOrder;
        timerHue = 0;
        ResetShadowParams();
    }

    public void EndRainbow()
    {
        rainbowEffectActive = false;
        sparklingParticles.Stop();
        // The shift is cleared by hand, since UpdateRainbow no longer runs to write it. Shadows
        // already out are left to fade.
        playerRenderer.Shift = default;
        foreach (var part in extraRenderers) part.Shift = default;
    }

    private void UpdateRainbow()
    {
        // In LIST mode each call takes another hue, however little time has passed. Without this
        // return the colours would go on changing while the clock stands.
        if (!Clock.Runs) return;
        timerHue += Clock.Delta;
        // A triangle wave, so that the hue turns round at each end and does not jump. At speed 3,
        // 0 s gives 0, 1/6 s gives 0.5, 1/3 s gives 1, and at 2/3 s it is back at 0.
        tweeningHue = 1 - MathF.Abs(timerHue * hueEffectSpeed % 2 - 1);
        if (rainbowOnPlayerSprite)
        {
            playerRenderer.Shift = (GetCurrentColorHue(), 0, 0);
            foreach (var part in extraRenderers) part.Shift = (GetCurrentColorHue(), 0, 0);
        }
        if (CanInstantiateShadow()) InstantiateShadowTrail();
    }

    /// <summary>The shift of hue, 0 to 1. From a list, each who asks gets the next.</summary>
    public float GetCurrentColorHue()
    {
        if (currentHueMode == HueMode.TWEEN) return tweeningHue;
        // The index moves before it is read: from a fresh start the default list gives 0.2 first
        // and 0 on the fifth call, then starts over. In LIST mode the list needs at least one hue,
        // as a remainder by zero throws.
        currentColorIndex = (currentColorIndex + 1) % hueEffectColors.Length;
        return hueEffectColors[currentColorIndex];
    }

    /// <summary>
    /// In TIME mode asking also adds the frame's time, so ask once a frame; asking twice would
    /// halve the gap. DISTANCE mode only measures from the place of the last reset.
    /// </summary>
    public bool CanInstantiateShadow()
    {
        if (currentInstantiateMode == InstantiateMode.DISTANCE)
            return Vector2.Distance(Position, positionShadow) > shadowSpawnDistance;
        timerShadow += Clock.Delta;
        return timerShadow > shadowSpawnTime;
    }

    public void InstantiateShadowTrail()
    {
        // Hidden, masked or without a sprite he leaves no shadow, but the spacing still starts
        // anew below, so the next try waits a full gap.
        if (playerRenderer is { Visible: true, Masking: Masking.None, Name: { } sprite })
        {
            var shadow = shadowPool.GetObject();
            shadow.Position = Object.ShownPosition;
            shadow.LocalScale = Object.LocalScale;
            var picture = new Look(sprite, playerRenderer.Frame);
            // The order counts up with each shadow, which puts a newer one in front of the older
            // ones. StartRainbow sets it back to 1000.
            shadow.Get<ShadowEffectContainer>()!.Load(picture, initialSortingOrder++, shadowPool, GetCurrentColorHue());
        }
        ResetShadowParams();
    }

    public void ResetShadowParams()
    {
        timerShadow = 0;
        positionShadow = Position;
    }

    // ---- blink: it lies over the rainbow, so either may end first

    public bool IsBlinkingEffectActive() => blinkingEffectActive;

    public void StartBlinking()
    {
        if (blinkingEffectActive) return;
        blinkingEffectActive = true;
        blinkingTimer = 0;
        UpdateBlinkingTime();
    }

    public void EndBlinking()
    {
        if (!blinkingEffectActive) return;
        blinkingEffectActive = false;
        // Clears the white at once, because UpdateBlink no longer runs to end the phase.
        ShowBlink(false);
    }

    /// <summary>
    /// The length depends on the phase he is in, so call this after the phase has changed: 0.2 s
    /// normal and 0.05 s white make a flash about every quarter of a second.
    /// </summary>
    public void UpdateBlinkingTime() => blinkingEffectTime = isBlinkingMaterialActive
        ? blinkingEffectBlinkTime
        : blinkingEffectNormalTime;

    private void UpdateBlink()
    {
        blinkingTimer += Clock.Delta;
        if (blinkingTimer <= blinkingEffectTime) return;
        blinkingTimer = 0;
        isBlinkingMaterialActive = !isBlinkingMaterialActive;
        ShowBlink(isBlinkingMaterialActive);
        UpdateBlinkingTime();
    }

    private void ShowBlink(bool white)
    {
        playerRenderer.Flash = white ? Rgba.White : null;
        foreach (var part in extraRenderers) part.Flash = playerRenderer.Flash;
    }

    // ---- particles

    public bool IsBubbleEffectActive() => bubbleEffectActive;
    public void StartBubbles() => Switch(ref bubbleEffectActive, true, bubbleParticles, "BubbleEffect already active");
    public void EndBubbles() => Switch(ref bubbleEffectActive, false, bubbleParticles, "BubbleEffect already inactive");

    public bool IsGoldenEffectActive() => goldenEffectActive;
    public void StartGolden() => Switch(ref goldenEffectActive, true, goldenParticles, "GoldenEffect already active");
    public void EndGolden() => Switch(ref goldenEffectActive, false, goldenParticles, "GoldenEffect already inactive");

    public bool IsAfterImageEffectActive() => afterImageEffectActive;
    public bool IsCopySpriteEnabled() => afterImageEnabled && copySpriteEnabled;
    public void ActivateAfterImage() => Switch(ref afterImageEffectActive, true, afterImageParticle);
    public void DeactivateAfterImage() => Switch(ref afterImageEffectActive, false, afterImageParticle);

    /// <summary>False when it was so already.</summary>
    private bool Switch(ref bool active, bool on, ParticleSystem particles, string? already = null)
    {
        if (active == on)
        {
            // The after-image passes no text, so repeating its switch goes unlogged.
            if (already != null) Scene.Log.Line(already);
            return false;
        }
        active = on;
        if (on) particles.Play();
        else particles.Stop();
        return true;
    }

    /// <summary>
    /// Only the emitters stop. The flags stay set, so OnRespawnPlayer starts again just what has
    /// not been ended in the meantime.
    /// </summary>
    private void OnPlayerDeath()
    {
        goldenParticles.Stop();
        bubbleParticles.Stop();
    }

    private void OnRespawnPlayer()
    {
        if (goldenEffectActive) goldenParticles.Play();
        if (bubbleEffectActive) bubbleParticles.Play();
    }
}
