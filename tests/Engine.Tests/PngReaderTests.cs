/*
 * Checks PngReader.Read against a five by five picture whose pixels come from a formula. Embedded
 * files in several PNG formats are decoded and compared pixel by pixel. The other tests alter the
 * bytes that OwnFile gets through Picture.Save: plain damage has to be refused, while edits under
 * a renewed checksum may end in a small picture or an InvalidDataException, nothing else.
 */
using System.Buffers.Binary;

namespace Plinder.Engine.Tests;

public class PngReaderTests
{
    private const int side = 5;

    /// <summary>
    /// The sums outgrow a byte and the cast keeps the low eight bits: (3, 4) gives 697, 636 and 53,
    /// stored as 185, 124 and 53.
    /// </summary>
    private static Rgba Coloured(int x, int y)
        => new((byte)(x * x * 37 + y * 91), (byte)(x * y * 53), (byte)(200 - x * 9 - y * 30));
    private static Rgba Grey(int level) => new((byte)level, (byte)level, (byte)level);

    [Theory]
    // colours with alpha, mixed filters
    [InlineData(false,
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFCAYAAACNbyblAAAATklEQVQI103IMRXAIAxF0cdJF3YsICFq4oAFSdGBgwqogpr4Ix3pHW+Be3fERCyE"
        + "Ia7gpbtKuHZzYX5yxxBrCKsnmUO0FJa/jCpWCnvEB7HqJpYR1HNEAAAAAElFTkSuQmCC")]
    // one colour clear, interlaced
    [InlineData(false,
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFCAIAAAF1CoEkAAAABnRSTlMAgAA1AKFcMQMGAAAAYUlEQVQI1wFWAKn/AAAAyABQAKQAbABQvFAsAJQA"
        + "tgAAqD4DtgCM79Q04T4rASUAvygA7gS2asQo1O4DJJ8Gb/PZAVsAqiU1928197k19wM19wPkABnuhd4Tut64b97dpN4LWCOhkYT6XAAAAABJRU5E"
        + "rkJggg==")]
    // palette
    [InlineData(false,
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFCAMAAAC6sdbXAAAAS1BMVEWANaEAAMglAL+UALZNAK1QAKRbAKrvapion4+r1Ia2AIzbaoNK1HoDPnEG"
        + "qGgRAG42n2WlPlxe3VNhfEpsAFCR1EcAqD65fDW8UCwx7sx7AAAAAXRSTlMAQObYZgAAACZJREFUCNdjYGRiZmFlYGNg5+Bk4OLm4eVj4BcQFBJm"
        + "EBEVE5cAAAu+AS1D9Pp8AAAAAElFTkSuQmCC")]
    // grey of 2 bits, interlaced
    [InlineData(true,
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFAgAAAAGVs1EOAAAAFklEQVQI12NgAIMGIFRgKADDjQ1ABAAk3wTTAqnvigAAAABJRU5ErkJggg==")]
    // grey with alpha, 16 bits
    [InlineData(true,
        "iVBORw0KGgoAAAANSUhEUgAAAAUAAAAFEAQAAAB39jItAAAAJElEQVQI16XKsQ0AIAzAsDzZJ/ukmZDYGSOnYoZdoOiNi/2dB7jKSGP+T3CgAAAA"
        + "AElFTkSuQmCC")]
    public void It_reads_what_other_programs_write(bool grey, string file)
    {
        var picture = PngReader.Read(Convert.FromBase64String(file), side, side);
        for (int y = 0; y < side; y++)
            for (int x = 0; x < side; x++)
            {
                // For the clear pixel only alpha is compared, not the colour beneath. The grey
                // rule yields 0, 85, 170 or 255: (3, 2) gives 7 % 4 = 3, so 255.
                if (!grey && (x, y) == (1, 1)) Assert.Equal(0, picture[x, y].A);
                else Assert.Equal(grey ? Grey((x + 2 * y) % 4 * 85) : Coloured(x, y), picture[x, y]);
            }
    }

    [Fact]
    public void A_file_that_is_cut_damaged_or_too_large_is_refused()
    {
        var file = OwnFile();
        // The untouched file has to read first, or the refusals below would prove nothing.
        Assert.Equal(Coloured(3, 4), PngReader.Read(file, side, side)[3, 4]);
        Assert.Throws<InvalidDataException>(() => PngReader.Read(file, side, side - 1));
        for (int i = 0; i < file.Length; i++)
        {
            Assert.Throws<InvalidDataException>(() => PngReader.Read(file.AsSpan(0, i), side, side));
            var damaged = file.ToArray();
            damaged[i] ^= 0x80;
            Assert.Throws<InvalidDataException>(() => PngReader.Read(damaged, side, side));
        }
    }

    [Fact]
    public void Lies_under_a_right_checksum_give_a_small_picture_or_a_refusal()
    {
        // The signature takes 8 bytes; the header chunk takes 4 for length, 4 for type, 13 of data
        // and 4 of checksum, so the next chunk starts at 33.
        const int headAt = 8, rowsAt = 33;
        var (sound, random) = (OwnFile(), new Random(1));
        for (int i = 0; i < 3000; i++)
        {
            var file = sound.ToArray();
            foreach (int at in (int[])[headAt, rowsAt])
            {
                int length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));
                var data = file.AsSpan(at + 8, length);
                // The span is a window onto the file, so this edits the file itself. Odd rounds
                // draw 0 to 16 only, which hits legal bit depths and colour types more often.
                if (random.Next(2) == 0) data[random.Next(length)] = (byte)random.Next(i % 2 == 0 ? 256 : 17);
                // The checksum covers type and data but not the length; left stale, it would get
                // the file refused before the altered value mattered.
                BinaryPrimitives.WriteUInt32BigEndian(
                    file.AsSpan(at + 8 + length), Picture.Checksum(file.AsSpan(at + 4, 4), data));
            }
            // A picture of more than 256 pixels fails inside the recorded call with an exception
            // of another type, which the next line then reports.
            var error = Record.Exception(() => Assert.InRange(PngReader.Read(file, 16, 16).Pixels.Length, 1, 256));
            Assert.True(error is null or InvalidDataException, error?.ToString());
        }
    }

    private static byte[] OwnFile()
    {
        var picture = new Picture(side, side);
        // Pixels run row by row: index 23 is column 3, row 4.
        for (int i = 0; i < side * side; i++) picture.Pixels[i] = Coloured(i % side, i / side);
        var path = Path.GetTempFileName();
        picture.Save(path);
        var bytes = File.ReadAllBytes(path);
        File.Delete(path);
        return bytes;
    }
}
