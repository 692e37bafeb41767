using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using System.Net.Http.Headers;
using System.Net.Security;
using System.Runtime.InteropServices;
using System.Security.Cryptography.X509Certificates;

namespace Plinder;

/// <summary>The web, as far as the game needs it.</summary>
public static partial class Web
{
    private static readonly Lazy<HttpClient> dateClient = new(() => Client(new SocketsHttpHandler
    {
        SslOptions = { RemoteCertificateValidationCallback = (_, _, chain, errors) => IsTrusted(chain, errors) },
    }, TimeSpan.FromSeconds(10)));

    /// <summary>On a Linux without OpenSSL the runtime would end the process at the first secure page.</summary>
    private static HttpClient Client(SocketsHttpHandler handler, TimeSpan timeout)
        => !OperatingSystem.IsLinux()
            || NativeLibrary.TryLoad("libssl.so.3", out _) || NativeLibrary.TryLoad("libssl.so.1.1", out _)
            ? new HttpClient(handler) { Timeout = timeout }
            : throw new HttpRequestException("This system has no OpenSSL.");

    /// <summary>
    /// To a clock that is wrong by months every certificate is out of date, and this is the very question: may it be wrong?
    /// So that alone is forgiven. Nothing but a date is read from the answer.
    /// </summary>
    private static bool IsTrusted(X509Chain? chain, SslPolicyErrors errors) => errors == SslPolicyErrors.None
        || errors == SslPolicyErrors.RemoteCertificateChainErrors
        && chain!.ChainStatus.All(fault => fault.Status == X509ChainStatusFlags.NotTimeValid);

    public static void Browse(Uri page)
    {
        try { Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true }); }
        catch (Exception e) when (e is Win32Exception or InvalidOperationException)
        {
            Outside.Log.Warn($"No browser opens {page}: {e.Message}");
        }
    }

    /// <summary>On another thread from the start: looking up a name may block.</summary>
    public static Task<string> AskDate(string address) => Task.Run(async () =>
    {
        using var answer = await dateClient.Value.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        return DateOf(answer.Headers);
    });

    /// <summary>
    /// When the answer was given; empty if it does not say. A cache tells the date on which it fetched the page, and as
    /// "Age" the seconds since then.
    /// </summary>
    public static string DateOf(HttpResponseHeaders headers)
        => headers.Date is { } date ? (date + (headers.Age ?? TimeSpan.Zero)).ToString("R", CultureInfo.InvariantCulture) : "";
}
