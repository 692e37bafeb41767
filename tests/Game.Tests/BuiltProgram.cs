using System.Diagnostics;

namespace Plinder.Tests;

/// <summary>The game as a process of its own, for what only the program does.</summary>
public static class BuiltProgram
{
    public static string File { get; } = Path.Combine(
        AppContext.BaseDirectory.Replace(Path.Combine("tests", "Game.Tests"), Path.Combine("src", "Plinder")), "Plinder.dll");

    /// <summary>Runs a command to its end: how it ended, and what it wrote to the error stream.</summary>
    public static (int Code, string Said) Run(ProcessStartInfo command)
    {
        command.RedirectStandardError = true;
        command.Environment["LC_ALL"] = "C";        // the tests read what it says in English
        command.Environment["PROGRAM"] = File;      // for scripts, whatever signs its path has
        // Who calls .NET by its full path need not have it among his commands.
        var dotnet = Path.GetDirectoryName(Environment.ProcessPath);
        command.Environment["PATH"] = dotnet + Path.PathSeparator + command.Environment["PATH"];
        using var process = Process.Start(command)!;
        var said = process.StandardError.ReadToEndAsync();
        if (!process.WaitForExit(TimeSpan.FromMinutes(2))) process.Kill(entireProcessTree: true);
        process.WaitForExit();
        return (process.ExitCode, said.Result);
    }
}
