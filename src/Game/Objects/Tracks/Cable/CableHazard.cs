namespace Plinder;

/// <summary>A short circuit: it sits on a cable or rides a path, and kills the player inside the cable and outside.</summary>
public sealed class CableHazard : Component
{
    private const float radius = 6;

    public static readonly Template Template = new("cable_hazard", o => o
        .Add(new SceneObject("short circuit").At(TileMap.CellMiddle).Tagged(CableMovingPlayer.CABLE_HAZARD_TAG).In(Layers.deadly)
            .Add(new CircleCollider(radius) { IsTrigger = true })
            .Add(new SpriteRenderer("cable.hazard", order: 5))
            .Add(new AnimatedElement("cable.hazard")))
        .Add(new SceneObject("points").At(TileMap.CellMiddle).Tagged("Spike").In(Layers.deadly)
            .Add(new CircleCollider(radius) { IsTrigger = true }))
        .Add(new OnPath())
        .Add(new CableHazard()));

    protected override void PhysicsStep()
    {
        if (OnPath.PlaceOf(Object) is { } place) Object.LocalPosition = place;
    }
}
