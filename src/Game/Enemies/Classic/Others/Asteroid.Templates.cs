/*
 * Builds the three templates of the rock from one recipe, which varies by size, speed and debris.
 * Kind puts together the body, the picture, the deadly heart, the point where a shed rock starts
 * and the hidden chips, and hands the same objects to the Asteroid as fields. Poses makes the
 * animator, which picks its clip by the Size value and by the Bump and Break flags that the states
 * set.
 */
using Size = Plinder.AsteroidData.Size;

namespace Plinder;

/// <summary>The three sizes as chunks place them. Those that are shed are copies of the same.</summary>
public sealed partial class Asteroid
{
    /// <summary>
    /// MediumChips is also the number of frames that the chips share: six big ones show 0, 1, 2, 3,
    /// 0, 1.
    /// </summary>
    private const int BigChips = 6, MediumChips = 4;
    private const float ChipForce = 7000;

    /// <summary>
    /// Its recipe reads Medium and Small, which are assigned after it, so it must not run before
    /// all three are set.
    /// </summary>
    public static readonly Template Big = Kind("AsteroidBig", Size.BIG, speed: 26);
    public static readonly Template Medium = Kind("AsteroidMedium", Size.MEDIUM, speed: 34);
    public static readonly Template Small = Kind("AsteroidSmall", Size.SMALL, speed: 42);

    private static Template Kind(string name, Size size, float speed) => new(name, o =>
    {
        // Hidden at first. FrameStep shows it when the appearing allows.
        var picture = new SceneObject("picture").Add(new SpriteRenderer { Order = EnemyParts.BodyOrder, Visible = false });
        var heart = new CircleCollider(AsteroidData.GetDeathColliderRadius(size)) { IsTrigger = true };
        var cradle = new SceneObject("cradle").At(5, -4);
        // A rock carries the chips for each break still ahead of it: a big one 6 and 4, a medium
        // one 4, a small one none.
        o.In(Layers.enemy)
            .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle, Mass = 100 })
            .Add(new CircleCollider(AsteroidData.GetColliderRadius(size)))
            .Add(picture)
            .Add(new SceneObject("heart").In(Layers.deadly).Harmful().Add(heart))
            .Add(cradle)
            .Add(new Asteroid
            {
                initialSize = size,
                velocity = speed,
                stompable = true,
                checkPlayerChunkDistance = true,
                spriteTransform = picture,
                deathCollider = heart,
                childrenSpawnPoint = cradle,
                mediumAsteroidPrefab = Medium,
                smallAsteroidPrefab = Small,
                bigParticles = Chips(o, size == Size.BIG ? BigChips : 0, from: 20),
                mediumParticles = Chips(o, size == Size.SMALL ? 0 : MediumChips, from: 10),
            })
            .Add(new EnemyAnimBase { LargePuff = size != Size.SMALL })
            .Add(Poses());
    });

    /// <summary>Debris, hidden in a fan over its upper half.</summary>
    private static ExplosionPart[] Chips(SceneObject rock, int count, float from)
    {
        // A count of 0 gives an empty array, and the loop with its division is skipped.
        var chips = new ExplosionPart[count];
        for (int i = 0; i < count; i++)
        {
            // The middle of each of count equal slices of a half turn. Four chips lie at 22.5,
            // 67.5, 112.5 and 157.5 degrees.
            var way = HalvernUtils.RotateVec2(Vector2.UnitX, FullTurn / 2 * (i + 0.5f) / count);
            // Half a unit upwards makes the push steeper than the fan: a chip at (0.92, 0.38)
            // flies along (0.92, 0.88).
            chips[i] = new ExplosionPart { explosionForce = (way + Vector2.UnitY / 2) * ChipForce };
            rock.Add(new SceneObject("chip") { Active = false }
                .At(way * from)
                .Add(new Body())
                .Add(new SpriteRenderer("asteroid.chip", Spawning.EffectOrder) { Frame = i % MediumChips })
                .Add(chips[i]));
        }
        return chips;
    }

    private static Animator Poses()
    {
        // No route reads Move, but the states set it, so it is declared by hand.
        var poses = new Animator { KeepsState = true, Child = "picture" }.Declare("Move");
        // These values must match what AsteroidData.GetAnimValue gives for each size.
        foreach (var (size, when) in new[] { ("big", "Size=0"), ("medium", "Size=0.5"), ("small", "Size=1") })
            poses
                .Clip(size, $"asteroid.{size}")
                .Clip(size + " bumps", $"asteroid.{size}.bump")
                .Clip(size + " breaks", $"asteroid.{size}.break")
                .Go("*", size, when + ", !Bump, !Break")
                .Go("*", size + " bumps", when + ", Bump")
                .Go("*", size + " breaks", when + ", Break");
        return poses;
    }
}
