/*
 * Hangs one picture on the camera, without any offset, and each frame lets the looped animation
 * show its current frame in that picture's renderer.
 */
namespace Plinder;

/// <summary>Looped frames behind everything.</summary>
public sealed class AnimatedBackground : StaticBackground
{
    public Look[] frames = [];
    public float frameRate = 20;
    private readonly FrameAnimation anim = new();
    private SpriteRenderer? bg;

    protected override void Started()
    {
        offsetX = offsetY = 0;
        Hang(MainCamera, 0);
        bg = backgrounds[0].GetInChildren<SpriteRenderer>();
        anim.Init(frames, frameRate, loop: true);
    }

    protected override void FrameStep()
    {
        // Without a renderer the picture stays still.
        if (bg != null) anim.UpdateAnimation(bg);
    }
}
