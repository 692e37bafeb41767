/*
 * Builds the spout's object trees and the animators that its states drive. Make wires one tree for
 * each direction and way of noticing, and hands the parts to an AshSpout, which later moves, hides
 * and animates them. The tree is split by what must move together: the head carries its fire and
 * the column, the home stays put, and the ashes lie outside the turned barrel.
 */
using static Plinder.Directions;

namespace Plinder;

/// <summary>A spout fills its cell, and its head the one in front. All is built pointing up, and turned as a whole.</summary>
public sealed partial class AshSpout
{
    private const float debrisLife = 2, debrisSpin = 400;

    /// <summary>
    /// Static fields of one file are set from top to bottom, so this one is filled before
    /// Templates, whose builders read it.
    /// </summary>
    private static readonly Template fallingHead = new("ash_spout_head_debris", o => o
        .Add(new Body { Spin = debrisSpin })
        .Add(new SpriteRenderer("ash.head.cold", order: 12))
        .Add(new DestroyAfterTime { time = debrisLife }));

    public static readonly Template[] Templates =
    [
        Make("ash_spout_up", Direction.UP, DetectionType.RAYCAST),
        Make("ash_spout_right", Direction.RIGHT, DetectionType.RAYCAST),
        Make("ash_spout_down", Direction.DOWN, DetectionType.RAYCAST),
        Make("ash_spout_left", Direction.LEFT, DetectionType.RAYCAST),
        Make("ash_spout_touch_up", Direction.UP, DetectionType.TOUCH),
        Make("ash_spout_touch_right", Direction.RIGHT, DetectionType.TOUCH),
        Make("ash_spout_touch_down", Direction.DOWN, DetectionType.TOUCH),
        Make("ash_spout_touch_left", Direction.LEFT, DetectionType.TOUCH),
    ];

    /// <summary>
    /// The direction turns only the barrel, which lets the spout's code move the head along local Y
    /// whichever way it points. The detection type also picks the head's resting picture.
    /// </summary>
    private static Template Make(string name, Direction direction, DetectionType detection) => new(name, o =>
    {
        // One that looks out for him has its eye open; one that must be touched sleeps.
        string resting = detection == DetectionType.TOUCH ? "ash.head.asleep" : "ash.head";
        // One renderer with two users: the spout changes its order and hides it, while the home's
        // animator shakes and tints it.
        var headPicture = new SpriteRenderer(resting, order: 3);
        var spout = new AshSpout
        {
            direction = direction,
            detectionType = detection,
            segmentPrefab = SpoutSegment.Template,
            headDetachPrefab = fallingHead,
            headParentSprite = headPicture,
            headCollider = new BoxCollider(16, 16),
            ashSpoutHead = new AshSpoutHead(),
            headParent = new SceneObject("head").At(0, SPOUT_TILE_SIZE),
            headFire = new SceneObject("fire").Tagged("Spike").In(Layers.deadly).Off(),
            homeParent = new SceneObject("home"),
            checkPlayerOrigin = new SceneObject("mouth").At(0, SPOUT_TILE_SIZE / 2),
            segmentParents = new SceneObject("segments"),
            ashesParents = new SceneObject("ashes"),
            spriteMaskGO = new SceneObject("mask").Off().Add(new Mask(2 * SPOUT_TILE_SIZE, SPOUT_TILE_SIZE)),
            headAnim = HeadAnimator(resting),
            homeAnim = HomeAnimator(headPicture),
            bottomAnim = new Animator { KeepsState = true }
                .Clip("off", "ash.flare.off")
                .Clip("on", "ash.flare")
                .Go("off", "on", "Active")
                .Go("on", "off", "!Active"),
        };
        // The segments hang under the head, so the column travels with it. The touch trigger, 24
        // by 22, reaches 4 beyond the solid 16 by 16 box on each flank and 3 at top and bottom, so
        // it overlaps someone who merely stands against the head. The fire stays off until
        // SetFiring.
        spout.headParent.Tagged("Default").In(Layers.scenery)
            .Add(spout.headCollider)
            .Add(new IgnoreSquashedDeath())     // it may come to rest on one whom its fire could not harm
            .Add(spout.headAnim)
            .Add(new SceneObject("picture").Add(headPicture))
            .Add(new SceneObject("touch").In(Layers.deadly)
                .Add(new BoxCollider(24, 22) { IsTrigger = true })
                .Add(spout.ashSpoutHead))
            .Add(spout.headFire.Add(new BoxCollider(12, 12) { IsTrigger = true }))
            .Add(spout.segmentParents);
        spout.homeParent.Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16))
            .Add(new SpriteRenderer("ash.home", order: 6))
            .Add(spout.homeAnim);
        // The ashes are a sibling of the barrel: they neither turn with it nor ride on the head
        // when it returns.
        o.Add(new SceneObject("spout").At(TileMap.CellMiddle)
            .Add(spout.ashesParents)
            .Add(new SceneObject("barrel") { LocalAngle = GetAngleFromUp(direction) }
                .Add(spout.homeParent)
                .Add(spout.headParent)
                .Add(spout.checkPlayerOrigin)
                .Add(spout.spriteMaskGO)
                .Add(new SceneObject("base").At(0, SPOUT_TILE_SIZE)
                    .Add(new SpriteRenderer("ash.flare.off", order: 7))
                    .Add(spout.bottomAnim)))
            .Add(spout));
    });

    /// <summary>
    /// Hot bars the way to cold, so the head cools only once firing has ended. The hot clip has no
    /// direct way back to rest; it leads there through Cold, set in STOP and cleared when RESTORE
    /// ends.
    /// </summary>
    private static Animator HeadAnimator(string resting) => new Animator { KeepsState = true, Child = "picture" }
        .Clip("rest", resting)
        .Clip("hot", "ash.head.hot")
        .Clip("cold", "ash.head.cooling")
        .Go("*", "hot", "Hot")
        .Go("*", "cold", "Cold, !Hot")
        .Go("cold", "rest", "!Cold");

    /// <summary>The warning: the vent glows, and the head rattles on it.</summary>
    private static Animator HomeAnimator(SpriteRenderer head) => new Animator { KeepsState = true }
        .Clip("rest", "ash.home").Track((_, _) => Rattle(head, null))
        .Clip("warn", "ash.home.warn").Track((_, part) => Rattle(head, part < 0.5f))
        .Clip("fire", "ash.home.fire").Track((_, _) => Rattle(head, null))
        .Clip("cold", "ash.home.cold")
        .Go("rest", "warn", "Trigger")
        .Go("warn", "fire", "!Trigger")
        .Go("rest", "fire", "Fire")
        .Go("fire", "cold", "Cold")
        .Go("cold", "rest", "!Cold");

    /// <summary>
    /// Null puts the head back in place and takes the tint away. The warning's first half passes
    /// true, for an offset of (-1, 2) with the tint; its second half passes false, for (1, 1)
    /// without.
    /// </summary>
    private static void Rattle(SpriteRenderer head, bool? left)
    {
        head.Object.LocalPosition = left is { } side ? new Vector2(side ? -1 : 1, side ? 2 : 1) : default;
        head.Flash = left == true ? new Rgba(255, 184, 41) : null;
    }
}
