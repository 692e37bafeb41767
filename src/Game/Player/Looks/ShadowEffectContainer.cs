/*
 * Load dresses a pooled object as a still picture of him and starts the fade, FrameStep dims it,
 * and End hands it back to the pool. A Load during a fade is ignored, so a picture in use is not
 * replaced. End also zeroes the fade time, which Load relies on.
 */
namespace Plinder;

/// <summary>One after-image of the rainbow: it stays where he was, fades, and goes back to its pool.</summary>
public sealed class ShadowEffectContainer : Component
{
    private const float fadeTotalTime = 0.3f, initialAlpha = 0.7f;
    private const int behindPlayer = 9;

    private bool fadeActive;
    private float currentFadeTime;
    private ObjectPool? myPool;

    public static readonly Template Template = new("after-image", o => o
        .Add(new SpriteRenderer { Order = behindPlayer })
        .Add(new ShadowEffectContainer()));

    public bool IsActive() => fadeActive;

    /// <param name="sortingOrder">Among the after-images, a higher one lies in front.</param>
    public void Load(Look sprite, int sortingOrder, ObjectPool pool, float hue)
    {
        if (fadeActive) return;
        fadeActive = true;
        myPool ??= pool;
        Object.Depth = -sortingOrder;
        var picture = Get<SpriteRenderer>()!;
        picture.Show(sprite);
        picture.Shift = (hue, 0, 0);
        picture.Alpha = initialAlpha;
    }

    protected override void FrameStep()
    {
        if (fadeActive) Fade();
    }

    public void Fade()
    {
        currentFadeTime += Clock.Delta;
        // Fades slowly at first, then faster: after 0.15 s it is 0.7 * (1 - 0.25) = 0.525, after
        // 0.3 s it is 0. Min keeps a long frame from going below 0.
        Get<SpriteRenderer>()!.Alpha = initialAlpha * (1 - Ease.InQuad(MathF.Min(1, currentFadeTime / fadeTotalTime)));
        if (currentFadeTime >= fadeTotalTime) End();
    }

    public void End()
    {
        currentFadeTime = 0;
        fadeActive = false;
        myPool?.AddObject(Object);
    }
}
