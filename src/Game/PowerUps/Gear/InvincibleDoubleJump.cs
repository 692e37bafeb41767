/*
 * Steps a star round the player in sixteen places and, between ActivateRainbow and
 * DeactivateRainbow, plays a rainbow in step with it. Both run off one timer in FrameStep, which
 * moves the star, then picks the rainbow's next picture from the state. The static invincible flag
 * is set and cleared by the calls, not by the pictures. Disappear ends the gear, at once or after
 * the closing pictures.
 */
namespace Plinder;

/// <summary>
/// A sugar star circles him. From each jump in the air until he lands it draws a rainbow round him, and nothing
/// hurts him.
/// </summary>
public sealed class InvincibleDoubleJump() : PlayerGear(offset: default, mirrors: false)
{
    /// <summary>
    /// The numbers index the sprites table, so both must keep the same order. NONE has no pictures
    /// and must not be the state when FrameStep draws.
    /// </summary>
    public enum State { NONE, APPEAR, LOOP, DISAPPEAR, EMPTY }

    private const int starSteps = 16, quarter = starSteps / 4, noMark = -1;
    private const float radius = 17, frameGap = 1f / 20;

    public static bool invincible;

    public required SceneObject starObject;
    public required SpriteRenderer effectSpriteRenderer;
    public State state = State.EMPTY;

    /// <summary>By <see cref="State"/>.</summary>
    private readonly Look[][] sprites =
        [[], Look.All("ring.appear"), Look.All("ring.loop"), Look.All("ring.disappear"), Look.All("gear.none")];
    private int spriteIndex, starIndex;
    /// <summary>The rainbow begins where the star is, and only at a quarter of its circle.</summary>
    private int nextStartPoint = noMark;
    private float tFrameGap = frameGap;
    private bool dieAfterDisappear;

    public static readonly Template Template = new("InvincibleDoubleJump", o =>
    {
        var rainbow = new SpriteRenderer("gear.none", Behind);
        var star = new SceneObject("star").At(-radius, 0)
            .Add(new SpriteRenderer("ring.star", InFront))
            .Add(new AnimatedElement("ring.star"));
        o.Add(new SceneObject("rainbow").Add(rainbow))
            .Add(star)
            .Add(new InvincibleDoubleJump { starObject = star, effectSpriteRenderer = rainbow });
    });

    private bool ShowsRainbow => state is State.APPEAR or State.LOOP;

    /// <summary>
    /// The flag is static and outlives any one star, so a new one starts with it off.
    /// </summary>
    protected override void Enabled() => invincible = false;

    public void ActivateRainbow()
    {
        if (ShowsRainbow) return;
        // The next quarter strictly ahead of the star: from 5 it is 8, from 4 also 8, and from 13
        // it is 16, which wraps to 0.
        nextStartPoint = (starIndex / quarter + 1) * quarter % starSteps;
        invincible = true;
        SoundManager.instance.playSound("beam_me_up", 0.8f);
    }

    public void DeactivateRainbow()
    {
        if (!ShowsRainbow) return;
        SetState(State.DISAPPEAR);
        invincible = false;
        SoundManager.instance.playSound("casino_lose", 0.8f);
    }

    public void Disappear()
    {
        DeactivateRainbow();
        dieAfterDisappear = true;
        invincible = false;
        // Drops a rainbow that is still waiting for its quarter, or it would start after the end
        // was called.
        nextStartPoint = noMark;
        if (state == State.EMPTY) Object.Destroy();     // there is no rainbow to wait for
    }

    private void SetState(State next)
    {
        state = next;
        spriteIndex = 0;
        tFrameGap = frameGap;
    }

    protected override void FrameStep()
    {
        tFrameGap -= Clock.Delta;
        if (tFrameGap >= 0) return;
        // Adding the gap keeps the overshoot, so the pace holds at twenty steps a second and a
        // circle takes 0.8 seconds.
        tFrameGap += frameGap;
        starIndex = (starIndex + 1) % starSteps;
        float angle = 360f / starSteps * starIndex;
        starObject.LocalPosition = -HalvernUtils.vectorFromAngle(angle, radius, radius);
        // starIndex stays within 0 to 15, so noMark can never match.
        if (starIndex == nextStartPoint)
        {
            nextStartPoint = noMark;
            effectSpriteRenderer.Object.LocalAngle = angle;
            SetState(State.APPEAR);
        }
        else if (spriteIndex + 1 < sprites[(int)state].Length) spriteIndex++;
        else if (ShowsRainbow) SetState(State.LOOP);
        else if (dieAfterDisappear) Object.Destroy();
        effectSpriteRenderer.Show(sprites[(int)state][spriteIndex]);
    }
}
