namespace Plinder;

/// <summary>A thing whose pictures are its clock: it counts through them, and acts at certain ones.</summary>
public abstract class SteppedPictures(int fps) : Component
{
    public Look[] sprites = [];
    public required SpriteRenderer _sr;
    public int _fps = fps;

    /// <summary>Seconds that a picture lasts, and those left of the one that shows.</summary>
    protected float _fGap, _t;
    protected int _index;

    protected override void Started() => Rewind();

    protected void Rewind()
    {
        _fGap = 1f / _fps;
        _t = 0;
        _index = 0;
        ShowFrame();
    }

    /// <summary>
    /// Lets the length of a physics step go by. True when another picture is due; its number may lie past the last.
    /// </summary>
    protected bool StepFrames()
    {
        int before = _index;
        for (_t -= Clock.Step; _t < 0; _t += _fGap) _index++;
        return _index != before;
    }

    protected void ShowFrame() => _sr.Show(sprites[_index]);
}
