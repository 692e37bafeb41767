/*
 * Checks how an asteroid breaks, drifts and kills, in a closed room that Rock builds around it.
 * The tests stomp, strike or touch it through EnemyOnStage, let steps pass and then read its size,
 * its path or the player's fate.
 */
using Size = Plinder.AsteroidData.Size;

namespace Plinder.Tests;

public class AsteroidTests
{
    private static EnemyOnStage<Asteroid> Rock(Template template)
    {
        string air = string.Concat(Enumerable.Repeat("#............#\n", 4));
        return new(template, $"#============#\n{air}#......E.....#\n{air}##############");
    }

    [Fact]
    public void Each_stomp_sheds_one_until_it_is_small_and_all_go_with_the_first()
    {
        var rock = Rock(Asteroid.Big);
        // Big turns medium, then small, and the third stomp leaves it small, which is why two shed
        // children are expected below and not three.
        foreach (var size in new[] { Size.MEDIUM, Size.SMALL, Size.SMALL })
        {
            rock.Stomp();
            Assert.Equal((false, Asteroid.State.BREAK), (rock.Player.dying, rock.Enemy.currentState));
            rock.SendPlayerAway();
            rock.Stage.Steps(70);
            Assert.Equal(size, rock.Enemy.currentSize);
        }
        Assert.Equal([Size.MEDIUM, Size.SMALL], rock.Enemy.childrenAsteroid.Select(child => child.currentSize));
        rock.Enemy.Object.Destroy();
        rock.Stage.Steps(100);
        Assert.Empty(rock.Stage.Scene.FindAll<Asteroid>());
        Assert.Empty(rock.Stage.Scene.FindAll<ExplosionPart>());
    }

    [Fact]
    public void It_drifts_through_its_room_and_never_comes_to_rest()
    {
        var rock = Rock(Asteroid.Medium);
        var way = rock.Watch(1000, e => e.Position);
        Assert.All(way, place => Assert.InRange(place.Y, 28, 144));
        // In every 100 steps it must cover more than 20 sideways, so one that hangs still or
        // merely bobs up and down fails.
        Assert.All(way.Chunk(100), part => Assert.True(part.Max(place => place.X) - part.Min(place => place.X) > 20));
        Assert.Contains("asteroid_bump", rock.Stage.Sounds);
    }

    [Fact]
    public void Its_underside_kills_also_after_the_helmet_has_struck_it()
    {
        var rock = Rock(Asteroid.Small);
        rock.Enemy.Object.Strike(Attack.Weapon);
        rock.Stage.Steps(40);
        // Without this it could drift away from him before the touch.
        rock.Enemy.velocity = 0;
        rock.Touch();
        Assert.True(rock.Player.dying);
    }
}
