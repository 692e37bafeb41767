namespace Plinder;

/// <summary>The slot on which the box about push notifications stands.</summary>
public static class EnablePushNotificationChunkData
{
    public static readonly List<int> validChunkNumbers = [];

    public static void InitValidChunkNumbers()
    {
        validChunkNumbers.Clear();
        validChunkNumbers.Add(19);
    }

    public static bool ShouldBeAppended(int chunkNumber) => validChunkNumbers.Contains(chunkNumber);
}
