/*
 * Saves Preferences to a real file and reads it back through a second instance, so that values
 * come from disk and not from memory. Each test case gets its own temporary folder, which Dispose
 * deletes with all it holds. Later tests spoil the file or block its folder to see what a failed
 * load or save leaves behind.
 */
using System.Text;

namespace Plinder.Engine.Tests;

public sealed class PreferencesTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("plinder-prefs").FullName;
    private string Saved => Path.Combine(folder, "saved.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_come_back_as_the_kind_they_were()
    {
        var first = new Preferences(Saved);
        first.SetInt("day", 3);
        // A whole number on purpose: it must still come back as a float, and GetInt below must
        // answer with its default.
        first.SetFloat("time", 12);
        first.SetFloat("tiny", 1.5e-30f);
        first.SetString("list", "0#1 \"ß\"\n");
        first.SetInt("gone", 1);
        first.DeleteKey("gone");
        Assert.True(first.SaveNow());

        var next = new Preferences(Saved);
        Assert.Equal((3, 12f, 1.5e-30f, "0#1 \"ß\"\n"),
            (next.GetInt("day"), next.GetFloat("time"), next.GetFloat("tiny"), next.GetString("list")));
        Assert.False(next.HasKey("gone"));
        Assert.Equal((-1f, -1, -1), (next.GetFloat("day", -1), next.GetInt("time", -1), next.GetInt("list", -1)));
    }

    [Fact]
    public void What_it_does_not_understand_goes_back_to_the_file()
    {
        // Encoding.UTF8 puts a byte order mark in front, which the reader has to accept. The last
        // number exceeds the int maximum of 2147483647, so GetInt gives the default, yet saving
        // must keep it.
        File.WriteAllText(Saved, """{ "day": 3, "new": { "a": [1, null] }, "huge": 3000000000 }""", Encoding.UTF8);
        var prefs = new Preferences(Saved);
        Assert.Equal((3, -1), (prefs.GetInt("day"), prefs.GetInt("huge", -1)));
        prefs.SetInt("day", 4);
        prefs.SaveNow();
        Assert.Equal("""{"day":4,"new":{"a":[1,null]},"huge":3000000000}""",
            File.ReadAllText(Saved).Replace("\n", "").Replace(" ", ""));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "day": 3, "li""")]
    [InlineData("[]")]
    public void A_broken_file_brings_back_the_last_good_copy_and_never_replaces_it(string broken)
    {
        var prefs = new Preferences(Saved);
        prefs.SetInt("day", 1);
        prefs.SaveNow();
        prefs.SetInt("day", 2);
        prefs.SaveNow();
        // The second save left day 2 in the file and day 1 in the copy, so spoiling the file
        // brings back 1.
        File.WriteAllText(Saved, broken);

        var next = new Preferences(Saved);
        Assert.Equal(1, next.GetInt("day"));
        next.SetInt("day", 3);
        next.SaveNow();
        // Day 3 was only in the file spoiled here. Reading 1 again shows that the save above did
        // not put the broken file in place of the good copy.
        File.WriteAllText(Saved, broken);
        Assert.Equal(1, new Preferences(Saved).GetInt("day"));
    }

    [Fact]
    public void A_save_that_fails_says_so_and_the_next_one_makes_up_for_it()
    {
        var prefs = new Preferences(Path.Combine(folder, "no", "saved.json"));
        File.WriteAllText(Path.Combine(folder, "no"), "a file where the folder should be");
        prefs.SetInt("day", 1);
        Assert.False(prefs.SaveNow());
        File.Delete(Path.Combine(folder, "no"));
        // Nothing was set since the failure, so the failed save must have kept the change pending.
        // This save also has to create the missing folder.
        Assert.True(prefs.SaveNow());
        Assert.Equal(1, new Preferences(Path.Combine(folder, "no", "saved.json")).GetInt("day"));
    }

    [Fact]
    public void A_save_that_fails_while_keys_are_deleted_is_not_called_done()
    {
        File.WriteAllText(Path.Combine(folder, "no"), "a file where the folder should be");
        for (int round = 0; round < 20; round++)
        {
            var refused = new TaskCompletionSource();
            // The first log message ends the loop below, so the test relies on the failed save
            // being logged.
            var log = new Log { Write = _ => refused.SetResult() };
            var prefs = new Preferences(Path.Combine(folder, "no", "saved.json"), log);
            prefs.SetInt("day", 1);
            // Deleting an absent key changes no value, but it touches the preferences while the
            // save may still be running. The change to day must stay unsaved, or SaveNow could
            // report success without writing. Timing varies, hence the repeated rounds.
            prefs.Save();
            while (!refused.Task.IsCompleted) prefs.DeleteKey("none");
            Assert.False(prefs.SaveNow());
        }
    }
}
