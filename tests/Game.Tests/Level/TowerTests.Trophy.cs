/*
 * Plays the level scene at its trophy and at its top, and checks the stored result, the shared
 * picture and the walls there. The tests call Start, put things by hand where they need them, and
 * run frames when the game needs time to react. Player, ShareScreen and FireworksManager are
 * reached through static instances, so a test must start its scene before it touches them.
 */
namespace Plinder.Tests;

public partial class TowerTests
{
    [Fact]
    public void The_trophy_writes_gold_once_and_never_lowers_a_result()
    {
        PremiumCheckpoint.Activate();
        var scene = Start(day);
        Win(asksForFruit: true);
        Assert.Equal((3, 1), (Outside.Prefs.GetInt(key), Outside.Prefs.GetInt("gb")));

        // A win writes 3, so a stored 4 would drop to 3 if the second win overwrote it.
        PlayerPrefsUtil.SetInt(key, 4);
        scene = Start(day);
        Win(asksForFruit: false);
        Assert.Equal(4, Outside.Prefs.GetInt(key));

        // Uses the captured scene variable, so it acts on whichever scene Start returned last. The
        // assertion after the loop tells a real start of the beam from 60 frames run out.
        void Win(bool asksForFruit)
        {
            var trophy = scene.Find<Trophy>(alsoInactive: true)!;
            Player.instance!.Position = trophy.Position + new Vector2(16, 10);
            for (int i = 0; i < 60 && !Player.instance.beaming; i++) scene.RunFrame();
            Assert.True(Player.instance.beaming);
            Frames(scene, 300);
            Assert.True(FireworksManager.instance!.ready);
            Assert.Equal(asksForFruit, trophy.fruitWords.Active);
        }
    }

    [Fact]
    public void A_picture_that_could_not_be_saved_is_told_as_such()
    {
        var scene = Start(day);
        // The save is meant to fail here, so what the log writes is dropped.
        scene.Log.Write = _ => { };
        Outside.Folder = Path.Combine(Path.GetTempPath(), "plinder-no-such-folder");
        ShareScreen.instance!.ShareScreenshot("");
        Assert.Equal(Texts.Get("share.failed"), ShareScreen.instance.Object.GetInChildren<Label>()?.Text);
    }

    [Fact]
    public void A_picture_of_the_win_goes_to_the_players_folder_and_a_sign_says_where()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            PremiumCheckpoint.Activate();
            var scene = Start(day);
            Outside.Folder = folder.FullName;
            var trophy = scene.Find<Trophy>(alsoInactive: true)!;
            Player.instance!.Position = trophy.Position + new Vector2(16, 10);
            Frames(scene, 330);
            var flash = ScreenFlash.instance!;
            flash.flashScreen();
            Frames(scene, 5);
            AssertInNoPicture(trophy.share, trophy.fruitWords, scene.Find("icon.again")!, flash.Object);
            AssertWhole(trophy.characterRenderer.Object);
            AssertWhole(scene.Find<SpeedrunWatch>()!.Object.GetInChildren<Panel>()!.Object);
            var place = trophy.share.Position - GameCamera.instance!.Position;
            // Turns a place relative to the camera into a fraction of the view: the centre gives
            // (0.5, 0.5), a quarter of the width to the right gives 0.75.
            scene.Pointer.Press(place / new Vector2(Camera.Width, 2 * scene.Drawing.HalfHeight) + new Vector2(0.5f));
            Frames(scene, 3);
            scene.Pointer.Release();
            Frames(scene, 3);
            var file = Assert.Single(folder.GetFiles("Plinder_*.png"));
            var message = File.ReadAllLines(Path.ChangeExtension(file.FullName, "txt"));
            Assert.Equal(["Just beat 03/07/2021 in Halvern's #Plinder!"], message);
            Assert.Contains(file.Name, scene.Find<ShareScreen>()!.Object.GetInChildren<Label>()!.Text);
            Assert.True(FireworksManager.instance!.ready, "the press led nowhere else");
        }
        finally { folder.Delete(recursive: true); }

        // Grabs the picture with and without the buttons' renderers and wants equal pixels. No
        // frame runs in between, so nothing else can make the two differ.
        static void AssertInNoPicture(params SceneObject[] buttons)
        {
            var picture = ShareScreen.instance!.GrabScreen();
            foreach (var button in buttons) button.GetInChildren<Renderer>()!.Visible = false;
            Assert.Equal(picture.Pixels, ShareScreen.instance.GrabScreen().Pixels);
            foreach (var button in buttons) button.GetInChildren<Renderer>()!.Visible = true;
        }

        // The frame hides no part of it.
        static void AssertWhole(SceneObject item)
        {
            // Counts the item's rows before and after the overlay is switched off; a lower first
            // count means that the frame covers some of them.
            int framed = RowsWith(item);
            ShareScreen.instance!.EnableOverlay(false);
            Assert.Equal(RowsWith(item), framed);
            ShareScreen.instance.EnableOverlay(true);
        }

        // Counts the picture rows that change when the item is gone: if only rows 10 to 19 differ,
        // the result is 10.
        static int RowsWith(SceneObject item)
        {
            var picture = ShareScreen.instance!.GrabScreen();
            item.Active = false;
            var without = ShareScreen.instance.GrabScreen();
            item.Active = true;
            return Enumerable.Range(0, picture.Height).Count(row => !RowOf(picture, row).SequenceEqual(RowOf(without, row)));
        }

        // Pixels lie row by row: at a width of 100, row 2 is the slice from 200 to 299.
        static Span<Rgba> RowOf(Picture picture, int row) => picture.Pixels.AsSpan(row * picture.Width, picture.Width);
    }

    [Fact]
    public void A_shared_picture_lies_among_the_players_own_and_no_sign_misses_letters()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            Start(day);
            Outside.Folder = folder.CreateSubdirectory("李雷").FullName;
            ShareScreen.instance!.ShareScreenshot("");
            var file = Assert.Single(folder.GetFiles("李雷/Plinder_*.png"));
            // The sign gives the bare file name, so the folder's Chinese characters never reach
            // the label.
            Assert.Equal(file.Name, Sign());

            // Once Pictures is set it takes precedence over Folder, and the sign names the album
            // instead of the file.
            Outside.Pictures = folder.FullName;
            ShareScreen.instance.ShareScreenshot("");
            Assert.Single(folder.GetFiles("Plinder/Plinder_*.png"));
            Assert.Equal("Pictures/Plinder", Sign());
        }
        finally { folder.Delete(recursive: true); }

        // A second share can leave two signs among the children, so the last one is read.
        static string? Sign()
            => ShareScreen.instance!.Object.Children.Last(child => child.Name == "where").GetInChildren<Label>()?.Text;
    }

    [Fact]
    public void Nobody_flies_out_of_the_tower_over_its_top()
    {
        var scene = Start(day);
        TutorialSystem.SetAllTutorialsCompleted(true);
        var player = Player.instance!;
        player.firstJump = true;
        var top = scene.FindAll<FinalChunk>(alsoInactive: true).Single().Object.GetInParents<TileMap>()!;
        top.Object.Active = true;
        // Starts 20 units under the upper edge: a map 20 tiles high gives 20 * 16 - 20 = 300.
        player.Position = top.Position + new Vector2(30, top.height * 16 - 20);
        for (int frame = 0; frame < 120; frame++)
        {
            if (frame % 10 == 0) player.rb.Velocity = new Vector2(-115, 350);
            scene.RunFrame();
        }
        Assert.InRange(player.Position.X, 16, 208);
    }
}
