using System.Runtime;

namespace Plinder.Engine;

/// <summary>When garbage is collected: between two scenes, and not in the middle of a jump.</summary>
public static class Garbage
{
    /// <summary>
    /// Bytes that twenty minutes of the busiest day leave behind. Once they are used up, the runtime collects as it likes.
    /// </summary>
    private const long Room = 40 << 20;

    /// <summary>Throws away what the old scene has left, and puts the next collection off.</summary>
    public static void ClearForNewScene()
    {
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion) GC.EndNoGCRegion();
        // The new scene moves to the old things, where later collections don't look. That takes two rounds; making room is the
        // second.
        GC.Collect();
        GC.TryStartNoGCRegion(Room);
    }
}
