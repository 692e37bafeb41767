/*
 * Plays a short swelling on demand and ends it by its own clock. Play raises the animator's flag
 * and starts the count in FrameStep, which calls End once animationTime is over; End clears both
 * for the next time.
 */
namespace Plinder;

/// <summary>A bubble in a tile of mud, which swells and bursts once when told.</summary>
public sealed class MuddyBubble : Component
{
    public float animationTime = 0.6f;
    public bool isActive;
    private float timer;

    /// <summary>Puts one on a tile.</summary>
    public static MuddyBubble AddTo(SceneObject tile, float x, float y)
    {
        var bubble = new MuddyBubble();
        tile.Add(new SceneObject("bubble")
            .At(x, y)
            .Add(new SpriteRenderer { Order = 3 })
            .Add(new Animator { KeepsState = true }
                .Clip("rest", "mudmonster.pore")
                .Clip("play", "mudmonster.blister")
                .Go("rest", "play", "Play")
                .Go("play", "rest", "!Play"))
            .Add(bubble));
        return bubble;
    }

    public void Play()
    {
        // A call while it already plays doesn't lengthen it: made 0.4 seconds in, it still ends
        // about 0.2 later.
        isActive = true;
        Get<Animator>()!.Set("Play", true);
    }

    public void End()
    {
        timer = 0;
        isActive = false;
        Get<Animator>()!.Set("Play", false);
    }

    protected override void FrameStep()
    {
        if (isActive && (timer += Clock.Delta) > animationTime) End();
    }
}
