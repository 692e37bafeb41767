namespace Plinder;

/// <summary>The strip of lights over the reels. It says in pictures what the machine is at: "marquee.TYPE".</summary>
public sealed class FruitMachineResultDisplay : Component
{
    public enum DisplayType { welcome, lose, spin, win_fruit, win_powerup, no_fruit }

    private const float _fGap = 1f / 30;

    private Look[] _curSprites = [];
    private int _index, _loopStart;
    private float _t;

    public void setResultAnimation(DisplayType type)
    {
        _curSprites = Look.All("marquee." + type);
        // What comes before this picture is shown only once.
        _loopStart = type switch
        {
            DisplayType.lose => 29,
            DisplayType.win_fruit or DisplayType.win_powerup => 40,
            _ => 0,
        };
        _index = 0;
        Show();
    }

    protected override void FrameStep()
    {
        for (_t -= Clock.Delta; _t < 0; _t += _fGap)
            if (++_index >= _curSprites.Length) _index = _loopStart;
        Show();
    }

    private void Show() => Get<SpriteRenderer>()!.Show(_curSprites[_index]);
}
