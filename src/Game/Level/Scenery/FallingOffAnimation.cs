namespace Plinder;

/// <summary>Plays its frames while something else makes it fall, until it is far below everything.</summary>
public sealed class FallingOffAnimation : Component
{
    private const float GONE_BELOW = -200;
    public Look[] animSprites = [];
    public int animFPS = 10;
    public bool repeat;
    private readonly FrameAnimation anim = new();
    private SpriteRenderer? sr;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>();
        anim.Init(animSprites, animFPS, repeat);
    }

    protected override void FrameStep()
    {
        if (sr != null) anim.UpdateAnimation(sr);
        if (Position.Y < GONE_BELOW) Object.Destroy();
    }
}
