using System.Globalization;

namespace Plinder.Chunks;

/// <summary>The taps of one climb, by the number of their frame.</summary>
public sealed record Witness(IReadOnlyList<int> Taps)
{
    /// <summary>Frames after the last tap in which a ride may still bring him up.</summary>
    const int LongestRide = 30 * 60;

    /// <summary>The gaps between the taps: "18 24 12".</summary>
    public override string ToString() => string.Join(' ', Taps.Select((frame, i) => i == 0 ? frame : frame - Taps[i - 1]));

    /// <summary>Null when the text is no list of gaps.</summary>
    public static Witness? Parse(string text)
    {
        var taps = new List<int>();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!ushort.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var gap)) return null;
            taps.Add(taps.LastOrDefault() + gap);
        }
        return new Witness(taps);
    }

    /// <summary>Plays it in a rig that stands at its start, and says whether he arrives.</summary>
    /// <param name="eachFrame">Called after every frame, to watch.</param>
    public bool Replay(Rig rig, bool allFruit, Action? eachFrame = null)
    {
        int last = Taps.Count == 0 ? 0 : Taps[^1];
        for (int frame = 0, next = 0; frame < last + LongestRide && !rig.IsLost; frame++)
        {
            bool tap = next < Taps.Count && Taps[next] == frame;
            if (tap) next++;
            rig.Frame(tap);
            eachFrame?.Invoke();
            if (rig.IsUp && (!allFruit || rig.HasAllFruit)) return true;
        }
        return false;
    }
}
