/*
 * Checks rays, casts and area queries, first on two objects with distances worked out by hand,
 * then on 400 random colliders against a plain search through the list. Nearly no physics step is
 * needed here: objects are moved, switched off or put on another layer, and the next query must
 * already know. The random part has a fixed seed, so a failure comes back on the next run.
 */
namespace Plinder.Engine.Tests;

public partial class PhysicsTests
{
    [Fact]
    public void Queries_see_triggers_fresh_moves_and_where_they_start()
    {
        var physics = scene.Physics;
        var trigger = Add("trigger", 50, 0, new BoxCollider(10, 10) { IsTrigger = true });
        var wall = Tile(100, 0);
        var hit = physics.Ray(default, Vector2.UnitX, 200);
        Assert.Equal((trigger.Get<Collider>(), new Vector2(45, 0), -Vector2.UnitX, 45f),
            (hit.Collider, hit.Point, hit.Normal, hit.Distance));
        var all = new List<Hit>();
        // Hits are sorted from the start of the ray: the wall's right side is at 108, and 300 -
        // 108 = 192.
        Assert.Equal(2, physics.RayAll(new Vector2(300, 0), -Vector2.UnitX, 400, all));
        Assert.Equal((wall, 192f), (all[0].Object, all[0].Distance));
        // No step runs between this move and the next ray, which must find the wall first, at 92.
        trigger.Position = new Vector2(150, 0);
        Assert.Equal(92, physics.Ray(default, Vector2.UnitX).Distance);
        Assert.Equal(145, physics.Ray(default, Vector2.UnitX, except: wall).Distance);
        Assert.Equal((wall, 0f), (physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Object,
            physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Distance));
        Assert.Equal(82, physics.BoxCast(default, new Vector2(20, 4), Vector2.UnitX, 200).Distance, 0.02f);
        // Without direction or length the cast is a test of the place itself: the box reaches to
        // 95, the wall begins at 92.
        Assert.Equal(wall, physics.BoxCast(new Vector2(85, 0), new Vector2(20, 4), Vector2.Zero, 0).Object);
        wall.Active = false;
        Assert.Equal(default, physics.Ray(default, Vector2.UnitX, 100));
        wall.Active = true;
        wall.Layer = 5;
        // Unseen hides the layer from queries that give no mask; a mask that is given counts
        // instead.
        physics.Unseen = 1 << 5;
        Assert.Null(physics.At(new Vector2(100, 0)));
        Assert.Equal(wall, physics.At(new Vector2(100, 0), 1 << 5)!.Object);
    }

    [Fact]
    public void Random_queries_agree_with_a_look_at_every_collider()
    {
        var random = new Random(5);
        float Between(float low, float high) => low + (high - low) * random.NextSingle();
        var all = new List<Collider>();
        for (int i = 0; i < 400; i++)
        {
            // The large ones have an index that divides by 4 too, so they are circles with a
            // radius of 250.
            float size = i % 40 == 0 ? 500 : Between(4, 60);
            Collider c = (i % 4) switch
            {
                0 => new CircleCollider(size / 2, 3, 0),
                1 => new PolygonCollider(new(0, 0), new(size, 0), new(size, size / 2)),
                _ => new BoxCollider(size, Between(4, 60)),
            };
            var item = Add("thing", Between(-900, 900), Between(-900, 900), c);
            if (i % 3 == 0) item.LocalAngle = Between(0, 360);
            if (i % 5 == 0) item.LocalScale = new Vector2(-1, 1);
            all.Add(c);
        }
        var found = new List<Collider>();
        for (int i = 0; i < 250; i++)
        {
            var moved = all[random.Next(all.Count)];
            moved.Object.Position = new Vector2(Between(-900, 900), Between(-900, 900));
            moved.On = random.Next(5) > 0;
            var from = new Vector2(Between(-900, 900), Between(-900, 900));
            var (sin, cos) = MathF.SinCos(Between(0, 7));
            var direction = i % 4 == 0 ? Vector2.UnitY : new Vector2(cos, sin);
            float radius = i % 3 == 0 ? Between(1, 20) : 0;
            var hit = radius > 0
                ? scene.Physics.CircleCast(from, radius, direction, 600)
                : scene.Physics.Ray(from, direction, 600);
            // The walk tests a small circle every half unit, so its first overlap is an upper
            // bound for the distance of the true hit. A miss has distance 0 and fails against the
            // lower bound of 1.
            float way = 0;
            while (way < 600 && !all.Any(c => c.Live && Shapes.Overlap(c, from + direction * way, MathF.Max(radius, 0.01f))))
                way += 0.5f;
            // The slow walk may step over a corner that the ray cuts.
            if (way < 600) Assert.InRange(hit.Distance, hit.Any ? 0 : 1, way + 0.05f);
            if (hit.Any) Assert.True(Shapes.Overlap(hit.Collider!, hit.Point, radius + 0.05f));

            scene.Physics.Circle(from, 70, found);
            Assert.Equal(all.Where(c => c.Live && Shapes.Overlap(c, from, 70)).ToHashSet(), found.ToHashSet());
            // Sets hide repeats, so the count shows that no collider was listed twice.
            Assert.Equal(found.Distinct().Count(), found.Count);
        }
        Assert.Equal(all.Count(c => c.Live), scene.Physics.Box(default, new Vector2(50000), found));
    }
}
