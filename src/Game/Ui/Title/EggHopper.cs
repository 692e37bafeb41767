namespace Plinder;

/// <summary>While the tower loads, he hops up the wall of eggs and stands in for their yolks.</summary>
public sealed class EggHopper : Component
{
    private const int order = TweenAnimatedElement.Front + 1;
    private const float hop = 0.3f, rest = 0.06f, arc = 24;
    /// <summary>Eggs of the wall, from its middle.</summary>
    private static readonly Vector2[] way = [new(-64, -128), new(0, -64), new(64, 0), new(0, 64), new(-64, 128)];

    private readonly SceneObject hero = HeroPuppet.Make(order);

    public static SceneObject Make()
    {
        var hopper = new EggHopper();
        return new SceneObject("loading").Add(hopper.hero.At(way[0])).Add(hopper);
    }

    protected override void Started()
    {
        var hops = Scene.Tweens.Sequence(Object);
        for (int i = 1; i < way.Length; i++)
            hops.Append(HeroPuppet.Move(hero, way[i - 1], way[i], hop, arc, "hero.joy")).Wait(rest);
    }
}
