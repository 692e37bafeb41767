/*
 * Builds a chain of separate objects from a peg to a ball and sets their places anew in each
 * physics step. Started copies the parts under the mace's object, into one list or, for the double
 * mace, two. PhysicsStep turns progress into an angle and lays the parts along that direction, the
 * index in the list being the distance from the peg in links. So the order in the lists must stay
 * as Build made it.
 */
namespace Plinder;

/// <summary>
/// A spiked ball on a chain that swings from its peg, or turns about it; the double one has an arm on each side.
/// </summary>
public sealed class Mace : Component
{
    private const float link = 16;

    /// <summary>
    /// Steps of 16 from the peg to the ball: 3 puts the ball 48 units out, with two links between.
    /// </summary>
    public int chainLengthInTiles = 3;
    public required Template pegPrefab, chainPrefab, ballPrefab;
    public bool doubleMace, circularMovement;
    public Vector2 offset;
    /// <summary>Half the swing, in degrees.</summary>
    public float amplitude = 90;
    /// <summary>Degrees a physics step.</summary>
    public float angularSpeed = 1;
    private float progress;
    private readonly List<SceneObject> elements = [], elements2 = [];

    private static readonly Template peg = Part("mace_peg", "mace.peg", 7), chain = Part("mace_link", "mace.link", 5);
    private static readonly Template ball = new("mace_ball", o => o
        .Tagged("Spike").In(Layers.deadly)
        .Add(new SpriteRenderer("mace.ball", order: 6))
        .Add(new CircleCollider(9, 0, 0) { IsTrigger = true }));

    public static readonly Template[] Templates =
    [
        Make("mace", () => new() { pegPrefab = peg, chainPrefab = chain, ballPrefab = ball }),
        Make("mace_round", () => new() { pegPrefab = peg, chainPrefab = chain, ballPrefab = ball, circularMovement = true }),
        Make("mace_double", () => new()
        {
            pegPrefab = peg,
            chainPrefab = chain,
            ballPrefab = ball,
            circularMovement = true,
            doubleMace = true,
            chainLengthInTiles = 2,
        }),
    ];

    private static Template Make(string name, Func<Mace> mace) => new(name, o =>
    {
        var life = mace();
        life.offset = TileMap.CellMiddle;
        o.Add(life);
    });

    private static Template Part(string name, string sprite, int order)
        => new(name, o => o.Add(new SpriteRenderer(sprite, order)));

    protected override void Started()
    {
        Build(elements, link);
        if (doubleMace) Build(elements2, -link);
    }

    private void Build(List<SceneObject> arm, float step)
    {
        arm.Clear();
        for (int i = 0; i <= chainLengthInTiles; i++)
        {
            // The ball is asked for first, so a length of 0 gives a ball without a peg.
            var part = i == chainLengthInTiles ? ballPrefab : i == 0 ? pegPrefab : chainPrefab;
            arm.Add(part.Copy(Object, offset + new Vector2(step * i, 0)));
        }
    }

    protected override void PhysicsStep()
    {
        const float radians = MathF.PI / 180;
        // A swing starts straight down. There progress is the phase and not the angle: at 30
        // degrees of it the sine is 0.5, and an amplitude of 90 puts the arm 45 degrees from the
        // vertical. A round one starts level, just as Build laid it out.
        float angle = circularMovement ? progress : amplitude * radians * MathF.Sin(progress) - MathF.PI / 2;
        progress += angularSpeed * radians;
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * link;
        for (int i = 0; i < elements.Count; i++)
        {
            var place = offset + way * i;
            // A body is moved in world space, so the mace's own position is added; a part without
            // one is placed from its parent.
            if (elements[i].Get<Body>() is { } body) body.MoveTo(Position + place);
            else elements[i].LocalPosition = place;
        }
        for (int i = 0; i < elements2.Count; i++) elements2[i].LocalPosition = offset - way * i;
    }
}
