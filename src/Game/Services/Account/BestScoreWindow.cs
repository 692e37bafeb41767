namespace Plinder;

/// <summary>An event day's leaderboard as the local profile knows it: the player's own best score, or that he has none.</summary>
public static class BestScoreWindow
{
    private const int height = 148, wrap = 150, order = Ui.WINDOW + 1;

    public static void Open(long? milliseconds)
    {
        if (CalendarPopUp.OpenGuest("leaderboard.day.title", height) is not { } window) return;
        var score = milliseconds / SpeedrunLeaderboard.MillisecondsASecond is { } seconds
            ? new Label(Speedrun.GetTextTimeFormat(seconds, Speedrun.TimeFormat.MINUTES_AND_SECONDS), Face.Title, Ink.Blue, order)
            : new Label(Texts.Get("leaderboard.day.none"), order: order) { Wrap = wrap, Balanced = true };
        window.Object
            .Add(Ui.Piece(108, 165, new SpriteRenderer("board.podium", order)))
            .Add(Ui.Piece(108, 193, score))
            .Add(Button.Make("ui.go", "icon.tick", order, window.pressedCANCEL).At(Ui.At(108, 230)));
    }
}
