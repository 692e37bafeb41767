namespace Plinder;

/// <summary>
/// On the ground, at a wall and on his hook Lick's body is drawn without the head, so that this can turn after fruit.
/// </summary>
public sealed class PlayerAnimatorLick : PlayerAnimatorRolling
{
    private const string trot = "lick.trot", cling = "lick.cling", hang = "lick.grapple";

    /// <summary>Where the head is in each frame of his run.</summary>
    public static readonly Vector2[] headOffsets =
    [
        new(-1, 0), new(-1, 0), new(-1, 0), new(-1, 3), new(-1, 4), new(-1, 1), new(-1, 0),
        new(-1, 0), new(-1, 0), new(-1, 0), new(-1, 2), new(-1, 3), new(-1, 2), new(-1, 0),
    ];

    /// <summary>Where the tongue leaves the head, for each way that it can face.</summary>
    public static readonly Vector2[] tongueOffsets =
        [new(0, 8), new(-8, 5), new(-8, 1), new(-10, -4), new(0, -10), new(6, -4), new(6, 1), new(5, 5)];

    private static readonly Vector2 grapplingHeadOffset = new(0, -2);
    private static readonly Look lickHeadSprite = new("lick.head"), lickUsingGrappleHeadSprite = new("lick.head.open");
    private static readonly Look lickStickySprite = new("lick.idle");

    private readonly FrameAnimation grapple = new();

    public override void RefreshCharacter()
    {
        base.RefreshCharacter();
        player.running.sprites = Look.All(trot);
        player.slide.sprites = Look.All(cling);
        grapple.Init(player.grappleSprites, Fps, loop: true);
    }

    public override void SetStickySlimeSprite() => player.playerRenderer.Show(lickStickySprite);

    public override void UpdateGraphics()
    {
        LickTongue.tongueAllowed = !player.usingGrapplingHook;
        if (player.usingGrapplingHook) UpdateThisAnimation(grapple);
        else base.UpdateGraphics();
    }

    public override void CheckHead()
    {
        if (player.head is not { } head) return;
        var body = player.playerRenderer;
        // Nobody goes down a pipe without his head.
        if (body.Name is trot or cling or hang && player.ShouldLickHeadDisappear()) SetStickySlimeSprite();

        bool licks = LickTongue.tongueShooting;
        head.sprite = body.Name switch
        {
            hang => lickUsingGrappleHeadSprite,
            trot or cling => licks ? player.lickCurrentHeadSprite : lickHeadSprite,
            _ => null,
        };
        head.Object.LocalPosition = body.Name switch
        {
            hang => grapplingHeadOffset,
            trot => headOffsets[body.Frame],
            _ => default,
        };
        // An open mouth is drawn as it is seen: mirrored again, it stays so when he runs left.
        head.Object.LocalScale = licks ? player.Object.LocalScale : Vector2.One;
    }
}
