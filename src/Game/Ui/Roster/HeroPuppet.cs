namespace Plinder;

/// <summary>The hero as a picture of himself, who runs and hops where he is told to.</summary>
public static class HeroPuppet
{
    public static SceneObject Make(int order)
        => new SceneObject("hero").Add(new SpriteRenderer("hero.run", order)).Add(new AnimatedElement("hero.run"));

    /// <summary>From one local place to another, in the middle so far above the straight line.</summary>
    public static Tween Move(SceneObject hero, Vector2 from, Vector2 to, float seconds, float arc, string look)
    {
        bool begun = false;
        return hero.Scene.Tweens.Run(hero, seconds, part =>
        {
            if (!begun) Show(hero, look, left: to.X < from.X);
            begun = true;
            var place = On(from, to, arc, part);
            hero.LocalPosition = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        }).Ease(Ease.Linear);
    }

    public static Vector2 On(Vector2 from, Vector2 to, float arc, float part)
        => Vector2.Lerp(from, to, part) + new Vector2(0, arc * 4 * part * (1 - part));

    private static void Show(SceneObject hero, string look, bool left)
    {
        hero.LocalScale = new Vector2(left ? -1 : 1, 1);
        hero.Get<AnimatedElement>()!.init(Look.All(look), SpriteSheets.Shared[look].Fps, looping: true);
    }
}
