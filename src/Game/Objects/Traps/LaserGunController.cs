/*
 * Builds and runs a pair of laser guns that face each other across a path. The template makes both
 * guns children of the controller's object and hangs the beam, its end and its aim on the left one
 * alone. Started hands the controller's path to both, so that they share one. From then on
 * PhysicsStep compares the player's place with the controller's own and calls both guns together.
 * Placed slows the first animations in mild chunks.
 */
namespace Plinder;

/// <summary>Calls its two guns while the player is a little above it.</summary>
public sealed class LaserGunController : Component, IPlacedByChunk
{
    private const float below = 16, reach = 100, column = 224;
    private const int beam = 80, mildFPS = 4;

    public required SceneObject leftGun, rightGun;

    /// <summary>The left gun's beam ends at the right gun, two cells and a half to each side of the path.</summary>
    public static readonly Template Template = new("laser_guns", o =>
    {
        // The offsets come out at x = -40 and x = 56, so the guns stand 96 apart: the beam's 80
        // and 8 at each end. Seen from the left gun, the beam's middle is therefore at 48.
        var (left, right) = (Gun(-1), Gun(1));
        var ray = new SceneObject("blast").At(beam / 2 + 8, 0).Tagged("Spike").In(Layers.deadly)
            .Add(new SpriteRenderer("laser.beam", order: 6))
            .Add(new BoxCollider(beam, 4) { IsTrigger = true })
            .Add(Effect("laser.beam", loops: true));
        var end = new SceneObject("end").At(beam / 2 + 8, 0)
            .Add(new SpriteRenderer("laser.end", order: 6))
            .Add(Effect("laser.end", loops: false));
        var aim = new SceneObject("aim").At(beam / 2 + 8, 0)
            .Add(new SpriteRenderer("laser.aim", order: 6))
            .Add(Effect("laser.aim", loops: false));
        left.Add(ray).Add(end).Add(aim);
        var gun = left.Get<LaserGun>()!;
        (gun.blast, gun.blastDisappear, gun.aim) = (ray, end, aim);
        o.Add(new OnPath())
            .Add(left)
            .Add(right)
            .Add(new LaserGunController { leftGun = left, rightGun = right });
    });

    private static SceneObject Gun(int side)
    {
        var back = new SceneObject("back blast").At(-10, 0)
            .Add(new SpriteRenderer("laser.back", order: 6))
            .Add(Effect("laser.back", loops: true));
        var gun = new SceneObject(side < 0 ? "left gun" : "right gun") { LocalScale = new Vector2(-side, 1) };
        return gun.Add(new SpriteRenderer("laser.appear", order: 7))
            .Add(new OnPath())
            .Add(back)
            .Add(new LaserGun
            {
                appearingSprites = Look.All("laser.appear"),
                annihilatingSprites = Look.All("laser.fire"),
                disappearingSprites = [.. Look.All("laser.appear").Reverse()],
                backBlast = back,
                offset = new Vector2(8 + side * (beam / 2 + 8), -8),
            });
    }

    private static AnimatedElement Effect(string sprite, bool loops)
        => new(sprite)
        {
            looping = loops,
            started = false,
            disableSpriteRenderererWhenNotActive = true,
            disableOnFinish = !loops,
        };

    /// <summary>In a mild piece he may meet them for the first time, so there they aim for longer.</summary>
    public void Placed(TileMap chunk)
    {
        if (chunk.grade != Grade.Mild) return;
        foreach (var gun in new[] { leftGun.Get<LaserGun>()!, rightGun.Get<LaserGun>()! })
        {
            gun.appearingFPS = mildFPS;
            // The template gives an aim to the left gun alone, so the right one has none to slow.
            if (gun.aim != null) gun.aim.Get<AnimatedElement>()!.animationFPS = mildFPS;
        }
    }

    protected override void Started()
    {
        foreach (var gun in new[] { leftGun, rightGun })
        {
            gun.Get<OnPath>()!.path = Get<OnPath>()?.path;
            // The guns are children of this object, while a path is measured from its parent: its
            // own place is taken off so that it does not count twice.
            gun.Get<LaserGun>()!.localOffset = -Object.LocalPosition;
        }
    }

    protected override void PhysicsStep()
    {
        if (Player.instance is not { } player || player.Position.X >= column) return;
        // With the controller at y = 100 the guns are called while the player is between 84 and
        // 184, both ends left out. This is asked anew in each step, with no memory of an earlier
        // call.
        float above = player.Position.Y - (Position.Y - below);
        if (above is <= 0 or >= reach) return;
        leftGun.Get<LaserGun>()!.appear();
        rightGun.Get<LaserGun>()!.appear();
    }
}
