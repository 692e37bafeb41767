namespace Plinder;

/// <summary>How the pot gulps and spits, and its face, which stays upright.</summary>
public sealed partial class YokeCannon
{
    /// <summary>In the last one of the gulp the mouth is a hole, out of which he looks: that tells where he is.</summary>
    public Look[] faceSpritesAbsorb = Look.All("yolkcannon.face.absorb"), faceSpritesFire = Look.All("yolkcannon.face.fire");
    public Look[] barrelSpritesAbsorb = Look.All("yolkcannon.absorb"), barrelSpritesFire = Look.All("yolkcannon.fire");
    public int _fps = 15;
    private SpriteRenderer _sr = null!, _face = null!;
    private SceneObject mouth = null!;
    /// <summary>Seconds that a frame lasts, and that are left of this one.</summary>
    private float _fGap, _t;
    private int _index;
    private bool _animate;
    /// <summary>The pot gulps; else it spits.</summary>
    private bool _animIn;

    private void StartPictures()
    {
        _sr = Get<SpriteRenderer>()!;
        _face = Object.Children[0].Get<SpriteRenderer>()!;
        mouth = _face.Object.Children[0];
        _fGap = 1f / _fps;
        ShowFrame();
    }

    public void animateIn() => (_animate, _animIn, _index) = (true, true, 0);

    /// <summary>Also in the middle of a gulp: a quick tap must be seen as a shot.</summary>
    public void animateOut()
    {
        (_animate, _animIn, _index) = (true, false, 0);
        ShowFrame();        // at once, or he would be seen outside and in its mouth
    }

    private void StepAnimation()
    {
        _t -= Clock.Step;
        if (_t >= 0) return;
        for (; _t < 0; _t += _fGap) _index++;
        if (_index >= (_animIn ? barrelSpritesAbsorb : barrelSpritesFire).Length) (_animate, _animIn, _index) = (false, false, 0);
        ShowFrame();
    }

    private void ShowFrame()
    {
        bool spits = _animate && !_animIn;
        _sr.Show((spits ? barrelSpritesFire : barrelSpritesAbsorb)[_index]);
        int face = _holdingPlayer && !_animate ? faceSpritesAbsorb.Length - 1 : _index;
        _face.Show((spits ? faceSpritesFire : faceSpritesAbsorb)[face]);
        mouth.Active = _holdingPlayer && face == faceSpritesAbsorb.Length - 1;
    }

    private void KeepFaceUpright() => _face.Object.LocalAngle = -Object.LocalAngle;
}
