/*
 * Collects the written lines of a pattern and turns them into timed events. Add only stores words;
 * Resolve, called once when all lines are in, borrows the model's missing lines, reads the chords,
 * which fix Length, and then the drums and notes. Bars checks the bar lines while a reader counts
 * its steps, and Rounds repeats short lines. Tune takes the result from Length and Events.
 */
namespace Plinder.Engine;

/// <summary>Some bars of a tune: chords, and a line of notes for each player.</summary>
internal sealed class Pattern(Statement head, int bar, Pattern? model)
{
    /// <summary>Words with the place where each stands, since a line may go on over several.</summary>
    private sealed record Line(string Name, List<(Statement Where, string Word)> Words);

    private readonly List<Line> lines = [];
    /// <summary>
    /// Until is the first step after the chord: C:8 G:8 is stored as 8 and 16, so step 8 finds G.
    /// </summary>
    private readonly List<(int Until, Chord Chord)> chords = [];

    /// <summary>In steps.</summary>
    public int Length => chords.Count > 0 ? chords[^1].Until : 0;
    public Dictionary<string, List<Event>> Events { get; } = [];
    /// <summary>Players with notes that were written by name, not only counted from the chord.</summary>
    public HashSet<string> Melodies { get; } = [];
    /// <summary>The pattern that this one varies in the end, or itself.</summary>
    public Pattern Theme => model?.Theme ?? this;

    public Chord ChordAt(int step) => chords.Find(chord => step < chord.Until).Chord;

    public void Add(string name, Statement where, IReadOnlyDictionary<string, Instrument> band)
    {
        // A leading bar line continues the line before it and is kept as a word, so that Bars
        // still checks it.
        if (name == "|")
        {
            if (lines.Count == 0) throw where.Wrong("there is no line to go on with");
            lines[^1].Words.Add((where, name));
        }
        else if (name is "chords" or "drums" || band.ContainsKey(name)) lines.Add(new Line(name, []));
        else throw where.Wrong($"unknown word \"{name}\"");
        while (where.More) lines[^1].Words.Add((where, where.Word("a note")));
    }

    /// <summary>
    /// Turns the lines into events. What the model has and this pattern does not write anew sounds as it does there.
    /// </summary>
    public void Resolve(IReadOnlyDictionary<string, Instrument> band)
    {
        // ToArray fixes the choice before anything is inserted, so a model with two lines for one
        // player passes on both. The model must be resolved already, or the lines it borrows
        // itself are missing here.
        if (model != null)
            lines.InsertRange(0, model.lines.Where(theirs => lines.TrueForAll(mine => mine.Name != theirs.Name)).ToArray());
        // Chords come first: the other readers need Length to repeat their lines, and notes need
        // the chord at their step.
        foreach (var line in lines.Where(line => line.Name == "chords")) ReadChords(line);
        if (Length == 0) throw head.Wrong("a pattern needs chords");
        foreach (var line in lines)
        {
            if (line.Name == "drums") ReadDrums(line, band);
            else if (line.Name != "chords") ReadNotes(line, band[line.Name]);
        }
    }

    private void ReadChords(Line line)
    {
        int at = Length;
        foreach (var (where, word) in Bars(line, () => at))
        {
            var (name, length) = Timed(where, word, bar);
            chords.Add((at += length, Chord.Read(name) ?? throw where.Wrong($"unknown chord \"{name}\"")));
        }
    }

    private void ReadDrums(Line line, IReadOnlyDictionary<string, Instrument> band)
    {
        int at = 0;
        List<(int Step, char Drum)> hits = [];
        foreach (var (where, word) in Bars(line, () => at))
        {
            // Each letter is one step: K.s. hits k louder at step 0 and s at step 2.
            foreach (char hit in word)
            {
                if (hit != '.') hits.Add((at, hit));
                if (hit != '.' && !band.ContainsKey(Name(hit))) throw where.Wrong($"there is no drum \"{hit}\"");
                at++;
            }
        }
        foreach (int from in Rounds(line, at))
            foreach (var (step, hit) in hits)
                Play(Name(hit), new Event(from + step, null, [band[Name(hit)].TestPitch], char.IsUpper(hit) ? 1.4f : 1));

        static string Name(char hit) => char.ToLowerInvariant(hit).ToString();
    }

    private void ReadNotes(Line line, Instrument player)
    {
        int at = 0;
        List<(Statement Where, int Step, int Length, string Note, float Gain)> notes = [];
        foreach (var (where, word) in Bars(line, () => at))
        {
            var (name, length) = Timed(where, word, 1);
            // 1!:2 becomes note 1 at gain 1.4 for two steps. Timed refuses an empty name, so there
            // is a last letter.
            float gain = name[^1] switch { '!' => 1.4f, '?' => .6f, _ => 1 };
            if (Statement.NoteOf(name.TrimEnd('!', '?')) != null) Melodies.Add(line.Name);
            if (name != "-") notes.Add((where, at, length, gain == 1 ? name : name[..^1], gain));
            at += length;
        }
        foreach (int from in Rounds(line, at))
        {
            foreach (var (where, step, length, note, gain) in notes)
            {
                // Looked up anew in each round, so a one-bar figure of degrees follows the chords.
                // A held note keeps the pitches of the chord it starts on.
                var chord = ChordAt(from + step);
                var pitches = Pitches(note, chord, player.Low) ?? throw where.Wrong($"unknown note \"{note}\"");
                Play(line.Name, new Event(from + step, length, pitches, gain));
            }
        }
    }

    private void Play(string player, Event note)
    {
        // The list is made with the first note, so a player in Events has at least one; Tune.Play
        // relies on that.
        if (!Events.TryGetValue(player, out var events)) Events[player] = events = [];
        events.Add(note);
    }

    /// <summary>The words between the bar lines; each bar must be full.</summary>
    private IEnumerable<(Statement Where, string Word)> Bars(Line line, Func<int> at)
    {
        // Null until the first bar line, so steps before it go unchecked. The words must be
        // consumed one by one: at() is right at a bar line only because the reader has counted
        // those before it.
        int? from = null;
        foreach (var (where, word) in line.Words)
        {
            if (word != "|") yield return (where, word);
            else Check(where);
        }
        if (from != null) Check(line.Words[^1].Where);

        void Check(Statement where)
        {
            // With bars of 16, twelve steps between two bar lines throw, while 32 pass as two
            // bars.
            if (from != null && (at() - from) % bar is var over and not 0)
                throw where.Wrong($"a bar has {bar} steps, not {over}");
            from = at();
        }
    }

    /// <summary>A line that is shorter than the pattern repeats.</summary>
    private IEnumerable<int> Rounds(Line line, int length)
    {
        // A pattern of 32 steps takes a line of 16 at 0 and 16; a line of 12 or 64 is refused.
        if (length == 0 || Length % length != 0)
        {
            var (last, _) = line.Words.LastOrDefault((head, ""));
            throw last.Wrong($"{length} steps of {line.Name} don't fill a pattern of {Length}");
        }
        return Enumerable.Range(0, Length / length).Select(round => round * length);
    }

    private static (string Name, int Length) Timed(Statement where, string word, int otherwise)
    {
        var halves = word.Split(':');
        int length = otherwise;
        if (halves[0] == "" || halves.Length > 2 || (halves.Length == 2 && (!int.TryParse(halves[1], out length) || length < 1)))
            throw where.Wrong($"\"{word}\" is no note with a length");
        return (halves[0], length);
    }

    /// <summary>
    /// A note by name, by its degree in the chord with ' and , for octaves, or by letters that count chord tones upwards.
    /// </summary>
    private static int[]? Pitches(string note, Chord chord, int low)
    {
        if (Statement.NoteOf(note) is { } named) return [named];
        var plain = note.TrimEnd('\'', ',');
        // For a chord with root 0 and tones 0, 4, 7 and a low of 60, ac' finds 60 and 67 and
        // raises them to 72 and 79.
        int octaves = note.Count(c => c == '\'') - note.Count(c => c == ',');
        if (plain is "1" or "3" or "5" or "7") return [chord.Degree(plain[0] - '0', low) + 12 * octaves];
        return plain != "" && plain.All(c => c is >= 'a' and <= 'h')
            ? [.. plain.Select(c => chord.Tone(c - 'a', low) + 12 * octaves)]
            : null;
    }
}
