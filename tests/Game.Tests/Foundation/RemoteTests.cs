/*
 * Feeds settings through a temporary file and checks what reaches the static fields of their
 * owners, along with two users of dates and versions. Arrive writes the file, makes a new
 * RemoteSettings from it and has RemoteSettingsManager hand the values out.
 */
namespace Plinder.Tests;

public sealed class RemoteTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public RemoteTests() => Statics.Reset();
    public void Dispose() => File.Delete(file);

    private void Arrive(string text)
    {
        File.WriteAllText(file, text);
        Outside.Remote = new RemoteSettings(file);
        RemoteSettingsManager.HandleRemoteValues();
    }

    [Fact]
    public void Settings_reach_their_owners_and_nonsense_reads_as_the_default()
    {
        // The comment line and the line without a name must be skipped. A date is read as year,
        // month and day in two digits each, and "many" is no number, so the ad rate reads as 4.
        Arrive("# now\n = \nADD_ENEMY_CHUNKS_FIX_DATE = 200301\nMIN_APP_VERSION_UPDATE = 23\n"
            + "AD_RATE_ANDROID = many\nPRIZES_AVAILABLE_ON_ANY_DATE=false\n");
        Assert.Equal(new DateTime(2020, 3, 1), Globals.ENEMY_CHUNKS_FIX_DATE);
        Assert.Equal((23, 4, false),
            (NewUpdateChecker.REMOTE_APP_VERSION, AdsManager.REMOTE_AD_RATE, Prizes.AVAILABLE_ON_ANY_DATE_REMOTE_VALUE));
        Arrive("ADD_ENEMY_CHUNKS_FIX_DATE = soon\n");
        // An unreadable date leaves the one that stood before, while the minimum version, now
        // absent from the file, goes from 23 back to 16.
        Assert.Equal((new DateTime(2020, 3, 1), 16), (Globals.ENEMY_CHUNKS_FIX_DATE, NewUpdateChecker.REMOTE_APP_VERSION));
    }

    [Fact]
    public void A_file_that_cannot_be_read_leaves_the_defaults()
    {
        File.WriteAllText(file, "AD_RATE_ANDROID = 9");
        // Opening with FileShare.None makes the read inside RemoteSettings fail, which must end in
        // no settings and not in an exception.
        using var held = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None);
        Assert.False(new RemoteSettings(file).Any);
    }

    [Theory]
    [InlineData("1.22.3", 16, true)]
    [InlineData("1.22.3", 22, false)]
    [InlineData("7", 15, true)]
    [InlineData("1.x", 16, false)]
    public void The_second_number_of_the_version_counts(string version, int wanted, bool fine)
    {
        Outside.AppVersion = version;
        NewUpdateChecker.Init();
        NewUpdateChecker.REMOTE_APP_VERSION = wanted;
        // The app's number must be greater than the wanted one: 22 passes 16 but not 22. "7" and
        // "1.x" have no usable second number and must still get an answer.
        Assert.Equal(fine, NewUpdateChecker.IsVersionRecentEnough());
    }

    [Fact]
    public void The_first_event_that_holds_the_day_dresses_the_scene()
    {
        // One minute to midnight on the last day still belongs to the first event. Both events
        // hold this day, but snow stays off because the second is not applied. The sun, listed
        // both to show and to hide, ends up hidden.
        Globals.lastPlayedDay = new DateTime(2020, 10, 31, 23, 59, 0);
        SceneObject pumpkin = new SceneObject().Off(), snow = new SceneObject().Off(), sun = new();
        new Scene().Take(new SceneObject().Add(new PlinderEventController
        {
            eventDefs =
            [
                new(new(2020, 10, 1), new(2020, 10, 31), [pumpkin, sun], [sun]),
                new(new(2020, 1, 1), new(2020, 12, 31), [snow], []),
            ],
        }));
        Assert.Equal((true, false, false), (pumpkin.Active, snow.Active, sun.Active));
    }
}
