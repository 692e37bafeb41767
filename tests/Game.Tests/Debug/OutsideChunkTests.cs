/*
 * Builds towers from pieces that do not come with the game: dropped files, a named file, a folder
 * and a server's list. Each test writes or serves small XML pieces, starts the game with the
 * matching tool and reads the result from Tower, where place 0 is the start and place 1 the first
 * piece above it. Unusable pieces must be passed over without harm to the rest.
 */
using System.Text;

namespace Plinder.Tests;

public class OutsideChunkTests : ToolTest
{
    private string Write(string name, string text)
    {
        // Must come first, because NewFile works out the path from it. WriteAllText makes no
        // folders, so names such as Resources/mine/a.xml rely on NewFile for them.
        Outside.Folder = folder;
        File.WriteAllText(OwnFolder.NewFile(name), text);
        return Path.Combine(folder, name);
    }

    [Fact]
    public void The_first_piece_of_a_drop_stands_above_the_start_and_a_broken_one_changes_nothing()
    {
        Start("chunk");
        var (level, day) = (Level.instance, Tower);
        scene.Find<DropChunkFile>()!.OnFiles([Write("broken.xml", "<level")], default);
        scene.Find<DropChunkFile>()!.OnFiles([Path.Combine(folder, "gone.xml")], default);
        Run(0.05f);
        Assert.Same(level, Level.instance);

        string[] files = [Write("A.txt", Piece(5)), Write("B.XML", Piece(6)), Write("c.xml", Piece(7))];
        scene.Find<DropChunkFile>()!.OnFiles(files, default);
        Run(0.05f);
        // A.txt is no piece and c.xml comes too late, so B.XML, accepted despite its capitals,
        // takes place 1 and the rest of the day stays as it was.
        Assert.Equal([day[0], files[1], .. day[2..]], Tower);
        // Rows are 16 high, so the 6 rows of B.XML make 96.
        Assert.Equal(6 * 16, Level.instance!.chunks[1].getHeight(false));
        Assert.Null(DropChunkFile.GetChunkFile());
    }

    [Fact]
    public void A_piece_may_name_enemies_that_no_day_draws()
    {
        string[] keys = ["walkingWorm", "EnemyOnPath", "WindmillStatic"];
        var named = string.Concat(keys.Select((key, x) => $"""<enemy sx="{x}" sy="0" properties="{key}"/>"""));
        // The active list has to cover the whole piece: 3 enemies and 67 empty cells make 14 times
        // 5, or 70.
        Start("chunk=" + Write("a.xml", $"""<level w="14" h="5"><active>ennemy0:3,-:67</active>{named}</level>"""));
        Assert.Equal(keys, Level.instance!.chunks[1].originalPositions.Select(enemy => enemy.template.Name));
    }

    [Fact]
    public void The_pieces_of_a_folder_take_turns()
    {
        Write("Resources/mine/a.xml", Piece(5));
        Write("Resources/mine/b.xml", Piece(6));
        Write("Resources/mine/broken.xml", "<html/>");
        Start("folder=mine");

        // Two usable pieces alternate, and broken.xml, whose root is not a level, gets no turn.
        Assert.Equal(["mine/a", "mine/b", "mine/a"], Tower[1..4]);
        Assert.Equal(6 * 16, Level.instance!.chunks[2].getHeight(false));
        // Places 1, 30 and 40 fall into the three grades in rising order, although the same two
        // pieces fill them all.
        Assert.Equal(Enum.GetValues<Grade>(), new[] { 1, 30, 40 }.Select(place => Level.instance!.chunks[place].grade));
    }

    [Fact]
    public void Of_the_servers_list_only_sound_pieces_with_plain_names_are_asked_for_and_stacked()
    {
        using var list = LocalServer.Of("good  jump_0 ../up /root a?b=c gone html dtd stranger good v1/deep\n"u8.ToArray());
        // The 404 answer carries a sound piece as its body, so only the status can keep gone out
        // of the tower.
        using var failing = new LocalServer(Encoding.ASCII.GetBytes("HTTP/1.1 404 No\r\nConnection: close\r\n\r\n" + Piece(4)));
        var pieces = new Dictionary<string, string>
        {
            ["good"] = Piece(4),
            ["deep"] = Piece(5),
            ["html"] = "<html/>",
            ["dtd"] = """<!DOCTYPE level [<!ENTITY e "1">]>""" + Piece(4),
            ["stranger"] = Piece(4, """<enemy properties="nobody"/>"""),
        };
        var asked = new List<string>();
        Outside.Fetch = (address, most) =>
        {
            // The list itself travels over the real connection; only the pieces are answered from
            // the dictionary.
            if (address.Contains("items.php")) return Web.Fetch(address, most);
            asked.Add(Path.GetFileNameWithoutExtension(new Uri(address).AbsolutePath));
            return pieces.TryGetValue(asked[^1], out var text)
                ? Task.FromResult(Encoding.UTF8.GetBytes(text))
                : Web.Fetch(failing.Address, most);
        };
        Set($"LEVEL_SERVER_ADDRESS = {list.Address}");
        Begin("server");
        RunUntil(() => OnlineLevel.allLevelsLoaded);
        Run(1);

        Assert.Equal(["GET /thing/dev/plinder/items.php?t=1663128000 HTTP/1.1"], list.Asked);
        // Names that climb, start at the root or carry a query are not requested, and the second
        // good is dropped. Only the last part of a path is noted, so v1/deep appears as deep.
        Assert.Equal(["good", "gone", "html", "dtd", "stranger", "deep"], asked);
        Assert.Equal(["Chunk_0", "server/good", "server/v1/deep"], Tower);
    }

    [Fact]
    public void Without_a_server_the_wait_still_ends()
    {
        Start("server");
        // A missing address must count as finished loading, or a game waiting for the list would
        // never go on.
        Assert.True(OnlineLevel.allLevelsLoaded);
        Assert.Contains("Error loading level list LEVEL_SERVER_ADDRESS is not set", log);
    }
}
