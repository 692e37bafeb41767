namespace Plinder;

/// <summary>Documents and pictures. Unlike the question for the date, these requests forgive nothing.</summary>
public static partial class Web
{
    private const int MostRedirections = 5, PieceLength = 16 * 1024;
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    private static readonly Lazy<HttpClient> strictClient = new(() => Client(new SocketsHttpHandler
    {
        MaxAutomaticRedirections = MostRedirections,
        UseCookies = false,
    }, Timeout.InfiniteTimeSpan));

    /// <summary>None unless the text is the address of a web page: no file, no program.</summary>
    public static Uri? PageAt(string address)
        => Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page : null;

    public static Task<byte[]> Fetch(string address, int mostBytes) => Fetch(address, mostBytes, patience);

    /// <summary>
    /// The whole answer, or a failure: a status that is no success, more bytes than asked for, or a last byte that comes too
    /// late. On another thread from the start.
    /// </summary>
    public static Task<byte[]> Fetch(string address, int mostBytes, TimeSpan within) => Task.Run(async () =>
    {
        var page = PageAt(address) ?? throw new HttpRequestException("The address is none of a web page.");
        using var deadline = new CancellationTokenSource(within);
        try { return await Read(page, mostBytes, deadline.Token); }
        catch (OperationCanceledException e) { throw new TimeoutException("The answer took too long.", e); }
    });

    private static async Task<byte[]> Read(Uri page, int mostBytes, CancellationToken deadline)
    {
        using var answer = await strictClient.Value.GetAsync(page, HttpCompletionOption.ResponseHeadersRead, deadline);
        answer.EnsureSuccessStatusCode();
        await using var body = await answer.Content.ReadAsStreamAsync(deadline);
        using var whole = new MemoryStream();
        var piece = new byte[PieceLength];
        // Counted as it comes: the length that a server announces is only a claim.
        while (await body.ReadAsync(piece, deadline) is > 0 and var count)
        {
            if (whole.Length + count > mostBytes) throw new HttpRequestException($"The answer is longer than {mostBytes} bytes.");
            whole.Write(piece, 0, count);
        }
        return whole.ToArray();
    }
}
