namespace Plinder;

/// <summary>
/// A block of ash that crumbles at the player's touch and takes its neighbours along. One that a chunk has placed is whole
/// again after a death; one that a spout has left is deadly at first, and gone for good.
/// </summary>
public sealed class AshTile : Component
{
    /// <summary>The back is the dust between its flakes: it lies behind all fronts, so that neighbours make one heap.</summary>
    public readonly record struct AshVisual(Look frontSprite, Look backSprite);

    public const float NEIGHBOUR_CRUMBLE_TIME = 0.12f, CRUMBLE_ANIM_TIME = 0.175f, INIT_DEADLY_TIME = 0.25f;
    private const float swollenSize = 1.25f, swellTime = 0.1f;
    private static readonly Vector2[] checkDirections = [new(0, 1), new(0, -1), new(-1, 0), new(1, 0)];
    private static readonly List<Hit> hits = [];

    public required SceneObject parentGO;
    public required BoxCollider triggerCollider;
    public required SpriteRenderer frontSpriteRend, backSpriteRend;
    public required AshVisual[] ashVisuals;
    public ParticleSystem? ashParticles;
    public uint ashLayerMask = Layers.Mask(Layers.scenery, Layers.deadly);
    /// <summary>The tile has crumbled. <see cref="crumbleEnd"/> says the same, until a spout has taken note.</summary>
    public bool isFinish;
    private bool isCrumbling, crumbleEnd, rotatedHorizontally;
    private readonly List<AshTile> neighbourTiles = [];
    private List<BoxCollider> boxColliders = [];
    private AshSpout? ashSpoutParent;
    private int parentIndex = -1;

    public static readonly Template Template = new("ash_tile", o => Build(o, TileMap.CellMiddle, returns: true));
    public static readonly Template LeftBySpout = new("ash_spout_tile", o => Build(o, default, returns: false));

    private static void Build(SceneObject root, Vector2 middle, bool returns)
    {
        var tile = new AshTile
        {
            parentGO = root,
            triggerCollider = new BoxCollider(18, 14) { IsTrigger = true },
            frontSpriteRend = new SpriteRenderer("ash.tile", order: 4),
            backSpriteRend = new SpriteRenderer("ash.tile.back", order: 1),
            ashVisuals = [.. Look.All("ash.tile").Select(front => new AshVisual(front, front with { Sprite = "ash.tile.back" }))],
            ashParticles = new ParticleSystem("ash.crumb", order: 12)
            {
                Burst = 8,
                Capacity = 8,
                Box = new(14, 14),
                Life = (0.3f, 0.6f),
                SpeedX = (-35, 35),
                SpeedY = (-10, 70),
                Gravity = 420,
                DestroysObjectWhenDone = !returns,
            },
        };
        root.Add(new SceneObject("ash").At(middle).Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16))
            .Add(tile.triggerCollider)
            .Add(new SceneObject("front").Add(tile.frontSpriteRend).Add(tile.backSpriteRend))
            .Add(new SceneObject("dust").Add(tile.ashParticles))
            .Add(tile));
    }

    public int GetParentIndex() => parentIndex;
    public bool IsCrumbling() => isCrumbling;
    public bool CanCrumble() => !isCrumbling;
    public bool IsCrumbleEnd() => crumbleEnd;
    public void SetCrumbleEndFalse() => crumbleEnd = false;
    public Vector2 GetTriggerColliderSize() => rotatedHorizontally ? new(14, 18) : new(18, 14);

    protected override void Created()
    {
        boxColliders = Object.GetAll<BoxCollider>(alsoInactive: true);
        Player.onRespawnEvent += ResetElement;
    }

    protected override void Destroyed() => Player.onRespawnEvent -= ResetElement;

    protected override void Started()
    {
        InitAshVisuals();
        // However it is turned, the trigger stands out at its sides, where he turns round before he touches it.
        rotatedHorizontally = MathF.Abs(MathF.IEEERemainder(parentGO.Angle, 180)) > 1;
        triggerCollider.Size = GetTriggerColliderSize();
        CheckNeighbours(propagateCheck: false);
    }

    public void InitAshVisuals()
    {
        var visual = ashVisuals[Chance.Range(0, ashVisuals.Length)];
        frontSpriteRend.Show(visual.frontSprite);
        backSpriteRend.Show(visual.backSprite);
    }

    /// <summary>Notes the tiles on its four sides, and leaves it solid.</summary>
    /// <param name="propagateCheck">They note this one too.</param>
    public void CheckNeighbours(bool propagateCheck)
    {
        SetSolid(true);
        foreach (var way in checkDirections)
        {
            var found = NeighbourTowards(way);
            if (found == null || neighbourTiles.Contains(found)) continue;
            if (propagateCheck) found.CheckNeighbours(propagateCheck: false);
            neighbourTiles.Add(found);
        }
    }

    /// <summary>The ray goes past the first thing it meets: a cover shares its cell with the spout's head.</summary>
    private AshTile? NeighbourTowards(Vector2 way)
    {
        Scene.Physics.RayAll(Position, way, AshSpout.SPOUT_TILE_SIZE, hits, ashLayerMask, Object);
        var found = hits.Find(static hit => hit.Object!.Get<AshTile>() != null).Object?.Get<AshTile>();
        hits.Clear();
        return found;
    }

    protected override void FrameStep()
    {
        foreach (var neighbour in neighbourTiles)
            if (!neighbour.Exists()) Crumble();
    }

    protected override void CollisionBegan(Collision collision) => TriggerEntered(collision.Other);

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag == "Player") Crumble();
    }

    public void Crumble()
    {
        if (isCrumbling) return;
        isCrumbling = true;
        SoundManager.instance.playSoundInRange("ashspout_crumble", Position);
        // After a pause he still has the ground that he stood on.
        Scene.Tweens.After(this, NEIGHBOUR_CRUMBLE_TIME, CrumbleNeighbours).RestingInPause();
        Scene.Tweens.Scale(frontSpriteRend.Object, swollenSize, swellTime).Ease(Ease.OutQuint).OwnedBy(this).RestingInPause();
        Scene.Tweens.After(this, CRUMBLE_ANIM_TIME, EndCrumble).RestingInPause();
        Object.LetGoOfHook(HookRelease.Reach.Me);
    }

    private void CrumbleNeighbours()
    {
        if (Player.instance?.IsAlive() == false) return;
        foreach (var neighbour in neighbourTiles)
            if (neighbour.Exists()) neighbour.Crumble();
    }

    private void EndCrumble()
    {
        crumbleEnd = isFinish = true;
        if (ashSpoutParent != null) ashParticles?.Object.SetParent(ashSpoutParent.ashesParents);
        ashParticles?.Play();
        DisableVisuals();
        DestroyTile();
    }

    public void DestroyTile()
    {
        if (ashSpoutParent == null) return;
        ashSpoutParent.RemoveAshTile(this);
        parentGO.Destroy();
    }

    public void AssignParent(AshSpout _ashSpout, int _index)
    {
        (ashSpoutParent, parentIndex) = (_ashSpout, _index);
        _ashSpout.AddAshTile(this);
        Object.Tagged("Spike").In(Layers.deadly);
        After(INIT_DEADLY_TIME, () => Object.Tagged("Default").In(Layers.scenery));
    }

    public void MoveTile(Vector2 moveAmount)
    {
        parentGO.Position += moveAmount;
        CheckNeighbours(propagateCheck: true);
    }

    private void ResetElement()
    {
        if (ashSpoutParent != null)
        {
            DestroyTile();
            return;
        }
        Scene.Tweens.Kill(this);
        EnableVisuals();
        frontSpriteRend.Object.LocalScale = Vector2.One;
        isCrumbling = crumbleEnd = isFinish = false;
    }

    public void DisableVisuals() => SetSolid(frontSpriteRend.Object.Active = false);
    public void EnableVisuals() => SetSolid(frontSpriteRend.Object.Active = true);

    private void SetSolid(bool solid)
    {
        foreach (var box in boxColliders) box.On = solid;
    }
}
