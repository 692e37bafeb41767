/*
 * Checks which contacts are reported and to whom: entering and leaving triggers, solid meetings
 * and partings, and who passes whom by layer or by Spares. The tests give objects an Ear that
 * writes down its callbacks, change something, run physics steps and compare the list. Names in
 * the list are those of the other collider's object, in the order in which the callbacks came.
 */
namespace Plinder.Engine.Tests;

public partial class PhysicsTests
{
    [Theory]
    [InlineData(BodyType.Dynamic)]
    [InlineData(BodyType.Kinematic)]
    public void Triggers_tell_both_sides_who_came_and_who_left(BodyType type)
    {
        var zone = new Ear();
        var trigger = Add("zone", 0, 0, new BoxCollider(40, 40) { IsTrigger = true }, zone);
        var (item, body, ear) = Runner(0, 0);
        body.Type = type;
        body.GravityScale = 0;
        Steps(2);
        // Mirroring, another body type and a smaller box leave the runner inside the zone, so none
        // of them may count as a new entry.
        item.LocalScale = new Vector2(-1, 1);
        body.Type = type == BodyType.Dynamic ? BodyType.Kinematic : BodyType.Dynamic;
        item.Get<BoxCollider>()!.Size = new Vector2(14, 14);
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
    public void A_contact_reaches_the_colliders_object_and_its_bodys_and_survives_what_handlers_do()
    {
        var (item, body, above) = Runner(0, 0);
        body.GravityScale = 0;
        var own = new Ear();
        // The hand has its own collider but no body; the body sits on its parent. The runner's box
        // ends at x = 8, so only the hand reaches the fruit at 20.
        item.Add(new SceneObject("hand").Add(new BoxCollider(4, 4, 20, 0) { IsTrigger = true }).Add(own));
        var other = new Ear();
        var fruit = Add("fruit", 20, 0, new CircleCollider(3) { IsTrigger = true }, other);
        own.OnEnter = _ => fruit.Active = false;
        above.OnEnter = _ => { item.Get<Body>()!.Type = BodyType.Kinematic; fruit.Destroy(); };
        scene.RunPhysicsStep();
        Assert.Equal(["entered fruit", "entered fruit", "entered hand"], own.Heard.Concat(above.Heard).Concat(other.Heard));
        scene.RunFrame();
        Steps(2);
        Assert.Equal(("left fruit", "left fruit"), (own.Heard[^1], above.Heard[^1]));
    }

    [Fact]
    public void Who_is_spared_by_what_stands_on_the_floor_keeps_the_floor()
    {
        Floor(8);
        // The ghost fills x 57 to 71 right above the floor; at 2 units a step the runner goes from
        // 30 to 110, straight through it.
        Add("ghost", 64, 8, new Body { Type = BodyType.Kinematic }, new BoxCollider(14, 16) { Spares = 1 });
        var (item, body, ear) = Runner(30, Rest);
        for (int i = 0; i < 40; i++)
        {
            body.Velocity = body.Velocity with { X = 100 };
            Steps(1);
            Assert.InRange(item.Position.Y, Rest - 0.1f, Rest + 0.1f);
        }
        Assert.DoesNotContain("met ghost", ear.Heard);
    }

    [Fact]
    public void Turning_round_on_the_spot_is_no_new_contact()
    {
        Floor(8);
        var (body, ear) = (new Body { Freeze = Freeze.Angle }, new Ear());
        var item = Add("walker", 64, Rest, body, new BoxCollider(20, 16, 3, 0), ear);
        Steps(10);
        ear.Heard.Clear();
        for (int i = 0; i < 20; i++)
        {
            // The box reaches from 57 to 77 or, mirrored, from 51 to 71: the same two tiles lie
            // below it both ways.
            item.LocalScale = new Vector2(-item.LocalScale.X, 1);
            Steps(3);
        }
        Assert.Empty(ear.Heard);
        Assert.Equal(Rest, item.Position.Y, 0.05f);
    }

    [Fact]
    public void Layers_that_do_not_meet_pass_each_other_also_when_changed_in_play()
    {
        scene.Physics.SetMeets(3, 0, false);
        Floor(4);
        var (item, _, ear) = Runner(24, Rest);
        Steps(5);
        item.Layer = 3;
        Steps(10);
        Assert.True(item.Position.Y < 0);
        Assert.StartsWith("parted", ear.Heard[^1]);
    }
}
