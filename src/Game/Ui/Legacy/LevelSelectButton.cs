/*
 * Shows one tower as a card with two wings behind it. LevelSelect copies the template and must
 * call setValues before the row is used, since a tap asks the list whether it was pulled. The
 * first press closes the other rows and opens this one; a press on the open row seeds the
 * generators and loads the level. FrameStep only fades the tick, following fadeIn.
 */
namespace Plinder;

/// <summary>
/// A tower in the <see cref="LevelSelect"/>. The first press opens its wings, with best score and tick; the second plays it.
/// </summary>
public sealed class LevelSelectButton : Component
{
    /// <summary>
    /// A wing 64 wide, centred 32 from the middle, covers exactly one half of the 128 wide card, so
    /// at rest it is hidden behind it.
    /// </summary>
    private const int width = 128, height = 48, wingWidth = 64, wingX = 32, order = 10;
    /// <summary>
    /// A full fade takes about 20 frames.
    /// </summary>
    private const float fadesAFrame = 0.05f;

    /// <summary>
    /// Indexed by LEVEL_WORLD_TYPE, and also part of the sprite and text keys, so a changed name
    /// needs matching entries there.
    /// </summary>
    private static readonly string[] levelNames = ["tropical", "castle", "spooky", "magma", "forest"];
    /// <summary>Of the wings, by world: letters of the palette.</summary>
    private const string colours = "ORVZJ";

    public static readonly Template Template = new("level button", o =>
    {
        var button = new LevelSelectButton
        {
            background = new ButtonBackground { left = Wing(-wingX), right = Wing(wingX) },
        };
        // Score and tick are children of the wings and move with them. They are drawn at order -
        // 1, above the wings but below the card, which hides them until the wings open.
        button.background.left.Add(new SceneObject("best").At(-13, 9).Add(button.best));
        button.background.right.Add(new SceneObject("tick").At(13, 3).Add(button.tick));
        o.Add(new Panel("ui.panel", width, height, order))
            .Add(button)
            .Add(button.background.left)
            .Add(button.background.right)
            .Add(button.background)
            .Add(new SceneObject("frame").At(-36, 4).Add(new Plate(38, 26, SpriteSheets.Shared.Palette['0'], order + 1)))
            .Add(new SceneObject("world").At(-54, 16).Add(button.image))
            .Add(new SceneObject("name").At(-12, 10).Add(button.text))
            .Add(new SceneObject("day").At(-12, -2).Add(button.textday));
    });

    public required ButtonBackground background;
    public int buttonIndex, seed, hiScore;
    public LevelSelect.LEVEL_WORLD_TYPE world;
    /// <summary>This is the chosen level.</summary>
    public bool fadeIn;

    private readonly Label text = new() { Order = order + 1, Pivot = new(0, 0.5f), Colour = SpriteSheets.Shared.Palette['0'] };
    private readonly Label textday = new() { Order = order + 1, Pivot = new(0, 0.5f) };
    private readonly SpriteRenderer image = new() { Order = order + 2 };
    private readonly SpriteRenderer tick = new("icon.tick", order - 1) { Alpha = 0 };
    private readonly NumberComponent best = new() { kerning = -1, order = order - 1 };
    /// <summary>
    /// Null until setValues has run.
    /// </summary>
    private LevelSelect list = null!;
    private float currentProgress;

    private static SceneObject Wing(float x)
        => new SceneObject("wing").At(x, 0).Add(new Panel("ui.panel", wingWidth, height, order - 2));

    public void setValues(LevelSelect list, int index, LevelSelect.LEVEL_BUTTON entry)
    {
        this.list = list;
        (buttonIndex, seed, hiScore, world) = (index, entry.seed, entry.hiscore, entry.type);
        // World MAGMA, value 3, gives the picture "tv.magma", the text "legacy.magma" and the
        // palette letter Z for both wings.
        image.Name = "tv." + levelNames[(int)world];
        text.Text = Texts.Get("legacy." + levelNames[(int)world]);
        textday.Text = Texts.Get("legacy.day", entry.day);
        best.SetNumber(hiScore);
        background.left.Get<Panel>()!.Tint =
            background.right.Get<Panel>()!.Tint = SpriteSheets.Shared.Palette[colours[(int)world]];
    }

    protected override void FrameStep()
        => tick.Alpha = currentProgress = Math.Clamp(currentProgress + (fadeIn ? fadesAFrame : -fadesAFrame), 0, 1);

    protected override void Tapped()
    {
        // Letting go after a drag must not choose the row under the pointer.
        if (!list.WasPulled) buttonClicked();
    }

    public void buttonClicked()
    {
        Scene.Log.Line($"Button {buttonIndex} clicked ({levelNames[(int)world]}) seed:{seed}");
        if (fadeIn)
        {
            Scene.Log.Line("START LEVEL");
            // Both generators get the seed before the scene is loaded, so that they are already
            // set when the level starts.
            Globals.levelRNG.initSeed(seed);
            Globals.enemyRNG.initSeed(seed);
            Level.LoadLevelScene();
            return;
        }
        // Closes the whole list, this row included, before opening this one. So at most one row
        // has fadeIn set, which the key handling in LevelSelect relies on when it takes the first
        // it finds.
        foreach (var other in list.elements)
        {
            other.background.shrink();
            other.fadeIn = false;
        }
        background.clicked();
        fadeIn = true;
    }
}
