/*
 * Puts together the objects that SquashBlock moves. Make builds what they share, a kinematic body,
 * a solid box, a picture on a child and a place on a path, and then calls the kind's own function,
 * which may change or add to these and returns the SquashBlock with its settings. Make fills in
 * the picture and the dust offsets last, so values set for them earlier are overwritten. The blade
 * also gets an eye, which wakes it through StartMovement.
 */
namespace Plinder;

/// <summary>The heavy blocks: all are two cells wide and high and hang at the corner of the upper left one.</summary>
public static class SquashBlockTemplates
{
    private const int size = 32;
    private static readonly Vector2 middle = new(16, -16);

    public static readonly Template[] All =
    [
        Make("squash_block", "block.heavy", o => new() { acceleratedBlock = true, puffObject = Dust(o) }),
        Make("squash_block_spiked", "block.heavy.spiked", o =>
        {
            o.Add(new SceneObject("spikes").Tagged("Spike").In(Layers.deadly)
                .Add(new BoxCollider(size, size, middle.X, middle.Y) { IsTrigger = true }));
            // The solid box shrinks to 24 while the deadly one keeps 32, so the spikes reach 4
            // units past it on each side and are met before the solid part.
            o.Get<BoxCollider>()!.Size = new Vector2(size - 8);
            return new() { acceleratedBlock = true, puffObject = Dust(o) };
        }),
        Make("riding_block", "block.riding", _ => new()),
        Make("retracting_block", "block.face", o => Faced("block.face", new() { puffObject = Dust(o), pole = Pole(o) })),
        Make("blade", "block.blade", Blade),
    ];

    private static Template Make(string name, string sprite, Func<SceneObject, SquashBlock> life) => new(name, o =>
    {
        var picture = new SpriteRenderer(sprite, TilePath.Order);
        o.Tagged("Default").In(Layers.scenery)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(size, size, middle.X, middle.Y))
            .Add(new SceneObject("picture") { Depth = TilePath.RiderDepth }.At(middle).Add(picture))
            .Add(new OnPath());
        // The body, box and picture must be in place by now: the spiked block resizes the box that
        // it finds here.
        var block = life(o);
        block.sr = picture;
        // Both point to the lower face, 16 below the middle; Puff turns them to the side that
        // struck.
        block.puffVerticalOffset = block.puffHorizontalOffset = new Vector2(0, -size / 2);
        o.Add(block);
    });

    private static SpriteRenderer Pole(SceneObject block)
    {
        // On a child of its own, because StretchPole turns the whole object that carries it.
        var pole = new SpriteRenderer("block.pole", TilePath.Order);
        block.Add(new SceneObject("pole").At(middle).Add(pole));
        return pole;
    }

    private static SceneObject Dust(SceneObject block)
    {
        var dust = new SceneObject("dust")
            .Add(new SpriteRenderer("fx.slam", order: 8) { Visible = false })
            .Add(new AnimatedElement("fx.slam")
            {
                started = false,
                disableSpriteRenderererWhenNotActive = true,
                disableOnFinish = true,
            });
        // Puff overwrites the dust's local place, so a parent in between holds the block's middle.
        // Without it the dust would be measured from the corner.
        block.Add(new SceneObject("middle").At(middle).Add(dust));
        return dust;
    }

    /// <summary>It shows this sprite from the first drawing to the last before it strikes, and back before it returns.</summary>
    private static SquashBlock Faced(string sprite, SquashBlock block)
    {
        var angry = Look.All(sprite);
        Look[] calm = [.. angry.Reverse()];
        // Both are needed: PhysicsStep leaves a block that is not accelerated before it comes to
        // the face or the slide back.
        block.acceleratedBlock = block.retractingBlock = true;
        (block.normalAngryVerticalSprites, block.normalAngryHorizontalSprites) = (angry, angry);
        (block.angryNormalVerticalSprites, block.angryNormalHorizontalSprites) = (calm, calm);
        return block;
    }

    /// <summary>A blade that waits until the player passes below, opens its eye, trembles, and strikes once.</summary>
    private static SquashBlock Blade(SceneObject o)
    {
        const float warning = 0.35f;
        // Only the lower edge kills: a strip 26 wide and 8 high around the lower face, half of it
        // sticking out below.
        o.Add(new SceneObject("edge").Tagged("Spike").In(Layers.deadly)
            .Add(new BoxCollider(size - 6, 8, middle.X, -size) { IsTrigger = true }));
        // The delay is the pause between the strike and the way back. Its clock also runs while
        // the blade waits, so after a longer wait it strikes as soon as it is woken.
        var block = Faced("block.blade", new()
        {
            looping = false,
            playOnAwake = false,
            delay = 0.3f,
            soundName = "blade_impact",
            puffObject = Dust(o),
        });
        var eye = new TriggeredBlade { m_Event = Seen, m_CastOffset = new Vector2(16, -size - 9), m_CastDistance = 96 };
        // Without this layer the look would pass through the floor that is added below.
        eye.m_CastMask |= Layers.Mask(Layers.endOfLook);
        o.Add(eye);
        // The eye is armed again only by meeting something else, so above a deep drop it needs a floor of its own.
        o.Add(new SceneObject("end of look").In(Layers.endOfLook)
            .At(eye.m_CastOffset - new Vector2(0, eye.m_CastDistance + eye.m_CastWidth / 2))
            .Add(new BoxCollider(2, 1) { IsTrigger = true }));
        return block;

        void Seen()
        {
            // During a strike the face belongs to the animations in SquashBlock, so the eye is
            // opened here only while the blade waits.
            if (block.Waits) block.sr!.Frame = 1;
            // The picture alone shakes; the boxes and the body keep their place.
            o.Scene.Tweens.ShakePosition(o.Child("picture")!, new Vector2(2, 0), warning, vibrato: 40).InGameTime();
            block.After(warning, block.StartMovement);
        }
    }
}
