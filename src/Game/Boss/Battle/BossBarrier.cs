/*
 * Closes and opens the arena with twelve segments and a lock, either over time or at once. The
 * template fills barrierSegments from the walls to the middle; Appear walks that list forward and
 * Dissapear backward, so the barrier shuts inward and opens outward. Starting either one stops a
 * routine that still runs, and a routine stopped before its last segment raises no event.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>The grill that shuts the arena from wall to wall, two segments at a time, and the skull lock on it.</summary>
public sealed class BossBarrier : Component
{
    private const int Segments = 12, SegmentOrder = 6;
    private const float openSegmentDelay = 0.28f, shakeTime = 0.1f;

    private static readonly Template openLock = Loose("barrier.lock.open", spin: -400);

    public delegate void OnBarrierAppear();
    public delegate void OnBarrierDisappear();

    /// <summary>
    /// Static, so handlers hear whichever barrier finishes and stay referenced until they are
    /// removed. InstantAppear and InstantDisappear don't raise these events.
    /// </summary>
    public static event OnBarrierAppear? onBarrierEndAppear;
    public static event OnBarrierDisappear? onBarrierEndDisappear;

    /// <summary>In the order in which they come: a pair from both walls inward.</summary>
    private readonly List<SceneObject> barrierSegments = [];
    private readonly SceneObject closeLockGO = new("lock");
    private readonly Animator lockAnim = Switch("Unlock", "barrier.lock", "barrier.lock.open");

    /// <summary>
    /// Follows the lock, not the segments: on opening it turns false while the segments still
    /// stand.
    /// </summary>
    public bool IsClosed => closeLockGO.Active;

    /// <summary>The barrier's place is the first cell beside the left wall.</summary>
    public static readonly Template Template = new("boss_barrier", o =>
    {
        const float cell = TileMap.tileWidth;
        var barrier = new BossBarrier();
        o.Add(barrier);
        for (int i = 0; i < Segments; i++)
        {
            // Even i counts from the left wall, odd i from the right: 0, 11, 1, 10 and so on to 5,
            // 6.
            int column = i % 2 == 0 ? i / 2 : Segments - 1 - i / 2;
            var segment = new SceneObject("segment").Tagged("Default").In(Layers.scenery).At(column * cell, 0).Off()
                .Add(TileMap.CellBox())
                .Add(new SpriteRenderer("barrier.segment", SegmentOrder));
            barrier.barrierSegments.Add(segment);
            o.Add(segment);
        }
        o.Add(barrier.closeLockGO.At(Segments * cell / 2, -10).Off()
            .Add(new SpriteRenderer("barrier.lock", SegmentOrder + 1))
            .Add(barrier.lockAnim));
    });

    public void Appear() => Begin(_Appear());
    public void Dissapear() => Begin(_Dissapear());
    public void InstantAppear() => ShowAll(true);
    public void InstantDisappear() => ShowAll(false);

    private void Begin(IEnumerator<Wait> steps)
    {
        StopRoutines();
        StartRoutine(steps);
    }

    private void ShowAll(bool shown)
    {
        StopRoutines();
        foreach (var segment in barrierSegments) segment.Active = shown;
        closeLockGO.Active = shown;
        lockAnim.Set("Unlock", false);
    }

    private IEnumerator<Wait> _Appear()
    {
        for (int i = 0; i < barrierSegments.Count; i++)
        {
            barrierSegments[i].Active = true;
            // Comes before the wait, so the lock shows with the last pair, about 1.4 s after the
            // first: five waits of .28.
            if (i == barrierSegments.Count - 1) EndAppear();
            if (i % 2 == 0) continue;
            Sound("barrier_tile");
            ShakeView(shakeTime, 3);
            yield return Wait.Seconds(openSegmentDelay);
        }
    }

    public void EndAppear()
    {
        onBarrierEndAppear?.Invoke();
        Sound("skull_lock");
        closeLockGO.Active = true;
    }

    private IEnumerator<Wait> _Dissapear()
    {
        Sound("skull_unlock");
        lockAnim.Set("Unlock", true);
        yield return Wait.Seconds(0.2f);
        closeLockGO.Active = false;
        openLock.Launch(closeLockGO.Position, new(125, 200));
        yield return Wait.Seconds(0.15f);
        for (int i = barrierSegments.Count - 1; i >= 0; i--)
        {
            barrierSegments[i].Active = false;
            if (i == 0) EndDissapear();
            // Counting down, an even i ends a pair: 11 and 10 go together, then comes the wait.
            if (i % 2 == 0) yield return Wait.Seconds(0.1f);
        }
    }

    public void EndDissapear() => onBarrierEndDisappear?.Invoke();
}
