/*
 * Tests the reader for sound texts and what it renders: error messages with line numbers,
 * loudness, loops, tunes and chords. Read writes a text to a temporary file and builds a
 * SoundLibrary from it; tests then take effects or tunes out of it, render them and measure the
 * samples. The file belongs to one test instance and goes with Dispose.
 */
namespace Plinder.Engine.Tests;

public sealed class SoundTextTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    private SoundLibrary Read(string text)
    {
        File.WriteAllText(file, text);
        return new SoundLibrary(file);
    }

    private const string Band = """
        inst lead -2 pan .3 send .4
          saw vol 1 90:.5 lp 3000
        inst bass -3 low A1
          tri vol 1
        inst k -4
          noise vol 1 60:0

        """;

    [Theory]
    [InlineData("effect hop\n", 1, "the loudness is missing")]
    [InlineData("effect hop -20\n  sine C5 vol 1 90:0 wobble 3\n", 2, "unknown word \"wobble\"")]
    [InlineData("effect hop -20\n\n  sine vol 1 90:0\n", 3, "sine needs a pitch")]
    [InlineData("effect hop -20 // short\n  sine C5 vol 1 90:.5 60:0\n", 2, "\"60:0\" is not a later point of vol")]
    [InlineData("effect hop -20\n  sine C5 vol 1 90:0\neffect hop -20\n", 3, "there is a sound \"hop\" already")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords C\n  lead | C5:8 D5:7 | E5:16\norder A\n",
        10, "a bar has 16 steps, not 15")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords C\n  lead C5:8 D5:3\norder A\n",
        10, "11 steps of lead don't fill a pattern of 16")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords C\n  lead H5:16\norder A\n", 10, "unknown note \"H5\"")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords Cm9b\norder A\n", 9, "unknown chord \"Cm9b\"")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords C\n  drums k..q\norder A\n", 10, "there is no drum \"q\"")]
    [InlineData(Band + "tune t tempo 120\npattern A\n  chords C\norder A B\n", 10, "there is no pattern \"B\"")]
    public void A_mistake_is_reported_with_its_line(string text, int line, string what) =>
        Assert.Equal($"{Path.GetFileName(file)}:{line}: {what}", Assert.Throws<ContentException>(() => Read(text)).Message);

    [Fact]
    public void Effects_come_out_as_loud_as_they_are_asked_for()
    {
        var library = Read("""
            effect soft -24
              sine C5 vol .1 200:.1 400:0
            effect hard -18 echo 60 .3
              pulse C3 vol 1 300:0 drive 3
              noise vol 1 30:0
            """);
        Assert.Equal(-24, Loudness.Loudest(library.Effects["soft"].Render()), .3f);
        Assert.Equal(-18, Loudness.Loudest(library.Effects["hard"].Render()), .3f);
    }

    /// <summary>
    /// The step from the last sample back to the first may be no greater than the largest step
    /// between neighbours inside the sound.
    /// </summary>
    [Fact]
    public void A_loop_has_no_seam()
    {
        var sound = Read("""
            effect hum -22 loop 700
              saw 110 vol .8 lp 2200 vib .3 5 trem .35 24
              sine 333 vol .5 fm 1.41 2 uni 3 11
            """).Effects["hum"].Render();
        float inside = sound.Zip(sound.Skip(1)).Max(p => Math.Abs(p.Second - p.First));
        Assert.Equal(30880, sound.Length);
        Assert.InRange(Math.Abs(sound[0] - sound[^1]), 0, inside);
    }

    /// <summary>
    /// The note begins at 60 ms and rings for 70, so 30 ms run past the loop of 100. At 44100
    /// samples a second they cover the first 1323 samples; from there to 2646, where the note
    /// begins, there is silence.
    /// </summary>
    [Fact]
    public void What_rings_past_the_end_of_a_loop_sounds_on_over_its_start()
    {
        var sound = Read("effect bell -22 loop 100\n  sine C6 vol 1 70:0 at 60\n").Effects["bell"].Render();
        Assert.True(sound[..1000].Max() > .01f);
        Assert.All(sound[1500..2600], x => Assert.Equal(0, x));
    }

    private const string Song = Band + """
        tune song tempo 125 echo 3 .4
        pattern A
          chords Am F/A
          lead   | A4:4 C5:4 E5:8 | F5:16
          bass   1:8 5:8
          drums  k...
        pattern B like A
          lead   abc:4 -:4

        """;

    /// <summary>
    /// Written out twice or repeated, the tune must give the same samples. That needs the echoes
    /// from the end of B to sound over the start of A already.
    /// </summary>
    [Fact]
    public void A_tune_closes_on_itself()
    {
        var once = Read(Song + "order A B").Tunes["song"].Render();
        var twice = Read(Song + "order A B A B").Tunes["song"].Render();
        Assert.Equal(2 * once.Length, twice.Length);
        Assert.Equal(Tune.Level, Loudness.Whole(once, 2), .2f);
        Assert.InRange(Enumerable.Range(0, twice.Length).Max(i => Math.Abs(once[i % once.Length] - twice[i])), 0, 2e-5f);
    }

    /// <summary>
    /// At tempo 125 a beat is 0.48 s and a step a quarter of it, 0.12 s or 5292 samples. The loop
    /// point lies at 7.68 s and the end at 11.52 s.
    /// </summary>
    [Fact]
    public void A_tune_with_an_opening_loops_its_second_part()
    {
        var library = Read(Song + "order A |: B");
        var tune = library.Tunes["song"];
        // Two bars of opening, two bars of loop, and the same with the past in the air.
        Assert.Equal(4 * 16 * 5292 / 44100f, tune.LoopFrom, .001f);
        Assert.Equal(6 * 16 * 5292 / 44100f, library.Tune("song")!.Length, .001f);
        var sound = tune.Render();
        Assert.Equal(sound.Length, (int)(tune.Seconds * 44100) * 2, 2f);
    }

    /// <summary>
    /// Counting starts at the lowest chord tone that is not below low, whichever tone that is: for
    /// G7 from 60 it is D at 62, not the root.
    /// </summary>
    [Theory]
    [InlineData("Am", 57, "57 60 64 69 72")]
    [InlineData("G7", 60, "62 65 67 71 74")]
    [InlineData("Fadd9", 60, "60 65 67 69 72")]
    public void Letters_count_chord_tones_upwards(string chord, int low, string expected) =>
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, 5).Select(i => Chord.Read(chord)!.Tone(i, low))));

    /// <summary>
    /// Am has no seventh, so 7 gives the root an octave up, 33 + 12 = 45. In C/G, 1 gives the bass
    /// G at 43, while 3 counts from C at 36 and gives 40.
    /// </summary>
    [Theory]
    [InlineData("Am", "33 36 40 45")]
    [InlineData("D7", "38 42 45 48")]
    [InlineData("C/G", "43 40 43 48")]
    [InlineData("Bbsus4", "34 39 41 46")]
    public void Numbers_are_degrees_above_the_lowest_note(string chord, string expected) =>
        Assert.Equal(expected, string.Join(' ', new[] { 1, 3, 5, 7 }.Select(degree => Chord.Read(chord)!.Degree(degree, 33))));
}
