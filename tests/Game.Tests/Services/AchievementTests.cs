/*
 * Checks when achievements are reported to the games service and how the badge button in the
 * calendar behaves. The first test reads the ordered calls of a RecordingGamesService, the second
 * drives a TimedClimb by pressing and going back. Statics.Reset must come before the service is
 * put in place.
 */
using static Plinder.Achievements.ACHIEVEMENT;

namespace Plinder.Tests;

public class AchievementTests
{
    [Fact]
    public void Each_is_reported_once_when_won_and_again_after_every_sign_in()
    {
        Statics.Reset();
        var service = new RecordingGamesService();
        Outside.Games = service;
        foreach (var won in new[] { FRUIT_SALAD, FIRST_GOLD, FRUIT_SALAD, MAX }) Achievements.unlockAchievement(won);
        GoogleSignoutListener.signIn();
        GoogleSignoutListener.GoogleButtonPress();
        const string gold = "ACHIEVEMENT_First_Gold", salad = "ACHIEVEMENT_Fruit_Salad";
        // Winning FRUIT_SALAD twice gives one report and MAX gives none. Both sign-ins repeat the
        // two won, gold first, although salad was won first.
        Assert.Equal([salad, gold, "login", gold, salad, "login again", gold, salad], service.Calls);
    }

    [Fact]
    public void The_grey_button_signs_in_and_the_blue_one_shows_what_was_won_meanwhile()
    {
        var climb = new TimedClimb(GoogleSignoutListener.CancelAutoSignIn);
        Achievements.unlockAchievement(FIRST_SILVER);
        climb.OpenCalendar();
        var plate = climb.Scene.Find("icon.badges")!.Get<SpriteRenderer>()!;
        Assert.Equal("ui.small.grey", plate.Name);
        climb.Press("icon.badges");
        Assert.Equal(("ui.small", false), (plate.Name, CalendarPopUp.popupBeingDisplayed));

        climb.Press("icon.badges");
        var badges = climb.Scene.FindAll<SpriteRenderer>().Where(picture => picture.Object.Name == "badge").ToList();
        // MAX serves as the number of achievements, so a badge without a picture makes the count
        // fall short.
        Assert.Equal((int)MAX, badges.Count(badge => SpriteSheets.Shared.Find(badge.Name!) != null));
        Assert.Equal(["badge.silver"], badges.Select(badge => badge.Name).Where(name => !name!.EndsWith(".pale")));
        climb.Back();
        Assert.Equal((false, true), (CalendarPopUp.popupBeingDisplayed, AndroidBackButton.showingCalendar));
    }
}
