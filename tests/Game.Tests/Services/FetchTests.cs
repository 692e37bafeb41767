/*
 * Checks that Web.Fetch returns a complete answer or fails, with LocalServer supplying sound,
 * broken, stalled and untrusted replies over real connections. Most tests share a limit of 8 bytes
 * and an ample time of 20 seconds, so that a failure comes from the reply and not from the clock.
 * Asked on the server shows how far a request got.
 */
using System.Net;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Plinder.Tests;

public class FetchTests
{
    private const int limit = 8;
    private static readonly TimeSpan ample = TimeSpan.FromSeconds(20);

    /// <summary>
    /// Eight bytes just fit and nine fail, whether their length is announced or not. Four bytes
    /// where eight were promised fail too. The redirect points back to its own address, so
    /// following it has to stop somewhere: the test allows at most six requests.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n12345678", "12345678")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n123456789", null)]
    [InlineData("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n123456789", null)]         // too long, and does not say so
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n1234", null)]
    [InlineData("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", null)]
    [InlineData("HTTP/1.1 302 Found\r\nLocation: /thing\r\nConnection: close\r\n\r\n", null)]
    [InlineData("who is there?\r\n\r\n", null)]
    public async Task Only_a_whole_answer_within_the_limit_counts(string answer, string? expected)
    {
        using var server = new LocalServer(Encoding.ASCII.GetBytes(answer));
        var request = Web.Fetch(server.Address, limit, ample);
        var error = await Record.ExceptionAsync(() => request);
        Assert.Equal(expected, error == null ? Encoding.ASCII.GetString(await request) : null);
        Assert.False(error is TimeoutException);
        Assert.InRange(server.Asked.Length, 1, 6);
    }

    [Theory]
    [InlineData("")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n1234")]
    public async Task A_server_that_stalls_is_given_up(string said)
    {
        using var server = new LocalServer(Encoding.ASCII.GetBytes(said), stalls: true);
        // If Fetch ignored its own 0.2 seconds, the outer token would end the wait after 20 with a
        // cancellation, which is not a TimeoutException, so the test would fail and not hang.
        await Assert.ThrowsAsync<TimeoutException>(() =>
            Web.Fetch(server.Address, limit, TimeSpan.FromSeconds(0.2)).WaitAsync(new CancellationTokenSource(ample).Token));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]        // that its dates are forgiven must not forgive the rest
    public async Task A_server_that_vouches_for_itself_is_asked_nothing(int daysLeft)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=stranger", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // The certificate names the loopback address, so the host matches and what remains wrong
        // is that nobody else vouches for it, plus, at -1, that it ran out a day ago.
        names.AddIpAddress(IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        using var made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-2), DateTimeOffset.UtcNow.AddDays(daysLeft));
        using var certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
        using var server = LocalServer.Of([], certificate);

        foreach (var asking in new Task[] { Web.Fetch(server.Address, limit, ample), Web.AskDate(server.Address) })
            Assert.IsType<AuthenticationException>((await Assert.ThrowsAsync<HttpRequestException>(() => asking)).InnerException);
        // The handshake fails before a request line is sent, so the server has noted nothing.
        Assert.Empty(server.Asked);
    }

    [Fact]
    public async Task A_server_that_is_gone_and_an_address_that_is_no_page_fail()
    {
        var server = LocalServer.Of([]);
        server.Dispose();
        // The three addresses are a port nobody listens on any more, a file that does exist, and a
        // relative name. With int.MaxValue as the limit, size cannot be the reason for failing.
        foreach (var address in new[] { server.Address, new Uri(typeof(Web).Assembly.Location).AbsoluteUri, "thing" })
            await Assert.ThrowsAsync<HttpRequestException>(() => Web.Fetch(address, int.MaxValue, ample));
    }
}
