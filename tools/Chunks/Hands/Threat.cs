using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>What is about to kill him. It has to be asked before each frame: a shot that has hit is gone.</summary>
sealed class Threat(PieceRig rig)
{
    public const string Thorns = "thorns";
    static readonly Danger anything = new(0, 0, Thorns: true, Others: true);

    readonly List<Collider> near = [];

    /// <summary>What hurts and is nearest; "?" for what has no body, such as a beam.</summary>
    public string Nearest()
    {
        var at = rig.Player.Position;
        rig.Scene.Physics.Box(at, new Vector2(32), near, ~Layers.Mask(Layers.UI));
        var nearest = near.Where(anything.Hurts).MinBy(collider => Vector2.Distance((collider.Min + collider.Max) / 2, at));
        var name = nearest?.Object.Name.Replace("(Clone)", "") ?? "?";
        return name.StartsWith(Thing.Thorns, StringComparison.Ordinal) ? Thorns : name;
    }
}
