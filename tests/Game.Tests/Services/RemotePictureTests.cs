/*
 * Checks how a picture from the web is fetched, kept as a file and shown, and when it is fetched
 * again. The stored preference under key holds the address whose picture was last kept, and the
 * file at Cache holds the picture. Launch imitates a new start: it clears the instance but leaves
 * both in place. Tests wait with RunUntil, because the answer comes from another thread.
 */
namespace Plinder.Tests;

public class RemotePictureTests : ServiceTest
{
    private const string key = LoadAndStoreRemoteTexture.REMOTE_TEXTURE_ADDRESS_STRING;
    private static readonly Rgba colour = new(1, 200, 3);

    /// <summary>
    /// Runs after the base constructor, whose Statics.Reset comes first, so these settings last.
    /// </summary>
    public RemotePictureTests() => (Outside.Folder, Outside.Fetch) = (folder, Web.Fetch);

    private string Cache => Path.Combine(folder, LoadAndStoreRemoteTexture.REMOTE_TEXTURE_FILENAME);

    private byte[] Png(int width, int height)
    {
        var (picture, file) = (new Picture(width, height), Path.Combine(folder, "made.png"));
        picture.Clear(colour);
        picture.Save(file);
        return File.ReadAllBytes(file);
    }

    private LoadAndStoreRemoteTexture Launch(string address)
    {
        Set($"{key} = {address}");
        LoadAndStoreRemoteTexture.instance = null;
        var remote = Take(new LoadAndStoreRemoteTexture());
        remote.LoadTexture();
        // The second call must not lead to a second request, which the counts of requests below
        // rely on.
        remote.LoadTexture();
        return remote;
    }

    [Fact]
    public void It_is_fetched_once_shown_in_the_about_window_and_fetched_again_when_its_file_is_spoilt()
    {
        using var server = LocalServer.Of(Png(31, 20));
        Launch(server.Address);
        RunUntil(() => Outside.Prefs.GetString(key) == server.Address);

        var later = Launch(server.Address);
        RunUntil(() => later.loadedTexture != null);
        Assert.Single(server.Asked);
        CalendarPopUp.Info.Copy(null, default);
        Run(0.5f);
        // A pixel of the picture covers 3 by 3 on the screen, so 31 x 20 makes 620 x 9 = 5580
        // pixels of this colour.
        Assert.Equal(31 * 20 * 9, Screen.Paint(scene).Pixels.Count(pixel => pixel == colour));

        File.WriteAllText(Cache, "spoilt");
        later = Launch(server.Address);
        // The unreadable file makes the launch replace the stored address with "x". The next
        // LoadTexture then no longer finds its address there and asks the server a second time.
        RunUntil(() => Outside.Prefs.GetString(key) == "x");
        later.LoadTexture();
        RunUntil(() => Outside.Prefs.GetString(key) == server.Address);
        Assert.Equal(2, server.Asked.Length);
    }

    [Theory]
    [InlineData(true, "151 x 1")]
    [InlineData(false, "no PNG")]
    public void What_is_too_large_or_no_picture_is_a_line_in_the_log_and_the_old_one_stays(bool picture, string said)
    {
        // An old file and an old address are planted first, so the test can see that a refused
        // answer replaces neither.
        File.WriteAllText(Cache, "old");
        Outside.Prefs.SetString(key, "before");
        using var server = LocalServer.Of(picture ? Png(151, 1) : "<html>"u8.ToArray());
        var remote = Launch(server.Address);
        RunUntil(() => log.Exists(line => line.Contains(said)));
        Assert.Equal((null, "old", "before"), (remote.loadedTexture, File.ReadAllText(Cache), Outside.Prefs.GetString(key)));
    }

    [Fact]
    public void Without_addresses_nobody_is_asked_and_with_them_no_frame_waits()
    {
        int asked = 0;
        Outside.Fetch = (_, _) =>
        {
            asked++;
            // This task never completes, so code that blocked on it would hang the frames run
            // below.
            return new TaskCompletionSource<byte[]>().Task;
        };
        Launch("");
        Take(new AdsManager());
        Assert.Equal(0, asked);

        Launch("http://127.0.0.1/never");
        Run(1);
        Assert.Equal(1, asked);
    }
}
