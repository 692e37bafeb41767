namespace Plinder;

/// <summary>Fruit that come to him: drawn by the magnet, or taken as he flies past.</summary>
public sealed partial class Player
{
    private const float magnetAbove = 80, sparksAround = 64;
    private static readonly uint fruitMask = Layers.Mask(Layers.fruit);

    private readonly List<Collider> fruitNear = [];
    private readonly Stack<SceneObject> _magPartCache = [];
    private bool _alt;

    /// <summary>The circle's top lies 80 above him, so that a wide one clears what he leaves below.</summary>
    public void magnatiseFruit(float radius)
    {
        Scene.Physics.Circle(Position + new Vector2(0, magnetAbove - radius), radius, fruitNear, fruitMask);
        foreach (var collider in fruitNear) collider.Object.Get<FruitBase>()?.magnetiseFruit();
    }

    /// <summary>In flight his own colliders are off.</summary>
    public void warpDetectFruit(float radius)
    {
        Scene.Physics.Circle(Position, radius, fruitNear, fruitMask);
        foreach (var collider in fruitNear) CollideWithFruit(collider);
    }

    /// <summary>Called each frame; a spark comes every second one.</summary>
    public void addMagnetParticle()
    {
        _alt = !_alt;
        if (!_alt) return;
        var place = Position + new Vector2(Chance.Range(-sparksAround, sparksAround), Chance.Range(-sparksAround, sparksAround));
        var spark = createMagnetParticle();
        spark.Position = place;
        spark.Active = true;
    }

    private SceneObject createMagnetParticle()
        => _magPartCache.TryPop(out var spark) ? spark : MagnetParticle.Template.Copy(null, Position);

    public void removeMagnetParticle(SceneObject spark)
    {
        spark.Active = false;
        _magPartCache.Push(spark);
    }
}
