/*
 * Builds the achievements window anew at each opening. Open asks the caller's isWon about each
 * listed achievement, has BuildRow make a row in strong or pale print, and heads the list with the
 * count of those won. Nothing is stored here, so what counts as won is wholly the caller's
 * decision.
 */
using static Plinder.Achievements.ACHIEVEMENT;

namespace Plinder;

/// <summary>The list of achievements: a badge, a name and what it takes. Those not won yet are pale prints.</summary>
public static class AchievementsWindow
{
    private const int height = 308, listHeight = 236, order = Ui.WINDOW + 1;
    private const int badgeX = -63, textX = -43, wrap = 120, leastRow = 36, gap = 8;

    /// <summary>From the easiest on, each with the word in the names of its badge and its texts.</summary>
    private static readonly (Achievements.ACHIEVEMENT Achievement, string Word)[] listed =
    [
        (FIRST_BRONZE, "bronze"),
        (FIRST_SILVER, "silver"),
        (FIRST_GOLD, "gold"),
        (AN_APPLE_A_DAY, "apple"),
        (DONT_CHECK_IN, "five"),
        (DONT_GET_THE_CHECK, "ten"),
        (CHECKPOINT_CHARLIE, "flagless"),
        (GOING_FOR_GOLD, "week"),
        (FRUIT_BASKET, "basket"),
        (GOLDEN_MILE, "month"),
        (FRUIT_SALAD, "salad"),
    ];

    /// <param name="isWon">Is asked with the service's id of each.</param>
    public static void Open(Func<string, bool> isWon)
    {
        // Without a window from the calendar there is nothing to fill, so isWon is not asked at
        // all.
        if (CalendarPopUp.OpenGuest("achievements.title", height) is not { } window) return;
        var list = new ScrollList(width: 164, listHeight, order);
        int count = 0;
        foreach (var (achievement, word) in listed)
        {
            // The enum's value is the index into the ids, so those two must keep the same order;
            // the order of the list above is free.
            bool won = isWon(Achievements.android_achievements[(int)achievement]);
            if (won) count++;
            list.Add(BuildRow(word, won));
        }
        list.Stack();
        // Added after the loop, since the count is complete only then: three won of the eleven
        // reads "3/11".
        window.Object
            .Add(Ui.Piece(108, 80, new Label($"{count}/{listed.Length}", Face.Sign, Ink.Blue, order)))
            .Add(Ui.Piece(108, 90 + listHeight / 2, list));
    }

    private static SceneObject BuildRow(string word, bool won)
    {
        var name = Words("achievement." + word, won ? 'a' : '2');
        var condition = Words($"achievement.{word}.how", won ? '2' : '3');
        // Centres both texts on the row's middle. With heights 10 and 20, top is 15: the name
        // fills 15 to 5 and the condition 5 to -15. The floor keeps odd sums off half units.
        float both = name.Size.Y + condition.Size.Y, top = MathF.Floor(both / 2);
        // Two texts of 30 together ask for 38 with the gap; short ones still get 36.
        return new SceneObject(word)
            .Add(new Row(MathF.Max(leastRow, both + gap)))
            .Add(new SceneObject("badge").At(badgeX, 0).Add(new SpriteRenderer("badge." + word + (won ? "" : ".pale"), order)))
            .Add(new SceneObject("name").At(textX, top).Add(name))
            .Add(new SceneObject("condition").At(textX, top - name.Size.Y).Add(condition));
    }

    private static Label Words(string key, char colour) => new(Texts.Get(key), order: order)
    {
        Wrap = wrap,
        Balanced = true,
        Pivot = new(0, 1),
        Colour = SpriteSheets.Shared.Palette[colour],
    };

    /// <summary>
    /// Carries the height worked out in BuildRow to the list, which knows its rows as IListRow.
    /// </summary>
    private sealed class Row(float height) : Component, IListRow
    {
        public float Height => height;
    }
}
