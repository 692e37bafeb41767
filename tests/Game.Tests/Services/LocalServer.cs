/*
 * Listens on a loopback port and sends fixed bytes to whoever connects, in plain HTTP or, given a
 * certificate, over TLS. The constructor starts a background loop that accepts clients and hands
 * them to Answer, which notes the first request line, skips the headers and writes the reply. The
 * token in ended stops the loop, pending reads and stalled answers on Dispose.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Plinder.Tests;

/// <summary>A web server on this machine that answers every request with the same bytes, sound or not.</summary>
public sealed class LocalServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free one. The real number is known after Start, so Address is
    /// built after it.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource ended = new();
    private readonly List<string> asked = [];

    /// <summary>One that stalls keeps the line open after its last byte. One with a certificate speaks HTTPS.</summary>
    public LocalServer(byte[] answer, bool stalls = false, X509Certificate2? certificate = null)
    {
        listener.Start();
        Address = $"{(certificate == null ? "http" : "https")}://{listener.LocalEndpoint}/thing";
        // Answer is not awaited, so a stalled client does not keep the next one from being
        // accepted.
        _ = Task.Run(async () =>
        {
            while (true) _ = Answer(await listener.AcceptTcpClientAsync(ended.Token), answer, stalls, certificate);
        });
    }

    /// <summary>
    /// No Content-Length is sent: the closing connection marks the end of the body.
    /// </summary>
    public static LocalServer Of(byte[] body, X509Certificate2? certificate = null)
        => new([.. Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n"), .. body], certificate: certificate);

    public string Address { get; }

    /// <summary>The first line of each request.</summary>
    public string[] Asked { get { lock (asked) return [.. asked]; } }

    private async Task Answer(TcpClient client, byte[] answer, bool stalls, X509Certificate2? certificate)
    {
        using var line = client;
        await using Stream stream = certificate == null ? line.GetStream() : new SslStream(line.GetStream());
        if (stream is SslStream secure) await secure.AuthenticateAsServerAsync(certificate!);
        var request = new StreamReader(stream);
        if (await request.ReadLineAsync(ended.Token) is not { } first) return;
        // Answers run on pool threads while a test reads Asked, so both take the lock, and Asked
        // hands out a copy.
        lock (asked) asked.Add(first);
        while (await request.ReadLineAsync(ended.Token) is { Length: > 0 }) { }
        await stream.WriteAsync(answer, ended.Token);
        if (stalls) await Task.Delay(Timeout.Infinite, ended.Token);
    }

    public void Dispose()
    {
        ended.Cancel();
        listener.Dispose();
    }
}
