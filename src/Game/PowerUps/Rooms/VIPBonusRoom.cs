/*
 * Builds the gift room around one present, which the door and the room component share. Init gives
 * the present its checkpoint number, and on each frame the sign follows whether the present can
 * still be opened.
 */
namespace Plinder;

/// <summary>The pantry: a gift waits on its one lit shelf.</summary>
public sealed class VIPBonusRoom : BonusRoomBase
{
    private const float height = 176, shelfHeight = 40, shelfWidth = 80, shelfDepth = 6;

    public required VIPPresent VIPPresent;
    public required SceneObject sign;

    public static readonly Template Template = new("gift room", o =>
    {
        // Built before the hall, because the door needs the present when it is made.
        var gift = VIPPresent.Template.Build().At(Middle, shelfHeight);
        var present = gift.Get<VIPPresent>()!;
        // The collider hangs below its origin, from 34 to 40, so its top is level with the point
        // where the gift is set.
        var shelf = new SceneObject("shelf").At(Middle, shelfHeight)
            .Tagged("Cloud").In(Layers.CloudPlatform)
            .Add(new BoxCollider(shelfWidth, shelfDepth, 0, -shelfDepth / 2) { OneWay = true })
            .Add(new SpriteRenderer("pantry.shelf", order: 2));
        var hall = Hall("pantry", height, new VIPRoomDoor { VIPPresent = present });
        o.Add(hall)
            .Add(shelf)
            .Add(gift)
            .Add(new VIPBonusRoom { VIPPresent = present, sign = hall.Child("pantry.sign")! });
    });

    public override void Init(TileMap _tileMap) => VIPPresent.Init(_tileMap.checkpointNum);

    /// <summary>The sign in the shaft promises no gift that is gone.</summary>
    protected override void FrameStep() => sign.Active = VIPPresent.CanOpenPresent();
}
