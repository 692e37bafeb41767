using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Plinder.Chunks;

/// <summary>
/// Spreads work over the cores. The game's state is static, so each core gets a process and not a thread: this tool once
/// more, with a command that calls <see cref="Serve"/>. Tasks and answers travel as JSON, a line each.
/// </summary>
static class Workers
{
    /// <summary>They wait for the next call with their command: to start one costs seconds. They end with this process.</summary>
    static readonly ConcurrentDictionary<string, ConcurrentBag<Process>> resting = [];

    /// <summary>Hands each task to the next free worker. The answers come as they are ready, one at a time.</summary>
    /// <param name="command">The arguments that make this tool a worker.</param>
    public static void Map<TTask, TAnswer>(string[] command, IEnumerable<TTask> tasks, int jobs, Action<TTask, TAnswer> answered)
    {
        var waiting = new ConcurrentQueue<TTask>(tasks);
        var workers = Enumerable.Range(0, Math.Min(jobs, waiting.Count));
        Task.WaitAll([.. workers.ToList().Select(_ => Task.Factory.StartNew(Feed, TaskCreationOptions.LongRunning))]);

        void Feed()
        {
            var rested = resting.GetOrAdd(string.Join(' ', command), _ => []);
            if (!rested.TryTake(out var worker)) worker = Start(command);
            while (waiting.TryDequeue(out var task))
            {
                worker.StandardInput.WriteLine(JsonSerializer.Serialize(task));
                var line = worker.StandardOutput.ReadLine()
                    ?? throw new InvalidOperationException($"a worker broke down over {task}");
                lock (waiting) answered(task, JsonSerializer.Deserialize<TAnswer>(line)!);
            }
            rested.Add(worker);
        }
    }

    /// <summary>The life of a worker. What the work itself prints goes to the error stream.</summary>
    public static int Serve<TTask, TAnswer>(Func<TTask, TAnswer> work)
    {
        var answers = Console.Out;
        Console.SetOut(Console.Error);
        while (Console.ReadLine() is { } line)
            answers.WriteLine(JsonSerializer.Serialize(work(JsonSerializer.Deserialize<TTask>(line)!)));
        return 0;
    }

    /// <summary>Takes "--jobs N" out of the arguments; without it, all cores work.</summary>
    public static int TakeJobs(ref string[] args)
    {
        int at = Array.IndexOf(args, "--jobs");
        if (at < 0) return Environment.ProcessorCount;
        if (!int.TryParse(args.ElementAtOrDefault(at + 1), out int jobs) || jobs < 1)
            throw new UsageException("--jobs needs a number from 1");
        args = [.. args[..at], .. args[(at + 2)..]];
        return jobs;
    }

    static Process Start(string[] command)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Workers).Assembly.Location, .. command])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        return Process.Start(start)!;
    }
}
