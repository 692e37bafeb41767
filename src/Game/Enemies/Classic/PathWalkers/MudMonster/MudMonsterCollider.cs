namespace Plinder;

/// <summary>One face of a <see cref="MudMonsterTile"/>: a thin trigger that notices the player.</summary>
public sealed class MudMonsterCollider : Component
{
    public const float COLLIDER_SIZE = 1.5f;
    /// <summary>Short of the corners, so that a face between two tiles is never touched.</summary>
    private const float FaceLength = 14;

    public required MudMonsterTile mudMonsterTile;
    /// <summary>From the face to the place that it reports: the middle of the cell before it, where the path runs.</summary>
    public Vector2 collisionOffset;
    public Directions.Direction colliderDirection;
    /// <summary>That place in the space of the chunk.</summary>
    private Vector2 colliderPos;

    public static SceneObject Face(MudMonsterTile tile, Directions.Direction direction)
    {
        var outwards = Directions.GetVectorValue(direction) * 8;
        var box = Directions.IsVertical(direction)
            ? new BoxCollider(FaceLength, COLLIDER_SIZE)
            : new BoxCollider(COLLIDER_SIZE, FaceLength);
        box.IsTrigger = true;
        return new SceneObject("mud face")
            .At(TileMap.CellMiddle + outwards)
            .In(Layers.IgnoreRaycast)
            .Add(box)
            .Add(new MudMonsterCollider { mudMonsterTile = tile, colliderDirection = direction, collisionOffset = outwards });
    }

    protected override void Started()
    {
        var place = Position + collisionOffset;
        colliderPos = Object.Parent?.Parent?.ToLocal(place) ?? place;
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag == "Player") mudMonsterTile.PlayerDetected(colliderPos);
    }
}
