namespace Plinder;

/// <summary>
/// Cacti stand in the way and wear thorns all over. The taller one is, the better the jump must be, and the less harms it.
/// </summary>
public static class Cacti
{
    /// <summary>Cacti never turn round, so they can stand in the middle of their cell.</summary>
    private const float Middle = 8;
    private const float TallestInSmallPuff = 24;

    /// <summary>Any hop clears it, and pets eat it.</summary>
    public static readonly Template Small = new("cactussmall", o => Cactus(o, "cactus.small", new(12, 12), new EnemyStatic
    {
        forcePetKillable = true,
    }));

    public static readonly Template Medium = new("cactusmed", o => Cactus(o, "cactus.medium", new(12, 26), new EnemyStatic()));

    /// <summary>Only the top of a jump clears it, and fire fruit bursts on it in vain.</summary>
    public static readonly Template Big = new("cactusbig", o => Cactus(o, "cactus.big", new(14, 42), new EnemyStatic
    {
        robotFruitKillable = false,
    }));

    private static void Cactus(SceneObject o, string sprites, Vector2 size, EnemyStatic enemy)
    {
        var middle = new Vector2(Middle, size.Y / 2 - ClassicBodies.Feet);
        var picture = new SpriteRenderer(sprites, EnemyParts.BodyOrder);
        o.In(Layers.enemy)
            .Add(new Body { Freeze = Freeze.X | Freeze.Angle })
            .Add(new BoxCollider(size.X, size.Y, middle.X, middle.Y))
            .Add(new SceneObject("picture").At(Middle, 0).Add(picture))
            .Add(enemy)
            .Add(new EnemyAnimStatic(picture) { LargePuff = size.Y > TallestInSmallPuff, puffOffset = middle })
            .Add(new Animator { KeepsState = true }
                .Clip("idle", sprites)
                .Clip("dead", sprites + ".dead")
                .Go("idle", "dead", "Death"));
    }
}
