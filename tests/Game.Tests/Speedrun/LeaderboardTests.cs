/*
 * Tests the local leaderboard, which is read from a JSON file, and the event day scores that go to
 * the games service. The board tests build a lone manager with Board and compare its visible rows
 * as one string from Rows. The others play a day through TimedClimb or open the test panel, with a
 * recording service in place of the real one. Settings and services are put in after the statics
 * are reset and before the game starts.
 */
namespace Plinder.Tests;

public class LeaderboardTests
{
    /// <summary>
    /// Lies in the span in which scores are sent: the 13th and the 17th are accepted below, the
    /// 18th is not.
    /// </summary>
    private static readonly DateTime eventDay = new(2019, 2, 13);

    /// <summary>
    /// Builds a manager on a fresh scene from the given file text. The statics are reset first, so
    /// that no board or saved entry of an earlier test is found. The file is deleted after one
    /// frame, so the manager has to read it within that frame.
    /// </summary>
    private static LeaderboardManager Board(string text)
    {
        Statics.Reset();
        var scene = new Scene { Log = { Write = _ => { } } };
        var board = new LeaderboardManager { leaderboardFile = Path.GetTempFileName() };
        File.WriteAllText(board.leaderboardFile, text);
        scene.Take(new SceneObject().Add(board));
        scene.RunFrame();
        File.Delete(board.leaderboardFile);
        return board;
    }

    /// <summary>Name and height of each row that is in use; a star marks the yolk one.</summary>
    private static string Rows(LeaderboardManager board) => string.Join(' ', board.visualEntries.Where(row => row.Object.Active)
        .Select(row => $"{row.textName.Text}{row.Height}{(row.Get<Panel>()!.Name == "ui.row" ? "" : "*")}"));

    [Fact]
    public void The_player_stands_on_the_board_once_with_his_best_time_and_his_mark_moves_with_him()
    {
        // The lowest time leads, whatever the order in the file. The height follows the place: 40,
        // 30, 25, then 15 for the fourth.
        LeaderboardEntryData[] entries = [new("a", "A", 70), new("b", "B", 65.5f), new("c", "C", 90)];
        var board = Board(JsonHelper.ToJson(entries));
        Assert.Equal("B40 A30 C25", Rows(board));
        board.AddEntry(new(SpeedrunMode.DUMMY_ID, "ME", 80));
        // The same id with a worse time changes nothing, neither the 80 nor the name that came
        // with it.
        board.AddEntry(new(SpeedrunMode.DUMMY_ID, "NO", 85));
        Assert.Equal("B40 A30 ME25* C15", Rows(board));
        Scene.Current.RunFrame();
        // 65.5 equals B's time, and the later entry stands behind the earlier one. A moves down to
        // third place and takes its height of 25.
        board.AddEntry(new(SpeedrunMode.DUMMY_ID, "YES", 65.5f));
        Scene.Current.RunFrame();
        Assert.Equal("B40 YES30* A25 C15", Rows(board));
        // Ranks count from 0, so the second row has rank 1. It must be the one scaled row, which
        // means that the mark has left the third.
        Assert.Equal([1], board.visualEntries.Where(row => row.Object.LocalScale != Vector2.One).Select(row => row.rank));

        // Four entries and 40 twins make 44, so the last twin has rank 43: equal times keep the
        // order in which they came. Rows are shown for 20 of them, yet GetRank knows those below
        // as well; an unknown id gives -1.
        for (int i = 0; i < 40; i++) board.AddEntry(new($"twin {i}", "T", 100));
        Assert.Equal((20, 43, -1), (Rows(board).Split(' ').Length, board.GetRank("twin 39"), board.GetRank("nobody")));
    }

    [Theory]
    [InlineData("no board")]
    [InlineData("""{"Items":[null]}""")]
    [InlineData("""{"Items":[{"id":"a","time":3}]}""")]
    public void A_broken_file_is_an_empty_board(string text)
    {
        // No JSON, an empty entry, or an entry with no more than an id and a time: each leaves no
        // rows and no leader, and none may throw.
        var board = Board(text);
        CustomLeaderboard.SetLeaderboardPrefs(true);
        Assert.Null(CustomLeaderboard.Leader);
        Assert.Empty(board.visualEntries);
    }

    [Fact]
    public void Three_letters_bring_him_onto_the_board_which_opens_over_the_day_and_scrolls()
    {
        var climb = new TimedClimb(() => CustomLeaderboard.SetLeaderboardPrefs(true));
        climb.Jump();
        SpeedrunCanvas.instance!.Hide();        // as after the king's battle
        climb.Finish();
        climb.Until(() => FireworksManager.instance!.ready);
        var field = climb.Scene.Find<TextField>()!;
        // Small letters become capitals; the blank, the digit and the Cyrillic letter are dropped,
        // the underscore stays. Enter hands nothing in, whatever has been typed.
        foreach (var (typed, left) in new[] { ("a б\n", "A"), ("1b_d\n", "AB_D"), ("\b", "AB_") })
        {
            climb.Scene.Keys.Type(typed);
            climb.Run(1);
            Assert.Equal((left, false), (field.Text, Globals.IsLeaderboardSubmitComplete()));
        }
        Assert.Equal("ui.go", climb.Scene.Find("icon.tick")!.Get<SpriteRenderer>()!.Name);      // grey no more
        climb.Press("icon.tick");
        Assert.True(climb.Shows("#1"));
        // Once the name is handed in, the field must give the keyboard back.
        Assert.Equal((true, false), (Globals.IsLeaderboardSubmitComplete(), climb.Scene.Keys.Taken));

        climb.OpenDay();
        Assert.True(climb.Shows("AB_"));
        climb.Press("icon.cup");
        var first = LeaderboardManager.instance!.visualEntries[0];
        var last = LeaderboardManager.instance.visualEntries.FindLast(row => row.Live)!;
        var cut = climb.Scene.Find<ScrollList>()!.Get<Plate>()!.Bounds;
        // Turns much further than the list is long; the lower edge of the last row then has to
        // rest on the lower edge of the cut.
        climb.Scene.Pointer.Turn(-50);
        climb.Run(30);
        Assert.Equal(cut.Bottom, last.Position.Y - last.Height / 2, 1f);

        climb.Back();
        // Back closes the board alone and leaves the day's window open; the board then opens at
        // its top again, not where it was left.
        Assert.Equal((false, true), (first.Live, CalendarPopUp.popupBeingDisplayed));
        climb.Press("icon.cup");
        Assert.Equal(cut.Top, first.Position.Y + first.Height / 2, 1f);

        float top = first.Position.Y;
        climb.Scene.Pointer.Press(0.5f, 0.4f);
        climb.Run(1);
        // Pointer places are parts of the screen, whose height is twice HalfHeight. With a
        // HalfHeight of 160, 20 units would be 20 / 320 = 0.0625.
        climb.Scene.Pointer.Move(new(0.5f, 0.4f + 20 / (2 * climb.Scene.Drawing.HalfHeight)));
        climb.Run(20);      // a finger that has come to rest throws nothing
        climb.Scene.Pointer.Release();
        climb.Run(20);
        Assert.Equal(top + 20, first.Position.Y, 1f);
        climb.Back();
        climb.Back();
        Assert.False(CalendarPopUp.popupBeingDisplayed);
    }

    /// <summary>
    /// The service gets thousandths, but of whole seconds. A half goes to the even neighbour: 12.5
    /// becomes 12 and 13.5 becomes 14.
    /// </summary>
    [Theory]
    [InlineData(13, true, 12.5f, "score 190213 12000")]
    [InlineData(17, true, 13.5f, "score 190217 14000")]
    [InlineData(18, true, 13.5f, null)]
    [InlineData(13, false, 13.5f, null)]
    public void An_event_day_sends_whole_seconds(int day, bool on, float time, string? sent)
    {
        var (service, date) = (new RecordingGamesService(), new DateTime(2019, 2, day));
        var climb = new TimedClimb(day: date, timeAtFlag: time, prepare: () =>
        {
            Outside.Games = service;
            SpeedrunLeaderboard.BUILTIN_LEADERBOARD_REMOTE_VALUE = on;
            SpeedrunLeaderboard.SetLeaderboardPrefs(true);
        });
        // Nobody has jumped, so the clock still holds the time saved with the flag, and that is
        // what Stop sends.
        climb.Scene.Find<SpeedrunMode>()!.Stop();
        // SingleOrDefault would throw on a second score, so this also checks that it is sent once.
        Assert.Equal(sent, service.Calls.SingleOrDefault(call => call.StartsWith("score")));
    }

    [Fact]
    public void The_window_of_an_event_day_shows_his_best_score()
    {
        var climb = new TimedClimb(() => SpeedrunLeaderboard.BUILTIN_LEADERBOARD_REMOTE_VALUE = true, eventDay);
        // The lowest score is the best: 83 seconds are 01:23. The -1 must not win, nor the 10 that
        // belongs to another day.
        foreach (int seconds in new[] { 95, 83, -1, 90 }) SpeedrunLeaderboard.SubmitScore("190213", seconds);
        SpeedrunLeaderboard.SubmitScore("190212", 10);
        climb.OpenDay();
        climb.Press("icon.podium");
        Assert.True(climb.Shows("01:23"));
    }

    /// <summary>
    /// Blanks and a plus sign are accepted, a fraction is not and does not even log in. A day
    /// outside the event logs in but sends no score.
    /// </summary>
    [Theory]
    [InlineData(true, "190213", " +95 ", "login|score 190213 95000")]
    [InlineData(true, "190218", "95", "login")]
    [InlineData(true, "190213", "9.5", "")]
    [InlineData(false, "190213", "95", "")]
    public void The_test_panel_sends_what_is_typed(bool on, string day, string score, string calls)
    {
        Statics.Reset();
        var (scene, service) = (new Scene { Log = { Strict = true, Write = _ => { } } }, new RecordingGamesService());
        Outside.Games = service;
        SpeedrunLeaderboard.BUILTIN_LEADERBOARD_REMOTE_VALUE = on;
        Game.Start(scene, TestLeaderboard.SceneName);
        scene.RunFrame();
        var panel = scene.Find<TestLeaderboard>();
        // With the event switched off the scene has no panel at all, so nothing can be pressed and
        // the list of calls stays empty.
        Assert.Equal(on, panel != null);
        if (panel != null) (panel.dayText.Text, panel.scoreText.Text) = (day, score);
        panel?.OnPressSubmitScoreButton();
        Assert.Equal(calls, string.Join('|', service.Calls));
    }
}
