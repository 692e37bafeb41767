namespace Plinder;

/// <summary>
/// A picture in the about window that can be changed without a new release. It is fetched when its address has changed, and
/// kept in the game's folder for later launches.
/// </summary>
public sealed class LoadAndStoreRemoteTexture : Component
{
    /// <summary>The setting, and the saved key that tells whose picture the file holds.</summary>
    public const string REMOTE_TEXTURE_ADDRESS_STRING = "REMOTE_TEXTURE_ADDRESS";
    public const string DEFAULT_REMOTE_TEXTURE_ADDRESS = "", REMOTE_TEXTURE_FILENAME = "RemoteTexture.png";
    /// <summary>The room that the about window can spare.</summary>
    public const int MostWidth = 150, MostHeight = 120;
    private const string neverFetched = "-", fileLost = "x";

    public static LoadAndStoreRemoteTexture? instance;

    /// <summary>A download has succeeded since the launch.</summary>
    public bool isTextureLoaded;
    public Picture? loadedTexture;
    /// <summary>Where it is shown, while that window is open.</summary>
    public PictureRenderer? loadedSprite;
    private Routine? loading;

    private static string? CacheFile => Outside.Folder is { } folder ? Path.Combine(folder, REMOTE_TEXTURE_FILENAME) : null;

    protected override void Created()
    {
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }

    /// <summary>One at a time: two would write the same file.</summary>
    public void LoadTexture()
    {
        var address = Outside.Remote.GetString(REMOTE_TEXTURE_ADDRESS_STRING, DEFAULT_REMOTE_TEXTURE_ADDRESS);
        if (address == "" || loading is { Done: false }) return;
        if (address != Outside.Prefs.GetString(REMOTE_TEXTURE_ADDRESS_STRING, neverFetched))
        {
            Scene.Log.Line("#### trying to load texture from: " + address);
            loading = StartRoutine(GetTexture(address));
        }
        else if (CacheFile is { } file && File.Exists(file)) loading = StartRoutine(ReadCache(file));
        else ForgetCache();
    }

    private IEnumerator<Wait> GetTexture(string addr)
    {
        var request = Downloads.Picture(addr, MostWidth, MostHeight);
        yield return Wait.Until(() => request.IsCompleted);
        if (!request.IsCompletedSuccessfully)
        {
            Scene.Log.Line(Downloads.ErrorOf(request));
            yield break;
        }
        Scene.Log.Line("#### texture loaded OK");
        loadedTexture = request.Result;
        isTextureLoaded = true;
        UpdateSpriteWithTexture();

        if (CacheFile is not { } file) yield break;
        var writing = Task.Run(() =>
        {
            request.Result.Save(file + ".new");
            File.Move(file + ".new", file, overwrite: true);
        });
        yield return Wait.Until(() => writing.IsCompleted);
        if (writing.IsCompletedSuccessfully) Outside.Prefs.SetString(REMOTE_TEXTURE_ADDRESS_STRING, addr);
        else Scene.Log.Line(Downloads.ErrorOf(writing));
    }

    private IEnumerator<Wait> ReadCache(string file)
    {
        Scene.Log.Line("#### already downloaded");
        var reading = Task.Run(() => PngReader.Read(File.ReadAllBytes(file), MostWidth, MostHeight));
        yield return Wait.Until(() => reading.IsCompleted);
        if (!reading.IsCompletedSuccessfully)
        {
            Scene.Log.Line("#### Couldnt load image from drive");
            ForgetCache();
            yield break;
        }
        loadedTexture = reading.Result;
        UpdateSpriteWithTexture();
        Scene.Log.Line("#### Image loaded from drive");
    }

    /// <summary>The next time it is fetched anew.</summary>
    private static void ForgetCache()
    {
        Outside.Prefs.SetString(REMOTE_TEXTURE_ADDRESS_STRING, fileLost);
        Outside.Prefs.Save();
    }

    public void UpdateSpriteWithTexture()
    {
        if (loadedSprite.Exists()) loadedSprite.Picture = loadedTexture;
    }

    /// <summary>For a window that is being built; none while there is no picture.</summary>
    public PictureRenderer? MakeSprite(int order)
        => loadedSprite = loadedTexture == null ? null : new PictureRenderer { Picture = loadedTexture, Order = order };
}
