namespace Plinder.Engine.Tests;

public class PhysicsTests
{
    private readonly Scene scene = new();

    public PhysicsTests() => scene.Log.Strict = true;

    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        public Vector2 Normal;
        public bool Held;
        protected override void TriggerEntered(Collider other) { Heard.Add("entered " + other.Object.Name); }
        protected override void TriggerLeft(Collider other) => Heard.Add("left " + other.Object.Name);
        protected override void CollisionBegan(Collision collision)
        {
            Heard.Add("began " + collision.Other.Object.Name);
            (Normal, Held) = (collision.Normal, collision.Held);
        }
        protected override void CollisionEnded(Collider other) => Heard.Add("ended " + other.Object.Name);
    }

    private SceneObject Tile(float x, float y, string name = "tile") => scene.Take(new SceneObject(name).At(x, y).Add(new BoxCollider(16, 16)));

    private void Floor(int tiles)
    {
        for (int i = 0; i < tiles; i++) Tile(i * 16 + 8, -8);
    }

    private (SceneObject Object, Body Body, Ear Ear) Runner(float x, float y, string name = "runner")
    {
        var body = new Body { Freeze = Freeze.Angle };
        var ear = new Ear();
        return (scene.Take(new SceneObject(name).At(x, y).Add(body).Add(new BoxCollider(16, 16)).Add(ear)), body, ear);
    }

    private void Steps(int count)
    {
        for (int i = 0; i < count; i++) scene.RunPhysicsStep();
    }

    [Fact]
    public void A_jump_rises_66_units_and_lands_after_36_steps()
    {
        Floor(4);
        var (item, body, ear) = Runner(24, 8.1f);
        Steps(10);
        float ground = item.Position.Y;
        Assert.Equal(Vector2.Zero, body.Velocity);
        Assert.Equal(Vector2.UnitY, ear.Normal);
        body.Velocity = new Vector2(0, 370);
        float top = 0;
        int steps = 0;
        do
        {
            Steps(1);
            steps++;
            top = MathF.Max(top, item.Position.Y - ground);
        }
        while (body.Velocity.Y != 0 && steps < 100);
        Assert.Equal(66.1f, top, 0.1f);
        Assert.InRange(steps, 36, 37);
        Assert.Equal(ground, item.Position.Y, 0.15f);
    }

    [Fact]
    public void A_runner_crosses_a_floor_of_tiles_at_full_speed()
    {
        Floor(60);
        var (item, body, _) = Runner(24, 8.1f);
        Steps(10);
        float x = item.Position.X;
        body.Velocity = new Vector2(115, 0);
        for (int i = 0; i < 300; i++)
        {
            Steps(1);
            Assert.Equal(new Vector2(115, 0), body.Velocity);
        }
        Assert.Equal(x + 115 * 6, item.Position.X, 0.5f);
    }

    [Fact]
    public void A_slide_along_a_wall_of_tiles_neither_drifts_nor_sticks()
    {
        for (int i = 0; i < 200; i++) Tile(-8, i * -16);
        var (item, body, _) = Runner(8.1f, 0);
        body.GravityScale = 0;
        for (int i = 0; i < 300; i++)
        {
            body.Velocity = new Vector2(-20, -200);     // presses into the wall
            Steps(1);
            Assert.Equal(-200, body.Velocity.Y, 0.01f);
            Assert.InRange(item.Position.X, 7.9f, 8.2f);
        }
    }

    [Fact]
    public void Random_landings_neither_sink_in_nor_lose_speed()
    {
        Floor(100);
        var random = new Random(7);
        var (item, body, _) = Runner(800, 20);
        for (int i = 0; i < 3000; i++)
        {
            item.Position = new Vector2(400 + 800 * random.NextSingle(), 8.5f + 40 * random.NextSingle());
            float run = random.NextSingle() * 300 - 150;
            body.Velocity = new Vector2(run, -420 * random.NextSingle());
            for (int j = 0; j < 20 && body.Velocity.Y != 0; j++)
            {
                Steps(1);
                Assert.InRange(item.Position.Y, 7.85f, 60);
            }
            Assert.Equal(0, body.Velocity.Y);
            Assert.Equal(run, body.Velocity.X, 0.01f);
        }
    }

    [Theory]
    [InlineData(BodyType.Dynamic)]
    [InlineData(BodyType.Kinematic)]
    public void Triggers_tell_both_sides_who_came_and_who_left(BodyType type)
    {
        var zone = new Ear();
        var trigger = scene.Take(new SceneObject("zone").At(0, 0).Add(new BoxCollider(40, 40) { IsTrigger = true }).Add(zone));
        var (item, body, ear) = Runner(0, 0);
        body.Type = type;
        body.GravityScale = 0;
        Steps(2);
        item.LocalScale = new Vector2(-1, 1);
        Steps(2);
        Assert.Equal(["entered zone"], ear.Heard);
        trigger.Active = false;
        Steps(2);
        trigger.Active = true;
        Steps(2);
        Assert.Equal(["entered zone", "left zone", "entered zone"], ear.Heard);
        Assert.Equal(["entered runner", "left runner", "entered runner"], zone.Heard);
        body.Velocity = new Vector2(500, 0);
        Steps(10);
        Assert.Equal("left runner", zone.Heard[^1]);
    }

    [Fact]
    public void Queries_see_triggers_fresh_moves_and_where_they_start()
    {
        var trigger = scene.Take(new SceneObject("trigger").At(50, 0).Add(new BoxCollider(10, 10) { IsTrigger = true }));
        var wall = Tile(100, 0);
        var hit = scene.Physics.Ray(default, Vector2.UnitX, 200);
        Assert.Equal((trigger.Get<Collider>(), new Vector2(45, 0), -Vector2.UnitX, 45f), (hit.Collider, hit.Point, hit.Normal, hit.Distance));
        trigger.Position = new Vector2(150, 0);
        Assert.Equal(92, scene.Physics.Ray(default, Vector2.UnitX).Distance);
        Assert.Equal(wall, scene.Physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Object);
        Assert.Equal(0, scene.Physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Distance);
        wall.Active = false;
        Assert.Equal(default, scene.Physics.Ray(default, Vector2.UnitX, 100));
    }
}
