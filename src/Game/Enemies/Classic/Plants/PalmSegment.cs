namespace Plinder;

/// <summary>One piece of a palm's trunk. It is only a picture: the player passes in front of it.</summary>
public sealed class PalmSegment : Component
{
    public const float HEIGHT_SIZE = 16;

    /// <summary>Seconds for which it shows that it grows, and that it shrinks.</summary>
    public float growUpTime = 0.2f, growDownTime = 0.2f;
    private SceneObject? palmTreeTop;
    private Animator anim = null!;
    private SpriteRenderer spriteRenderer = null!;

    protected override void Created() => (anim, spriteRenderer) = (Get<Animator>()!, Get<SpriteRenderer>()!);

    protected override void FrameStep()
    {
        if (palmTreeTop != null && Position.Y > palmTreeTop.Position.Y) spriteRenderer.On = false;
    }

    public void Init(SceneObject crown) => palmTreeTop = crown;

    public void GrowUp()
    {
        Object.Active = true;
        anim.Set("GrowUp", true);
        spriteRenderer.On = true;
        SoundManager.instance.playSoundInRange("palmtree_segmentgrow", Position);
        StartRoutine(_EndGrowUp(), restsWhileOff: true);
    }

    public void GrowDown() => Object.Active = false;

    /// <summary>The slow way to go, for a segment that shows its own shrinking.</summary>
    public IEnumerator<Wait> _EndGrowDown()
    {
        yield return Wait.Seconds(growDownTime);
        spriteRenderer.On = true;
        anim.Set("GrowDown", false);
        GrowDown();
    }

    private IEnumerator<Wait> _EndGrowUp()
    {
        yield return Wait.Seconds(growUpTime);
        anim.Set("GrowUp", false);
    }
}
