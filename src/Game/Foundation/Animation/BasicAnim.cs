/*
 * Steps through sprites on game time and draws each change on the object's renderer. Started runs
 * init, which leaves the animation waiting for play when manualStart is set. FrameStep then
 * advances it, and also hands the object to the player while he is dying, unless ignoreDeath is
 * set.
 */
namespace Plinder;

/// <summary>Frames at a fixed rate that can hand their object back to the player when a pass ends.</summary>
public sealed class BasicAnim : Component
{
    public Look[] sprites = [];
    public int _fps = 15;
    public bool ignoreDeath, manualStart, oneShot;
    public bool destroyAtEnd = true;
    public bool animComplete;
    private SpriteRenderer? _sr;
    private float _fGap, _t;
    private int _index;
    private bool _animate = true;

    protected override void Started() => init();

    public void init()
    {
        _sr = Get<SpriteRenderer>();
        _fGap = 1f / _fps;
        _t = 0;
        _index = 0;
        if (manualStart) _animate = false;
        Draw();
    }

    protected override void FrameStep()
    {
        if (_animate) Step();
        if (!ignoreDeath && Player.instance is { dying: true } player) player.removeBasicAnim(Object);
    }

    private void Step()
    {
        int before = _index;
        // A long frame skips pictures to keep the rate: at 10 fps, 0.25 s from _t = 0 advances
        // three and leaves 0.05 s.
        for (_t -= Clock.Delta; _t < 0; _t += _fGap) _index++;
        if (_index == before) return;
        if (_index >= sprites.Length)
        {
            _index = 0;
            animComplete = true;
            if (oneShot) _animate = false;
            if (destroyAtEnd) Player.instance?.removeBasicAnim(Object);
        }
        Draw();
    }

    public void play(int fps)
    {
        _fps = fps;
        // A full gap here holds the first picture for its whole time; init's zero lets the next
        // step leave it.
        _fGap = _t = 1f / fps;
        _animate = true;
        animComplete = false;
        _index = 0;
        Draw();
    }

    public void gotoLastFrame()
    {
        _index = sprites.Length - 1;
        Draw();
    }

    private void Draw()
    {
        if (_index >= 0 && _index < sprites.Length) _sr?.Show(sprites[_index]);
    }
}
