using System.Globalization;

namespace Plinder.Desktop;

/// <summary>
/// Presses from a file, a line each: a frame number, or seconds with an s, then <c>press</c>, <c>tap</c>, <c>move</c>,
/// <c>release</c>, <c>space</c> or <c>back</c>, then the place in the window from its bottom left, 0 to 1, if it is not the
/// lower middle.
/// </summary>
internal sealed class Taps
{
    private readonly List<(int Frame, string What, Vector2 Place)> list = [];
    private int next;

    public Taps(string file)
    {
        var lines = File.ReadAllLines(file);
        for (int i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            var place = Pointer.LowerMiddle;
            if (!(words.Length is 2 or 4) || !Number(words[0].TrimEnd('s'), out float when)
                || words[1] is not ("press" or "tap" or "move" or "release" or "space" or "back")
                || words.Length == 4 && !(Number(words[2], out place.X) && Number(words[3], out place.Y)))
                throw new ContentException(
                    file, i + 1, "a line is like \"120 tap\" or \"1.5s press 0.5 0.9\"; press, tap, move, release, space, back");
            list.Add((words[0].EndsWith('s') ? (int)MathF.Round(when * 60) : (int)when, words[1], place));
        }
        list.Sort((a, b) => a.Frame.CompareTo(b.Frame));

        static bool Number(string text, out float number)
            => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>Before the frame of this number runs.</summary>
    public void Play(int frame, Pointer pointer)
    {
        for (; next < list.Count && list[next].Frame <= frame; next++)
        {
            var (_, what, place) = list[next];
            if (what is "press" or "tap") pointer.Press(place);
            if (what == "space") pointer.PressKey();
            if (what is "release" or "tap" or "space") pointer.Release();
            if (what == "move") pointer.Move(place);
            if (what == "back") pointer.PressBack();
        }
    }
}
