using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Plinder;

/// <summary>What the game fetches, and how much of it. A routine waits for the task; no frame does.</summary>
public static class Downloads
{
    private const int LongestDocument = 32 * 1024, LongestPicture = 1024 * 1024;

    public static async Task<string> Text(string address)
        => Encoding.UTF8.GetString(await Outside.Fetch(address, LongestDocument).ConfigureAwait(false));

    public static Task<Picture> Picture(string address, int mostWidth, int mostHeight)
    {
        var file = Outside.Fetch(address, LongestPicture);
        return Task.Run(async () => PngReader.Read(await file, mostWidth, mostHeight));
    }

    /// <summary>Waits for a document. It is read only if it has come, and holds nothing but plain markup.</summary>
    public static IEnumerator<Wait> ReadWhenValid(Task<string> request, Action<string> read)
    {
        yield return Wait.Until(() => request.IsCompleted);
        if (request.IsCompletedSuccessfully && TextValidator.isValid(request.Result)) read(request.Result);
    }

    /// <summary>Refuses a document type, by which a text could name files or grow without end.</summary>
    public static XDocument ParseXml(string text)
    {
        using var reader = XmlReader.Create(
            new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader);
    }

    /// <summary>Why a request has failed, in a line.</summary>
    public static string ErrorOf(Task request) => request.Exception?.InnerException?.Message ?? "The request was given up.";
}
