/*
 * Starts the built program as a separate process and checks its exit code and what it said.
 * Command splits the switches and makes a fresh temporary folder the working directory, so
 * relative names such as s.json land there. BuiltProgram.Run hands back code and output together,
 * and Dispose removes the folder with whatever the run left in it.
 */
using System.Diagnostics;

namespace Plinder.Tests;

/// <summary>How the program starts and ends where files or libraries are not as it wants them.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("plinder-program").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private ProcessStartInfo Command(string switches)
        => new("dotnet", [BuiltProgram.File, .. switches.Split(' ')]) { WorkingDirectory = folder };

    [Theory]
    [InlineData("--frames 1 --taps .", 2)]
    [InlineData("--at 1 --pictures look --size 100000x100000", 2)]
    [InlineData("--frames 1 --saved file/s.json", 1)]
    public void What_goes_wrong_takes_a_line_and_is_no_success(string switches, int code)
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");        // no folder can be made here, whoever asks
        var end = BuiltProgram.Run(Command(switches));
        Assert.Equal(code, end.Code);
        Assert.Single(end.Said.Trim().Split('\n'));
    }

    [Fact]
    public void A_home_in_which_nothing_can_be_made_does_not_end_it()
    {
        var command = Command("--frames 1 --saved s.json");
        command.Environment["HOME"] = "/dev/null";
        // An inherited XDG_DATA_HOME could still name a usable folder, and then the spoilt HOME
        // would prove nothing.
        command.Environment.Remove("XDG_DATA_HOME");
        Assert.Equal((0, ""), BuiltProgram.Run(command));
    }

    [Fact]
    public void A_second_copy_leaves_the_saved_file_alone()
    {
        // Held with FileShare.None until the method ends, this lock plays the part of the first
        // copy while the program runs.
        using var first = new FileStream(Path.Combine(folder, "s.lock"), FileMode.Create, FileAccess.Write, FileShare.None);
        var (code, said) = BuiltProgram.Run(Command("--frames 1 --saved s.json"));
        Assert.Equal(2, code);
        Assert.Contains("running already", said);
        Assert.False(File.Exists(Path.Combine(folder, "s.json")));
    }
}
