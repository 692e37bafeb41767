namespace Plinder;

/// <summary>
/// The picture of a <see cref="GiantCrabBullet"/>. On the ground it flops, in two halves, each begun by a touch.
/// </summary>
public sealed class GiantCrabFish() : SteppedPictures(fps: 20)
{
    private const int secondFlop = 11;

    private GiantCrabBullet _gcb = null!;
    private float _coolDown = 1;
    private bool _animate, dead;

    protected override void Created() => _gcb = Object.GetInParents<GiantCrabBullet>()!;

    protected override void LateStep()
    {
        if (_coolDown <= 0 && _gcb.onGround) _animate = true;
        if (_animate && !dead) Object.Angle = 0;
    }

    protected override void PhysicsStep()
    {
        if (dead) return;
        _coolDown -= Clock.Step;
        if (_animate) spriteDisplay();
    }

    public void Dead() => dead = true;

    private void spriteDisplay()
    {
        if (!StepFrames()) return;
        _index %= sprites.Length;
        _animate = _index is not (0 or secondFlop);
        ShowFrame();
    }
}
