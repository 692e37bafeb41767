/*
 * Speaks just enough SMTP to let a mail client log in and deliver, while recording each line it
 * reads. The constructor makes the certificate, opens the port and starts Serve on another thread,
 * which takes one client and answers until that client hangs up. Heard can be read meanwhile,
 * since both sides lock the same buffer.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Plinder.Tests;

/// <summary>
/// A mail server on this machine for one visit. It has signed its own certificate, and notes all that it is told.
/// </summary>
public sealed class LocalMailServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port, so Port tells the real one only after Start.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly StringBuilder heard = new();

    public LocalMailServer(bool encrypts)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        using var signed = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        // Loading the exported bytes gives a certificate with its own private key, which outlives
        // the two objects disposed here. It must be set before Serve starts, as STARTTLS uses it.
        Certificate = X509CertificateLoader.LoadPkcs12(signed.Export(X509ContentType.Pkcs12), null);
        listener.Start();
        _ = Task.Run(() => Serve(encrypts));
    }

    public X509Certificate2 Certificate { get; }
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;
    public string Heard { get { lock (heard) return heard.ToString(); } }

    private void Serve(bool encrypts)
    {
        using var client = listener.AcceptTcpClient();
        Stream line = client.GetStream();
        var reader = new StreamReader(line);
        Say("220 here");
        // Hear gives null once the client has closed the line, which ends the loop; QUIT alone
        // does not.
        while (Hear() is { } command)
            switch (command.Split(' ')[0])
            {
                case "EHLO": Say((encrypts ? "250-here\r\n250-STARTTLS" : "250-here") + "\r\n250 AUTH LOGIN"); break;
                case "STARTTLS":
                    Say("220 go on");
                    var secure = new SslStream(line);
                    secure.AuthenticateAsServer(Certificate);
                    // Say and Hear use these two variables, so replacing both moves all further
                    // talk onto the encrypted stream. The 220 before it still goes out in the
                    // clear.
                    reader = new StreamReader(line = secure);
                    break;
                case "AUTH":
                    Say("334 UGFzc3dvcmQ6");
                    // Any answer is accepted; reading it is what puts the encoded password into
                    // Heard.
                    Hear();
                    Say("235 welcome");
                    break;
                case "DATA":
                    Say("354 go on");
                    while (Hear() is not (null or ".")) { }
                    Say("250 taken");
                    break;
                case "QUIT": Say("221 bye"); break;
                default: Say("250 good"); break;
            }

        void Say(string text) => line.Write(Encoding.ASCII.GetBytes(text + "\r\n"));

        string? Hear()
        {
            var text = reader.ReadLine();
            lock (heard) heard.AppendLine(text);
            return text;
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        Certificate.Dispose();
    }
}
