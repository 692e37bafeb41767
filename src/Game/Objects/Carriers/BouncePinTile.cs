namespace Plinder;

/// <summary>A post that turns a runner round. In the air it is no wall: nobody slides down it or kicks off it.</summary>
public sealed class BouncePinTile : FlashingTile
{
    public required BouncePin bouncePin;

    public static readonly Template Template = new("bounce_pin", o =>
    {
        var (post, knob) = (new SpriteRenderer("pin.post", order: 2), new SpriteRenderer("pin.knob", order: 3));
        var pin = new BouncePin { _sr = knob, sprites = Look.All("pin.knob") };
        o.Tagged("bouncepin").In(Layers.scenery)
            .Add(TileMap.CellBox())
            .Add(new SceneObject("post").At(TileMap.CellMiddle).Add(post))
            .Add(new SceneObject("pin").At(TileMap.CellMiddle).Add(knob).Add(pin))
            .Add(new BouncePinTile { _sr = post, sprites = Look.All("pin.post"), bouncePin = pin });
    });

    protected override void FrameStep()
    {
        if (!_animating && IsPlayerNear())
        {
            Flash();
            bouncePin.AnimatePin();
        }
        if (_animating) animateSprites();
    }
}
