namespace Plinder;

/// <summary>A prize on its way to the top of the screen. It steps through its pictures, by one a frame at most.</summary>
public abstract class PrizeIcon : Component
{
    /// <summary>In front of the slot and the fruit counter, at which it arrives.</summary>
    public const int PrizeOrder = Ui.HUD + 2;
    private const float _fGap = 1f / 15;

    private Look[] _curSprites = [];
    private int _spriteIndex;
    private float _t;

    protected bool ShowsLast => _spriteIndex >= _curSprites.Length - 1;

    /// <summary>If it hangs on the camera, the place goes along with the view.</summary>
    public Tween FlyTo(Vector2 place, float seconds)
        => Scene.Tweens.MoveLocal(Object, place - (Object.Parent?.Position ?? default), seconds);

    protected void Begin(Look[] sprites)
    {
        _curSprites = sprites;
        _spriteIndex = 0;
        _t = _fGap;
        Get<SpriteRenderer>()!.Show(sprites[0]);
    }

    /// <summary>Goes a picture forward or back when it is time. False when it has run out before the first.</summary>
    protected bool Step(int way)
    {
        _t -= Clock.Delta;
        if (_t > 0) return true;
        _t += _fGap;
        if (_spriteIndex + way < 0) return false;
        _spriteIndex += way;
        Get<SpriteRenderer>()!.Show(_curSprites[_spriteIndex]);
        return true;
    }
}
