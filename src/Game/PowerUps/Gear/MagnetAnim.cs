namespace Plinder;

/// <summary>The magnet over his head, and the field that closes in on him.</summary>
public sealed class MagnetAnim() : PlayerGear(offset: default, mirrors: false)
{
    public static readonly Template Template = new("MagnetAnim", o => o
        .Add(new SpriteRenderer("magnet.field", Behind))
        .Add(new AnimatedElement("magnet.field"))
        .Add(new MagnetAnim())
        .Add(new SceneObject("magnet").At(0, 18)
            .Add(new SpriteRenderer("magnet.hum", InFront))
            .Add(new AnimatedElement("magnet.hum"))));
}
