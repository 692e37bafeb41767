/*
 * Switches a tile between solid and hollow as the player's isABSolid flag flips, with pink and
 * blue on opposite sides of it. PhysicsStep compares the side that is due with the present one,
 * plays the matching animation and drives two colliders: the solid box, and a trigger that is on
 * while the block is open. Opening happens at once, whereas closing goes through enableCollider,
 * which may put it off from step to step.
 */
namespace Plinder;

/// <summary>
/// A pink or a blue block. Each jump of the player makes the one colour solid and the other hollow. It never closes
/// around him: it waits until he has left all blocks of its colour.
/// </summary>
public sealed class ABElement : Component
{
    public bool pinkElement;
    public required BoxCollider triggerBox, collisionBox;
    public required Look[] solidToTransparentSprites, transparentToSolidSprites;
    public int solidToTransparentFPS = 24, transparentToSolidFPS = 24;
    private readonly FrameAnimation solidToTransparent = new(), transparentToSolid = new();
    /// <summary>
    /// currentlySolid follows the colour's turn, not the collider: while the player still overlaps,
    /// it is already true, but collisionBox is off and pendingStateSwap is set.
    /// </summary>
    private bool pendingStateSwap, currentlySolid;
    private SpriteRenderer sr = null!;

    public static readonly Template[] Templates = [Make("block_pink", pink: true), Make("block_blue", pink: false)];

    private static Template Make(string name, bool pink) => new(name, o =>
    {
        var (solid, sensor) = (TileMap.CellBox(), new BoxCollider(15, 15, 8, -8) { IsTrigger = true });
        var open = Look.All(pink ? "block.pink" : "block.blue");
        o.Tagged("Default").In(Layers.CloudPlatform)
            .Add(solid)
            .Add(sensor)
            .Add(new SpriteRenderer(open[0].Sprite, order: 3))
            .Add(new ABElement
            {
                pinkElement = pink,
                triggerBox = sensor,
                collisionBox = solid,
                solidToTransparentSprites = open,
                transparentToSolidSprites = [.. open.Reverse()],
            });
    });

    private static bool OthersTurn => Player.instance?.isABSolid == true;
    /// <summary>
    /// With the flag false, or without a player, pink gives true != false and is solid, while blue
    /// gives false != false and is open.
    /// </summary>
    private bool ShouldBeSolid => pinkElement != OthersTurn;

    protected override void Started()
    {
        sr = Get<SpriteRenderer>()!;
        solidToTransparent.Init(solidToTransparentSprites, solidToTransparentFPS, loop: false);
        transparentToSolid.Init(transparentToSolidSprites, transparentToSolidFPS, loop: false);
        currentlySolid = collisionBox.On = ShouldBeSolid;
        EnableTrigger(!currentlySolid);
    }

    protected override void PhysicsStep()
    {
        if (pendingStateSwap) enableCollider();
        if (ShouldBeSolid)
        {
            if (!currentlySolid) transparentToSolid.Reset();
            currentlySolid = true;
            enableCollider();
            transparentToSolid.UpdateAnimation(sr);
            return;
        }
        if (currentlySolid)
        {
            // Opening needs no look at the player. EnableTrigger(true) also drops a closing that
            // is still pending, which would otherwise go on being tried out of turn.
            currentlySolid = collisionBox.On = false;
            solidToTransparent.Reset();
            EnableTrigger(true);
        }
        solidToTransparent.UpdateAnimation(sr);
    }

    public void EnableTrigger(bool enable)
    {
        triggerBox.On = enable;
        Object.Layer = enable ? Layers.IgnoreRaycast : Layers.CloudPlatform;
        if (enable) pendingStateSwap = false;
    }

    /// <summary>Closes, or waits for the player to leave.</summary>
    public void enableCollider()
    {
        if (collisionBox.On) return;
        var player = Player.instance;
        // Without a player the comparison with null is false, so the block closes at once.
        pendingStateSwap = (pinkElement ? player?.OverlappingPink : player?.OverlappingBlue) > 0;
        if (pendingStateSwap) return;
        collisionBox.On = true;
        EnableTrigger(false);
    }
}
