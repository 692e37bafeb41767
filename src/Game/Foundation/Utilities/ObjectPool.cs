namespace Plinder;

/// <summary>
/// Makes all its copies at once and hands them out in turn, so that effects cost nothing in play. A copy belongs to its
/// taker until it comes back through <see cref="AddObject"/>.
/// </summary>
public sealed class ObjectPool(Template copyTemplate, int size) : Component
{
    /// <summary>
    /// The copies hang under the pool's own object. Else under a new one of the name below, else under the level.
    /// </summary>
    public bool thisObjectIsParent;
    public string? customParentName;
    private readonly List<SceneObject> pool = [];
    private SceneObject? currentParentObject;

    protected override void Created()
    {
        currentParentObject = thisObjectIsParent ? Object
            : customParentName != null ? Scene.Take(new SceneObject(customParentName))
            : Level.instance?.Object ?? Object;
        for (var i = 0; i < size; i++) AddObject(Copy());
    }

    private SceneObject Copy() => copyTemplate.CopyInWorld(currentParentObject, Position);

    /// <summary>The one that has rested longest. A taker uses it at once, so an empty pool makes one more.</summary>
    public SceneObject GetObject()
    {
        var copy = pool.Count > 0 ? pool[0] : Copy();
        RemoveObject(copy);
        return copy;
    }

    public void AddObject(SceneObject copy)
    {
        if (!this.Exists()) copy.Destroy();     // it was out when the pool went
        else if (!pool.Contains(copy)) pool.Add(copy);
        copy.Active = false;
    }

    public void RemoveObject(SceneObject copy)
    {
        pool.Remove(copy);
        copy.Active = true;
    }

    /// <summary>The copies may hang elsewhere, and would pile up each time that the pool's owner is made anew.</summary>
    protected override void Destroyed()
    {
        if (currentParentObject != Object) DestroyPool();
    }

    /// <summary>With all copies under its parent; of those under the level only the free ones.</summary>
    public void DestroyPool()
    {
        if (currentParentObject != Level.instance?.Object) currentParentObject?.Destroy();
        else foreach (var copy in pool) copy.Destroy();
    }
}
