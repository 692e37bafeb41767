namespace Plinder;

/// <summary>A game that may be recommended: where to get it, and its picture.</summary>
public sealed class AdUnit : Component
{
    /// <summary>What a window can hold.</summary>
    private const int mostWidth = 168, mostHeight = 240;

    public string url = "", imageUrl = "";
    /// <summary>By these a phone knows whether it has the game.</summary>
    public string? urlScheme, packageName;
    public Picture? image;
    private Routine? loading;

    public void Init(string url, string imageUrl) => (this.url, this.imageUrl) = (url, imageUrl);

    /// <summary>Unless the picture is there, or on its way.</summary>
    public void Load()
    {
        if (image == null && loading is not { Done: false })
            loading = StartRoutine(LoadImage(Downloads.Picture(imageUrl, mostWidth, mostHeight)));
    }

    private IEnumerator<Wait> LoadImage(Task<Picture> request)
    {
        yield return Wait.Until(() => request.IsCompleted);
        if (request.IsCompletedSuccessfully) image = request.Result;
        else Scene.Log.Line("WWW ERROR");
    }
}
