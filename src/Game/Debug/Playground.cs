namespace Plinder;

/// <summary>A bit of everything that the engine offers, to look at and to measure; no part of the game.</summary>
public sealed class Playground : Component
{
    public const string Name = "playground";

    public static void Describe() => Scene.Describe(Name, () =>
    [
        new SceneObject("camera").Add(new Camera { Ground = Rgba.Black }),
        new SceneObject("sky").At(-108, 192).Add(new SpriteRenderer("castle.sky", -10)),
        new SceneObject("left wall").At(-108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12) }),
        new SceneObject("right wall").At(108, 192).Add(new SpriteRenderer("castle.wall", 1) { Tiles = new(1, 12), FlipX = true }),
        new SceneObject("ground").At(-92, -150).Add(new SpriteRenderer("castle.A", 2) { Tiles = new(5.75f, 1) }),
        new SceneObject("hero").At(0, -142).Add(new SpriteRenderer("hero.run", 10)).Add(new Playground()),
    ]);

    private int frame;

    protected override void FrameStep()
    {
        Get<SpriteRenderer>()!.Frame = ++frame / 3 % 6;
        Position = new(frame % 160 - 80, -142);
    }
}
