/*
 * Builds one row for each fixed seed and scrolls the list by drag and wheel. Started first
 * collects the entries, then copies a LevelSelectButton for each. FrameStep adds up how far a
 * press has pulled the list, and the buttons ask WasPulled to tell a tap from a drag.
 */
namespace Plinder;

/// <summary>
/// The scene "Level Select", from before the calendar: eight towers of fixed seeds, in a list that follows the pointer.
/// </summary>
public sealed class LevelSelect : Component
{
    /// <summary>
    /// The order matters: LevelSelectButton uses the value as an index into its names and colours,
    /// and the constant worlds has to match the number of entries.
    /// </summary>
    public enum LEVEL_WORLD_TYPE { TROPICAL, CASTLE, SPOOKY, MAGMA, FOREST }

    public readonly record struct LEVEL_BUTTON(int seed, int hiscore, LEVEL_WORLD_TYPE type, int day);

    public const string Name = "Level Select";
    private const int rowHeight = 56, firstRow = 30, belowRows = 5, worlds = 5, scores = 1000;
    /// <summary>A press that has pulled the list further than this chooses nothing.</summary>
    private const float tapSlack = 6;
    private const float wheelStep = 28;
    private static readonly int[] seeds = [16371, 1462, 3482, 3233, 8903, 1447, 997, 1087];

    /// <summary>The last day first.</summary>
    public readonly List<LEVEL_BUTTON> buttonDefs = [];
    public readonly List<LevelSelectButton> elements = [];
    private float scrolled, pulled, lastTouch;

    public bool WasPulled => pulled > tapSlack;

    public static void Describe()
        => Scene.Describe(Name, () => [LegacyScenes.Backdrop(), new SceneObject("list").Add(new LevelSelect())]);

    protected override void Started()
    {
        var draw = new CustomRNG();
        for (int day = 0; day < seeds.Length; day++)
        {
            // Seeded with the tower's own seed, so a tower shows the same world on each visit. The
            // score is drawn from Chance instead.
            draw.initSeed(seeds[day]);
            buttonDefs.Insert(0, new(seeds[day], Chance.Range(0, scores), (LEVEL_WORLD_TYPE)draw.Range(0, worlds), day));
        }
        Scene.Log.Line($"days from 2015/1/30:{Math.Clamp((Globals.getCurrentTime() - new DateTime(2015, 10, 1)).Days, 0, 365)}");

        foreach (var entry in buttonDefs)
        {
            // The count before adding is the index of the new row: the rows lie at -30, -86, -142
            // and so on.
            var button = LevelSelectButton.Template.Copy(Object, new(0, -firstRow - rowHeight * elements.Count))
                .Get<LevelSelectButton>()!;
            button.setValues(this, elements.Count, entry);
            elements.Add(button);
        }
        // The key goes to the opened row; with none open the result is null.
        Object.Add(new KeyCatcher(() => elements.Find(button => button.fadeIn)?.Object));
    }

    protected override void FrameStep()
    {
        var (pointer, half) = (Scene.Pointer, Scene.Drawing.HalfHeight);
        float touch = pointer.Place.Y * 2 * half;
        // The first frame of a press counts as no movement, because lastTouch may still hold a
        // place far away and the list would jump.
        float moved = pointer is { Down: true, Pressed: false } ? touch - lastTouch : 0;
        lastTouch = touch;
        // Adds up distances without their sign, so pulling there and back again still counts as a
        // drag.
        pulled = pointer.Down ? pulled + MathF.Abs(moved) : 0;
        // Eight rows give 8 * 56 + 5 = 453; a view 320 high could scroll by 133. The lower bound
        // of 0 matters when the rows fit the view, since Math.Clamp throws if its maximum lies
        // below its minimum.
        float reach = MathF.Max(0, rowHeight * elements.Count + belowRows - 2 * half);
        scrolled = Math.Clamp(scrolled + moved - pointer.Wheel * wheelStep, 0, reach);
        Object.LocalPosition = new Vector2(0, MathF.Floor(half + scrolled));
    }
}
