/*
 * Plays saved progress through real files in a temporary folder, two of them serving as the
 * account's slots. StartOn acts as a program start: it wipes the static state, puts one machine's
 * Preferences in place, then runs Begin and one frame, after which the tests read the merged
 * values. Win saves a result, so what one machine wins reaches another only through the slot
 * files.
 */
namespace Plinder.Tests;

/// <summary>The whole way of saved progress: through the files of the account's slots and back, frame by frame.</summary>
public sealed class CloudTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("plinder-cloud").FullName;
    private readonly Scene scene = new() { Log = { Strict = true, Write = _ => { } } };
    private string Slot(int number) => Path.Combine(folder, $"{number}.txt");

    public CloudTests()
    {
        Statics.Reset();
        Outside.Clock = new StoppedClock(new DateTime(2016, 5, 20, 12, 0, 0));
        Outside.CloudSlots = [Slot(1), Slot(2)];
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The program starts on some machine, with what is saved there.</summary>
    private void StartOn(Preferences machine)
    {
        // The clock and slot paths are read before Statics.Reset and put back after it, so that
        // successive starts share one time and one cloud while the preferences differ.
        var (clock, slots) = (Outside.Clock, Outside.CloudSlots);
        Statics.Reset();
        (Outside.Prefs, Outside.Clock, Outside.CloudSlots) = (machine, clock, slots);
        PlayerPrefsUtil.Begin();
        scene.RunFrame();
    }

    private static void Win(string day, int result)
    {
        PlayerPrefsUtil.SetInt(day, result);
        PlayerPrefsUtil.Save();
    }

    [Fact]
    public void Two_machines_end_up_with_the_best_of_both()
    {
        Preferences old = new(), other = new();
        StartOn(old);
        Win("160511", 3);
        StartOn(other);
        Assert.Equal(3, PlayerPrefsUtil.GetInt("160511"));
        Win("160512", 2);
        StartOn(old);
        Assert.Equal((3, 2), (PlayerPrefsUtil.GetInt("160511"), PlayerPrefsUtil.GetInt("160512")));

        var slots = new[] { File.ReadAllText(Slot(1)), File.ReadAllText(Slot(2)) };
        // With both slots empty the first machine took slot 2, which left slot 1 to the second.
        // The guid stands before the '*'.
        Assert.Equal([other.GetString("guid"), old.GetString("guid")], slots.Select(text => text.Split('*')[0]));
    }

    [Fact]
    public void A_tower_begun_anew_stays_so_when_the_cloud_is_asked_again()
    {
        StartOn(new());
        PlayerPrefsUtil.SetInt("160520c", 7);
        Win("160520", 1);
        Game.DeleteLevelData(Globals.getCurrentTime());
        // The result 1 must outlive this reload, but checkpoint 7, saved along with it by Win,
        // must not come back.
        PlayerPrefsUtil.LoadSave();     // as each pause does
        scene.RunFrame();
        Assert.Equal((1, -1), (PlayerPrefsUtil.GetInt("160520"), Outside.Prefs.GetInt("160520c", -1)));
    }

    [Fact]
    public void Nonsense_in_the_saved_file_is_mended_from_the_slot_and_never_sent()
    {
        var machine = new Preferences();
        machine.SetString("guid", "a");
        machine.SetString("160511", "4");
        machine.SetInt("160512", 44);
        // Guid "a" makes slot 1 this machine's own. Its 4 replaces the text stored under 160511,
        // while 44, no possible result, is dropped and does not reach the slot.
        File.WriteAllText(Slot(1), "a*1|160511#4|");
        StartOn(machine);
        PlayerPrefsUtil.Save();
        Assert.Equal((4, false), (machine.GetInt("160511"), machine.HasKey("160512")));
        Assert.Equal("160511#4", File.ReadAllText(Slot(1)).Split('|')[1]);
    }

    [Fact]
    public void Slots_that_cannot_be_used_cost_nothing()
    {
        // One path lies in a folder that does not exist and the other is itself a folder, so
        // neither opens as a file.
        Outside.CloudSlots = [Path.Combine(folder, "no", "1.txt"), Directory.CreateDirectory(Slot(2)).FullName];
        StartOn(new());
        Win("160511", 3);
        PlayerPrefsUtil.LoadSave();
        scene.RunFrame();
        Assert.Equal(3, Outside.Prefs.GetInt("160511"));
    }
}
