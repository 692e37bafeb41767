/*
 * Tests what surrounds the start of a tower: the box that offers notifications, the television
 * that announces tomorrow, and the date on the wall. The box is tried in small drawn stages where
 * the player runs by himself and a tap makes him jump. The television and the date are built from
 * their templates and read back through the pictures and labels they show. Statics.Reset clears
 * what other tests left before those are built.
 */
namespace Plinder.Tests;

public class LobbyTests
{
    [Fact]
    public void The_box_answers_a_bump_from_below_and_not_who_runs_under_it()
    {
        var stage = new Stage("""
            #..........#
            #..........#
            #....Q.....#
            #.P........#
            ############
            """, ('Q', () => EnablePushNotificationsBox.Template.Build()));
        var box = stage.Scene.Find<EnablePushNotificationsBox>()!;
        // A speed below zero means that he has turned at the right wall, so he has passed under
        // the whole box.
        stage.StepsUntil(() => stage.Player.CurrentHorizontalVel < 0);      // all the way under it, to the wall
        Assert.Equal("waits", box.boxAnimator.State);
        // On his way back he is now near the box at x 80 to 96, and the jump brings his head
        // against it.
        stage.StepsUntil(() => stage.Player.Position.X < 100);
        stage.Tap();
        stage.StepsUntil(() => box.boxAnimator.State == "shines");
        stage.StepsUntil(() => box.boxAnimator.State == "waits");
    }

    [Fact]
    public void He_climbs_on_while_the_box_shines_and_time_rests_while_it_asks()
    {
        var stage = new Stage("""
            #..........#
            #..........#
            #..........#
            #..........#
            #....Q.....#
            #.P........#
            ############
            """, ('Q', () => EnablePushNotificationsBox.Template.Build()));
        stage.Scene.Take(new SceneObject("camera").Add(new Camera()));
        var dialogs = stage.Scene.Take(DialogManager.Template.Build());
        var box = stage.Scene.Find<EnablePushNotificationsBox>()!;
        // The limit counts frames and not game time, because game time does not advance while a
        // dialog or the calendar holds the clock.
        void Until(Func<bool> test)         // also while time stands still
        {
            for (int frame = 0; !test(); frame++)
            {
                if (frame == 600) throw new TimeoutException("not within ten seconds");
                stage.Scene.RunFrame();
            }
        }

        void JumpAtIt()
        {
            // He can jump only from the ground. The box is 16 wide, so 8 is its middle, and within
            // 4 of it he hits it squarely.
            Until(() => stage.Player.bottomColliding && MathF.Abs(stage.Player.Position.X - box.Position.X - 8) < 4);
            stage.Tap();
        }

        JumpAtIt();
        Until(() => box.boxAnimator.State == "shines");
        // Both are noted at the bump, to measure later how much game time passed and that he moved
        // on meanwhile.
        var (since, bumpedAt) = (stage.Scene.Clock.Game, stage.Player.Position);
        stage.Scene.Clock.Hold(this);                                       // as the calendar does
        // One and a half seconds of frames, longer than the box waits. As the clock is held, the
        // dialog must not come.
        for (int frame = 0; frame < 90; frame++) stage.Scene.RunFrame();
        Assert.False(DialogManager.IsActive);
        stage.Scene.Clock.LetGo(this);
        Until(() => DialogManager.IsActive);
        // The held frames do not count: the dialog opens one second of game time after the bump.
        // From then on the clock is held again, which the next line checks.
        Assert.Equal(1, stage.Scene.Clock.Game - since, 0.05f);
        Assert.True(stage.Player.Position != bumpedAt && !stage.Scene.Clock.Runs);
        Answer(DialogManager.Instance!.OnPressNo);

        for (int frame = 0; frame < 60; frame++) stage.Scene.RunFrame();
        Assert.True(stage.Scene.Clock.Runs);
        // A refusal does not use up the box, so a second bump asks again, and this time a yes
        // brings the fruit for one checkpoint.
        JumpAtIt();
        Until(() => DialogManager.IsActive);
        Answer(DialogManager.Instance.OnPressYes);
        Until(() => stage.Player.FruitCount == Globals.CHECKPOINT_FRUIT_COST);

        // The buttons appear some time after the dialog, so it waits for both. After the press
        // there may be more to read, and touches go on until the dialog has closed.
        void Answer(Action press)
        {
            Until(() => dialogs.GetAll<UiButton>().Count == 2);
            press();
            Until(() =>
            {
                DialogManager.Instance!.OnPressTouch();
                return !DialogManager.IsActive;
            });
        }
    }

    [Fact]
    public void The_television_shows_tomorrow_and_who_is_chosen()
    {
        Statics.Reset();
        var scene = new Scene { Log = { Strict = true } };
        Globals.lastClickedDay = new DateTime(2022, 2, 14);
        // The level is switched off, as it is needed only to work out the theme of a day and
        // should not build a tower.
        scene.Take(new SceneObject("level").Add(new Level()).Off());
        Level.instance = scene.Find<Level>(alsoInactive: true);
        var tomorrow = Level.GetThemePrefix(Level.instance!.CalculateTheme(new DateTime(2022, 2, 15)));
        var tv = scene.Take(Tv.Template.Build()).Get<Tv>()!;
        var seen = new List<string?>();
        // Four seconds at 60 frames are one full round of 32 pictures at eight a second. Twelve of
        // them take 1.5 seconds, or 90 frames, which the range below allows for with five to spare
        // on either side.
        for (int i = 0; i < 60 * 4; i++)
        {
            scene.RunFrame();
            seen.Add(tv.anim.Get<SpriteRenderer>()!.Name);
        }
        // The first two frames are skipped, since the picture is not settled yet. After them
        // nothing but these two may appear.
        Assert.Equal(["tv." + tomorrow, "tv.tomorrow"], seen.Skip(2).Distinct());
        Assert.InRange(seen.Count(s => s == "tv.tomorrow"), 85, 95);        // 12 frames of 32, eight a second
        // The digits are kept with the ones first, so the 15th reads 5, 1.
        Assert.Equal([5, 1], tv.number.sprites.Select(d => d.Get<SpriteRenderer>()!.Frame));
        foreach (int who in new[] { 2, 41 })
        {
            CharacterManager.Get().SetCurrentCharacter(who, save: false);
            // The set notices a changed character while it runs, so it gets a few frames before
            // the picture is compared.
            for (int i = 0; i < 3; i++) scene.RunFrame();
            Assert.Equal(Cast.All[who].Run, tv.playerRenderer.Name);
        }
    }

    [Theory]
    [InlineData(0, "tv.tomorrow")]
    [InlineData(1, "tv.next")]
    public void Its_ribbon_speaks_of_tomorrow_only_on_the_day_itself(int daysAgo, string text)
    {
        Statics.Reset();
        // The day is taken relative to the present one, so the test holds whenever it is run: a
        // tower of yesterday must not call its successor tomorrow.
        Globals.lastClickedDay = Globals.getCurrentTime().AddDays(-daysAgo);
        Assert.Contains(Texts.Get(text).ToUpperInvariant(), Tv.Template.Build().GetInChildren<Label>()!.Text);
    }

    [Theory]
    [InlineData(Languages.Language.ENGLISH, "SEPTEMBER")]
    [InlineData(Languages.Language.RUSSIAN, "СЕНТЯБРЯ")]        // by itself it would be сентябрь
    public void The_start_says_which_day_is_played(Languages.Language language, string month)
    {
        Statics.Reset();
        Languages.ChangeLanguage(language);
        var scene = new Scene { Log = { Strict = true } };
        scene.Take(new SceneObject("camera").Add(new Camera()));
        Globals.lastPlayedDay = new DateTime(2022, 9, 14);
        scene.Take(StartingChunkDate.Template.Build().At(-24, 8));
        scene.RunFrame();
        // The list must hold exactly one entry, so a second label or a month in the wrong case
        // fails too.
        Assert.Equal([month], scene.Drawing.Seen.Where(s => s.Who is Label).Select(s => s.Name));
        Assert.Equal([4, 1], scene.Find<NumberComponent>()!.sprites.Select(d => d.Get<SpriteRenderer>()!.Frame));
    }
}
