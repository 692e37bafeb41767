/*
 * Builds one ball as a round body with four pictures, each on a child object of its own so that it
 * can be turned apart from the body. Template puts the parts together, Started draws the colour
 * and the toy by chance, and PhysicsStep turns two of the pictures back as the body rolls.
 */
namespace Plinder;

/// <summary>A capsule of the claw machine. It rolls; its toy and its shine stay upright.</summary>
public sealed class ClawBall : Component
{
    private static readonly string[] colours = ["red", "blue", "green", "violet"];

    public required SpriteRenderer back, toy, front, shine;
    public Look[] backs = [.. colours.Select(colour => new Look("claw.back." + colour))];
    public Look[] fronts = [.. colours.Select(colour => new Look("claw.front." + colour))];
    public int type;

    public static readonly Template Template = new("claw ball", o =>
    {
        var ball = new ClawBall
        {
            back = new("claw.back.red", 1),
            toy = new("fruit.apple.big", 2),
            front = new("claw.front.red", 3),
            shine = new("claw.shine", 4),
        };
        o.Add(new Body())
            .Add(new CircleCollider(ClawSceneManager.ballWidth / 2) { Friction = 0.4f })
            .Add(new SceneObject("back").Add(ball.back))
            .Add(new SceneObject("toy").Add(ball.toy))
            .Add(new SceneObject("front").Add(ball.front))
            .Add(new SceneObject("shine").Add(ball.shine))
            .Add(ball);
    });

    protected override void Started()
    {
        // One index serves both arrays, which are made from colours in the same order, so back and
        // front match.
        type = Chance.Range(0, backs.Length);
        back.Show(backs[type]);
        front.Show(fronts[type]);
        toy.Name = $"fruit.{FruitBase.Kinds[(int)Fruit.GetRandomType()]}.big";
    }

    /// <summary>
    /// The children turn with the body, so their angle has to be set again in each physics step.
    /// </summary>
    protected override void PhysicsStep() => toy.Object.Angle = shine.Object.Angle = 0;
}
