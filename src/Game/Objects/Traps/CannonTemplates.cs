namespace Plinder;

/// <summary>The cannons for fire, bullets and barrels. Each is a solid cell whose muzzle reaches into the next one.</summary>
public static class CannonTemplates
{
    /// <summary>What a cannon fires, and how.</summary>
    /// <param name="Muzzle">Where the shot appears, from the middle of a cannon that faces right.</param>
    /// <param name="Aim">The way it flies then.</param>
    /// <param name="Beat">Seconds between two shots.</param>
    public sealed record Load(string Name, Template Shot, Vector2 Muzzle, Vector2 Aim, float Speed, float Beat);

    private const int order = 7;
    private const float puffReach = 20;

    public static readonly Load Fire = new("fire", Fireball.Template, new(14, 0), Vector2.UnitX, Speed: 100, Beat: 2);
    public static readonly Load Bullets = new("bullet", BouncyBullet.Template, new(12, 0), Vector2.UnitX, Speed: 60, Beat: 1.8f);
    /// <summary>Lobbed: a barrel begins to roll only on a floor that it meets after it has left the cannon.</summary>
    public static readonly Load Barrels = new("barrel", Barrel.Template, new(15.5f, 5), Vector2.One, Speed: 130, Beat: 2.6f);

    public static readonly Template[] Templates =
    [
        Make(Fire, "right", 0), Make(Fire, "up", 90), Make(Fire, "left", 180), Make(Fire, "down", -90),
        Make(Bullets, "right", 0), Make(Bullets, "up", 90), Make(Bullets, "left", 180),
        Make(Barrels, "right", 0), Make(Barrels, "left", 180),
    ];

    private static Template Make(Load load, string way, float angle)
        => new($"{load.Name}_cannon_{way}", o => Build(o, load, angle, TileMap.CellMiddle).Add(new OnPath()));

    /// <summary>Makes a cannon of an object. At 180 degrees it is mirrored, not stood on its head.</summary>
    public static SceneObject Build(SceneObject o, Load load, float angle, Vector2 middle)
    {
        bool mirrored = angle == 180;
        string sprite = "cannon." + load.Name;
        var recoil = new AnimatedElement(sprite) { started = false, resetAtEnd = true };
        var puff = new SceneObject("smoke puff").At(load.Aim.Normalized() * puffReach)
            .Add(new SpriteRenderer("cannon.puff", Spawning.EffectOrder) { Visible = false })
            .Add(new AnimatedElement("cannon.puff")
            {
                started = false,
                disableSpriteRenderererWhenNotActive = true,
                disableOnFinish = true,
            });
        var picture = new SceneObject("picture") { LocalAngle = mirrored ? 0 : angle, LocalScale = new(mirrored ? -1 : 1, 1) }
            .At(middle)
            .Add(new SpriteRenderer(sprite, order))
            .Add(recoil)
            .Add(puff);
        var shell = load.Shot == BouncyBullet.Template
            ? new SceneObject("shell").Add(new SpriteRenderer("bullet.fly", Shells.Order)).Off()
            : null;
        var cannon = new Cannon
        {
            m_Prefab = load.Shot,
            m_Frequency = load.Beat,
            m_Offset = middle + Facing(load.Muzzle),
            m_Speed = load.Speed,
            m_Direction = Vector2.Round(Facing(load.Aim)),
            m_FlipInDirection = load.Shot == Barrel.Template,
            m_Anim = recoil,
            m_SmokePuff = puff,
            m_Shell = shell,
        };
        if (shell != null) o.Add(shell);
        if (load.Shot == Fireball.Template) o.Name = "Cannon";      // by this name its fireballs spare it
        return o.Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16, middle.X, middle.Y))
            .Add(picture)
            .Add(cannon);

        Vector2 Facing(Vector2 v) => mirrored ? v with { X = -v.X } : HalvernUtils.RotateVec2(v, angle);
    }
}
