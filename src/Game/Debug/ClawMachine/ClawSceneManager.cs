/*
 * Lays out the claw machine scene and fills it with balls. Describe registers the builder under
 * Name, and the manager that it adds clears the shared balls list when created and fills it in
 * Started. Claw reads that list and the measures here, so a change of ballWidth or rowHeight moves
 * its stops and its depth as well.
 */
namespace Plinder;

/// <summary>
/// A claw machine, tried out once as a way to win toys. This fills its box with balls; nothing in the game leads here.
/// </summary>
public sealed class ClawSceneManager : Component
{
    public const string Name = "ClawMachine";
    /// <summary>
    /// Neighbours in adjoining rows lie 17.25 across and 30.5 up from each other, about 35.04
    /// between centres, which is just over ballWidth, so the balls start without overlapping.
    /// </summary>
    public const float initialYPosition = -115, ballWidth = 34.5f, rowHeight = 30.5f;
    public const int numberOfRows = 4, maxBallsInRow = 5;

    private const float MostTurned = 30;
    private const float Thick = 40, High = 600, CabinetTop = 192;
    /// <summary>
    /// Puts the inner faces at the edge of the outermost balls: walls centred at 106.25 and 40
    /// thick begin at 86.25, which is 69 plus half a ball. The floor's top likewise lies half a
    /// ball below the lowest row, at -132.25.
    /// </summary>
    private const float Side = (maxBallsInRow * ballWidth + Thick) / 2, Floor = initialYPosition - (ballWidth + Thick) / 2;

    public static readonly List<SceneObject> balls = [];

    public static void Describe() => Scene.Describe(Name, () =>
    {
        var night = SpriteSheets.Shared.Palette['S'];
        // Made ahead of the list because the claw needs it as its goal, and the same object must
        // also stand in the scene.
        var chute = new SceneObject("delivery point").At(52, 112);
        var claw = new Claw { finalPosition = chute };
        return
        [
            new SceneObject("Main Camera").Add(new Camera { Ground = night }),
            new SceneObject("cabinet")
                .In(Layers.scenery)
                .Add(new SpriteRenderer("claw.cabinet", Claw.Order + 2))
                .Add(new BoxCollider(Thick, High, -Side, 0))
                .Add(new BoxCollider(Thick, High, Side, 0))
                .Add(new BoxCollider(2 * Side, Thick, 0, Floor)),
            new SceneObject("above the cabinet").At(0, CabinetTop)
                .Add(new Plate(High, High, night, Claw.Order) { Pivot = new(0.5f, 0) }),
            new SceneObject("back wall").Add(new SpriteRenderer("claw.backdrop", -1)),
            new SceneObject("balls").Add(new ClawSceneManager()),
            chute.Add(new SpriteRenderer("claw.chute")),
            new SceneObject("claw")
                .Add(new SpriteRenderer("claw", Claw.Order))
                .Add(new SceneObject("cord").At(0, 26)
                    .Add(new SpriteRenderer("claw.cord", Claw.Order - 1) { Tiles = new(1, 36) }))
                .Add(claw),
            Ui.Button("ui.go", "icon.play", Claw.Order + 3, claw.buttonClicked).At(0, -162),
            new SceneObject("cheers").At(0, Claw.EndOfTurn + 30).Add(new SpriteRenderer("hero.proud", Claw.Order + 1)),
            Ui.Button("ui.go", "icon.again", Claw.Order + 3, () => claw.Scene.Load(Name)).At(0, Claw.EndOfTurn - 20),
        ];
    });

    /// <summary>
    /// The list is static and outlives the scene, so a reload would otherwise leave the claw
    /// searching balls of the last round.
    /// </summary>
    protected override void Created() => balls.Clear();

    protected override void Started()
    {
        for (int row = 0; row < numberOfRows; row++)
        {
            int count = maxBallsInRow - row % 2;
            // The whole-number division is intended to drop the half: a row of 5 starts at -2
            // balls, or -69, and a row of 4 at 0.5 - 2 = -1.5 balls, or -51.75.
            float left = (row % 2 / 2f - count / 2) * ballWidth;
            for (int k = 0; k < count; k++)
            {
                var place = new Vector2(left + k * ballWidth, initialYPosition + rowHeight * row);
                balls.Add(ClawBall.Template.CopyInWorld(Object, place, Chance.Range(-MostTurned, MostTurned)));
            }
        }
    }
}
