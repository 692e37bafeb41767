/*
 * Walks one body into another in a fresh scene for each pair of layers, and checks separately
 * whether it was stopped and whether its trigger noticed the other. Layers.Apply has to set the
 * layer rules on the physics before the steps run.
 */
namespace Plinder.Tests;

public class LayerTests
{
    private sealed class Feeler : Component
    {
        public bool Felt;
        protected override void TriggerEntered(Collider other) => Felt = true;
    }

    [Theory]
    [InlineData(Layers.enemy, Layers.enemy, false, true)]
    [InlineData(Layers.enemy, Layers.passableEnemy, false, true)]
    [InlineData(Layers.walkableEnemy, Layers.walkableEnemy, false, true)]
    [InlineData(Layers.missile, Layers.enemy, false, true)]
    [InlineData(Layers.passableEnemy, Layers.scenery, true, true)]
    [InlineData(Layers.passableEnemy, Layers.player, false, false)]
    [InlineData(Layers.melee, Layers.player, true, true)]
    [InlineData(Layers.fruitGetter, Layers.fruit, true, true)]
    public void Enemies_walk_through_each_other_while_their_triggers_notice(byte walks, byte stands, bool stopped, bool felt)
    {
        var scene = new Scene();
        Layers.Apply(scene.Physics);
        var feeler = new Feeler();
        // The trigger is 24 wide and sticks out 4 units on both sides of the solid box, so it can
        // touch the other even where the solid boxes stop each other.
        var walker = scene.Take(new SceneObject("walker").In(walks)
            .Add(new Body { GravityScale = 0, Velocity = new(100, 0) })
            .Add(new BoxCollider(16, 16))
            .Add(new BoxCollider(24, 8) { IsTrigger = true })
            .Add(feeler));
        scene.Take(new SceneObject("other").At(40, 0).In(stands).Add(new BoxCollider(16, 16)));
        // Fifty steps are one second, enough for 100 units at this speed. A free walker passes x =
        // 40, while a stopped one stays near 24, where the two boxes meet.
        for (int i = 0; i < 50; i++) scene.RunPhysicsStep();
        Assert.Equal((stopped, felt), (walker.Position.X < 40, feeler.Felt));
    }
}
