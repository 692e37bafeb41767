using System.Buffers.Binary;
using System.Diagnostics;
using System.IO.Compression;

namespace Plinder.Tests;

/// <summary>The tests that open the real window, on a virtual screen.</summary>
public class WindowTests : IDisposable
{
    private class OnAVirtualScreenAttribute : TheoryAttribute
    {
        public OnAVirtualScreenAttribute()
        {
            bool there = (Environment.GetEnvironmentVariable("PATH") ?? "")
                .Split(':')
                .Any(p => File.Exists(Path.Combine(p, "Xvfb")));
            if (!there) Skip = "Xvfb is not installed";
        }
    }

    /// <summary>Some machines have the screen, but none of the libraries that draw on it.</summary>
    private sealed class DrawnOnAVirtualScreenAttribute : OnAVirtualScreenAttribute
    {
        private static readonly Lazy<string?> missing = new(() =>
        {
            string[] show = ["dotnet", BuiltProgram.File, "--window", "--frames", "1"];
            var (_, said) = BuiltProgram.Run(WithScreenIn(AppContext.BaseDirectory, show));
            return said.Contains("needs OpenGL") ? said.Trim() : null;
        });

        public DrawnOnAVirtualScreenAttribute() => Skip ??= missing.Value;
    }

    /// <summary>
    /// Runs a command with a screen of its own. The script xvfb-run may wait forever on a busy machine: it misses the signal of a
    /// server that is ready too soon.
    /// </summary>
    private const string OnAScreen = """
        number=$(mktemp)
        Xvfb -displayfd 1 -screen 0 ${SCREEN:-800x1200}x24 > "$number" 2> /dev/null &
        server=$!
        until test -s "$number"; do kill -0 $server && sleep 0.1 || exit 3; done
        DISPLAY=:$(cat "$number") "$@"
        code=$?
        kill $server
        rm "$number"
        exit $code
        """;

    /// <summary>Beside the tests, since one runs a script from it: some machines run nothing that is temporary.</summary>
    private readonly DirectoryInfo folder =
        Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, Path.GetRandomFileName()));

    public void Dispose() => folder.Delete(recursive: true);

    private string In(string file) => Path.Combine(folder.FullName, file);

    private ProcessStartInfo WithScreen(params string[] command) => WithScreenIn(folder.FullName, command);

    private static ProcessStartInfo WithScreenIn(string folder, params string[] command)
        => new("sh", ["-c", OnAScreen, "sh", .. command]) { WorkingDirectory = folder };

    [DrawnOnAVirtualScreen]
    [InlineData("--scene", "TestCard")]
    [InlineData("--day", "2021-03-07")]
    public void The_window_shows_what_is_painted_without_one(string what, string which)
    {
        string[] wanted = [BuiltProgram.File, what, which, "--at", "20", "--size", "640x1138", "--pictures"];
        Run(new ProcessStartInfo("dotnet", [.. wanted, In("painted")]));
        Run(WithScreen(["dotnet", .. wanted, In("window"), "--window"]));

        var painted = Pixels(In("painted/0020.png"));
        var window = Pixels(In("window/0020.png"));
        Assert.Equal(painted.Length, window.Length);
        int same = painted.Zip(window).Count(pair => Math.Abs(pair.First - pair.Second) <= 2);
        Assert.InRange(same / (float)painted.Length, 0.998f, 1);      // the lowest row is cut by a hair
    }

    [DrawnOnAVirtualScreen]
    [InlineData("1200x500")]
    [InlineData("500x1200")]
    public void It_opens_whole_on_a_screen_of_any_shape(string screen)
    {
        var start = WithScreen(
            "dotnet", BuiltProgram.File, "--window", "--scene", "TestCard", "--at", "1", "--pictures", In("window"));
        start.Environment["SCREEN"] = screen;
        Run(start);
        var picture = PngReader.Read(File.ReadAllBytes(In("window/0001.png")), 2000, 2000);
        var sides = Array.ConvertAll(screen.Split('x'), int.Parse);
        Assert.True(picture.Width < sides[0] && picture.Height < sides[1], $"{picture.Width} x {picture.Height}");
        Assert.Equal(16 / 9f, picture.Height / (float)picture.Width);
    }

    [DrawnOnAVirtualScreen]
    [InlineData("space")]
    public void A_first_launch_gets_from_the_title_into_a_tower(string press)
    {
        File.WriteAllText(In("saved.remote.txt"), "DATE_CHECK_ADDRESS =\n");
        File.WriteAllText(In("taps.txt"), $"60 {press}\n120 {press}\n180 {press}\n");
        var (code, said) = BuiltProgram.Run(WithScreen(
            "dotnet", BuiltProgram.File, "--window", "--size", "180x320", "--scene", TitleScreen.Name,
            "--saved", In("saved.json"), "--taps", In("taps.txt"), "--frames", "330", "--loud"));
        Assert.True(code == 0, said);
        Assert.Contains("level_start", said);
    }

    /// <summary>Whoever starts the tests with nohup makes all that they start deaf to the first.</summary>
    [DrawnOnAVirtualScreen]
    [InlineData("HUP")]
    [InlineData("TERM")]
    public void A_closed_terminal_and_a_logout_close_it_like_its_button(string signal)
    {
        File.WriteAllText(In("saved.remote.txt"), "DATE_CHECK_ADDRESS =\n");
        string play = $"""
            env --default-signal dotnet "$PROGRAM" --size 180x320 --day 2021-03-07 --saved saved.json --loud 2> log.txt &
            until grep -q level_start log.txt; do kill -0 $! && sleep 0.1 || exit 3; done
            kill -{signal} $! && wait $!
            """;
        Run(WithScreen("sh", "-c", play), In("log.txt"));
    }

    /// <summary>
    /// Who closes the box, and the game later, is asked again; who closes the game while the box still stands there is not. Either
    /// makes room before he closes the last one. Errors go to a full disk as well.
    /// </summary>
    [DrawnOnAVirtualScreen]
    [InlineData(2, "test -e asked && rmdir saved.json.new", "test -e saved.json.new && (sleep 1; kill $PPID) &")]
    [InlineData(1, "", "kill $PPID; sleep 2; rmdir saved.json.new")]
    public void Where_the_disk_refuses_a_box_asks_for_room_before_anything_is_lost(int times, string first, string then)
    {
        File.WriteAllText(In("saved.remote.txt"), "DATE_CHECK_ADDRESS =\n");
        Directory.CreateDirectory(In("saved.json.new"));        // in the way
        File.WriteAllText(In("zenity"), $"""
            #!/bin/sh
            {first}
            echo "$@" >> asked
            {then}
            """);
        const string play = """
            chmod +x zenity
            PATH=$PWD:$PATH
            exec dotnet "$PROGRAM" --size 180x320 --day 2021-03-07 --saved saved.json 2> /dev/full
            """;
        Run(WithScreen("sh", "-c", play));
        Assert.Equal(times, File.ReadLines(In("asked")).Count(line => line.Contains($"saved in {folder}")));
        Assert.Contains("210307", File.ReadAllText(In("saved.json")));
    }

    /// <summary>Here the box stays open for as long as there is a log, in which its own complaints would only confuse.</summary>
    [OnAVirtualScreen]
    [InlineData("zenity")]
    public void Who_starts_it_wrongly_from_a_script_need_not_close_the_box_before_the_script_goes_on(string box)
    {
        File.WriteAllText(In(box), """
            #!/bin/sh
            echo "Can't open display" >&2
            echo "$@" > shown
            while test -e log.txt; do sleep 0.1; done
            """);
        string start = $"""
            chmod +x {box}
            PATH=$PWD:$PATH
            dotnet "$PROGRAM" --day never 2> log.txt
            test $? = 2 && until test -s shown; do sleep 0.1; done
            """;
        Run(new ProcessStartInfo("sh", ["-c", start]) { WorkingDirectory = folder.FullName }, In("log.txt"));
        Assert.EndsWith(Assert.Single(File.ReadLines(In("log.txt"))), File.ReadAllText(In("shown")).Trim());
    }

    [OnAVirtualScreen]
    [InlineData("DISPLAY=", "a screen")]
    [InlineData("MESA_GL_VERSION_OVERRIDE=2.1", "OpenGL 3.3")]
    public void One_line_says_what_the_machine_lacks(string machine, string lacks)
    {
        var (code, said) = BuiltProgram.Run(
            WithScreen("env", machine, "dotnet", BuiltProgram.File, "--window", "--frames", "1"));
        Assert.Equal(1, code);
        Assert.Contains($"needs {lacks}", Assert.Single(said.Trim().Split('\n')));
    }

    /// <param name="log">Where the game writes its own, if it is not what the command says.</param>
    private static void Run(ProcessStartInfo command, string? log = null)
    {
        var (code, said) = BuiltProgram.Run(command);
        if (code == 0) return;
        if (File.Exists(log)) said += string.Join('\n', File.ReadLines(log).TakeLast(30));
        Assert.Fail($"It ended with {code}, and its last words are: {said}");
    }

    /// <summary>Our own pictures: unfiltered rows in one packed piece.</summary>
    private static byte[] Pixels(string file)
    {
        var bytes = File.ReadAllBytes(file);
        int at = bytes.AsSpan().IndexOf("IDAT"u8), length = BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at - 4));
        using var rows = new ZLibStream(new MemoryStream(bytes, at + 4, length), CompressionMode.Decompress);
        var all = new MemoryStream();
        rows.CopyTo(all);
        return all.ToArray();
    }
}
