using System.ComponentModel;
using System.Diagnostics;

namespace Plinder;

/// <summary>The web, as far as the game needs it.</summary>
public static class Web
{
    private static readonly Lazy<HttpClient> client = new(() => new HttpClient { Timeout = TimeSpan.FromSeconds(10) });

    public static void Browse(Uri page)
    {
        try { Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true }); }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException) { Outside.Log.Warn($"No browser opens {page}: {e.Message}"); }
    }

    /// <summary>On another thread from the start: looking up a name may block.</summary>
    public static Task<string> AskDate(string address) => Task.Run(async () =>
    {
        using var answer = await client.Value.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        return answer.Headers.TryGetValues("Date", out var values) ? values.First() : "";
    });
}
