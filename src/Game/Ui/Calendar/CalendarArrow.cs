/*
 * Builds the piece that ends the calendar page: a round button left of the middle and the year's
 * digits, which the caller then places.
 */
namespace Plinder;

/// <summary>Leads to another year. The year stands beside it.</summary>
public static class CalendarArrow
{
    private const int order = 2;

    public static SceneObject Up(int year, Action pressed) => Make(year, pressed, down: false);
    public static SceneObject Down(int year, Action pressed) => Make(year, pressed, down: true);

    private static SceneObject Make(int year, Action pressed, bool down)
    {
        var button = Button.Make("ui.round.blue", "icon.up", order, pressed);
        // One picture serves both ways: it points up unless flipped.
        button.Child("icon")!.Get<SpriteRenderer>()!.FlipY = down;
        var number = new NumberComponent
        {
            digits = "digits.Title.White",
            kerning = -1,
            alignment = NumberComponent.Alignment.LEFT,
            order = order,
        };
        // Carries no Calendar, by which CalendarController tells an arrow from a month and stops
        // growing the page there.
        var arrow = new SceneObject("year").Add(button.At(-19, 0)).Add(new SceneObject("number").At(0, 11).Add(number));
        number.SetNumber(year);
        return arrow;
    }
}
