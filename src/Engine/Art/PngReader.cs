/*
 * Turns the bytes of a PNG file into a Picture. Read walks the chunks, gathers the packed data,
 * palette and clear colours, and only then unpacks the rows. The constructor checks the head and
 * picks the passes; ReadRows takes one pass at a time from the shared stream, undoes the filter of
 * each row and has Pixel make colours from its samples. The palette and clear fields must be
 * filled before the first row is read.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Plinder.Engine;

/// <summary>
/// Reads a PNG file that anybody may have made. It believes no number in it, and unpacks no more than the picture needs.
/// Whatever is wrong with the file ends in an <see cref="InvalidDataException"/>.
/// </summary>
public sealed class PngReader
{
    /// <summary>
    /// The numbers are the colour type byte of the head, which is cast straight to this.
    /// </summary>
    private enum Colours { Grey = 0, Rgb = 2, Palette = 3, GreyAlpha = 4, Rgba = 6 }

    /// <summary>The pixels that one run of rows holds: the first, and the way to the next.</summary>
    private readonly record struct Pass(int X, int Y, int StepX, int StepY);

    /// <summary>Length, type and checksum around the data of a chunk.</summary>
    private const int ChunkFrame = 12;
    private const int HeadLength = 13;

    private static readonly Pass[] plain = [new(0, 0, 1, 1)];
    /// <summary>
    /// The seven passes of Adam7. Their order is that of the rows in the stream, so it must not
    /// change.
    /// </summary>
    private static readonly Pass[] interlaced =
        [new(0, 0, 8, 8), new(4, 0, 8, 8), new(0, 4, 4, 8), new(2, 0, 4, 4), new(0, 2, 2, 4), new(1, 0, 2, 2), new(0, 1, 1, 2)];

    private readonly Picture picture;
    private readonly Colours colours;
    private readonly int depth, channels;
    private readonly Pass[] passes;
    private byte[] palette = [], clear = [];

    public static Picture Read(ReadOnlySpan<byte> file, int mostWidth, int mostHeight)
    {
        Demand(file.StartsWith(Picture.Signature), "no PNG file");
        file = file[Picture.Signature.Length..];
        var head = NextChunk(ref file, out var type);
        Demand(type.SequenceEqual("IHDR"u8) && head.Length == HeadLength, "the picture has no head");
        var reader = new PngReader(head, mostWidth, mostHeight);
        using var packed = new MemoryStream();
        // Chunks of other types are passed over once their checksum holds. Without an end chunk,
        // NextChunk runs out of bytes and throws, so the loop ends.
        while (!type.SequenceEqual("IEND"u8))
        {
            var data = NextChunk(ref file, out type);
            if (type.SequenceEqual("IDAT"u8)) packed.Write(data);
            else if (type.SequenceEqual("PLTE"u8)) reader.palette = data.ToArray();
            else if (type.SequenceEqual("tRNS"u8)) reader.clear = data.ToArray();
        }
        packed.Position = 0;
        using var rows = new ZLibStream(packed, CompressionMode.Decompress);
        // Rows that end too early raise an EndOfStreamException, which is an IOException and is
        // changed below. An InvalidDataException passes as it is.
        try
        {
            foreach (var pass in reader.passes) reader.ReadRows(rows, pass);
        }
        catch (IOException e) { throw new InvalidDataException("the picture's rows cannot be unpacked", e); }
        return reader.picture;
    }

    private PngReader(ReadOnlySpan<byte> head, int mostWidth, int mostHeight)
    {
        // Read unsigned, so a huge size cannot turn negative and slip under the limits. Both tests
        // come before the pixels are allocated.
        uint width = BinaryPrimitives.ReadUInt32BigEndian(head), height = BinaryPrimitives.ReadUInt32BigEndian(head[4..]);
        Demand(width > 0 && height > 0, "the picture is empty");
        Demand(width <= mostWidth && height <= mostHeight, $"the picture is {width} x {height}; {mostWidth} x {mostHeight} fit");
        depth = head[8];
        colours = (Colours)head[9];
        channels = (colours, depth) switch
        {
            (Colours.Grey, 1 or 2 or 4 or 8 or 16) or (Colours.Palette, 1 or 2 or 4 or 8) => 1,
            (Colours.GreyAlpha, 8 or 16) => 2,
            (Colours.Rgb, 8 or 16) => 3,
            (Colours.Rgba, 8 or 16) => 4,
            _ => throw new InvalidDataException("the picture's colours are of no known kind"),
        };
        // Compression and filter method must be 0; the last byte says whether the rows are
        // interlaced.
        Demand(head[10..] is [0, 0, 0 or 1], "the picture is packed in no known way");
        passes = head[12] == 0 ? plain : interlaced;
        picture = new Picture((int)width, (int)height);
    }

    /// <summary>
    /// Gives back the data of the next chunk and moves the caller's span past it. Data and type are
    /// views into the file, not copies.
    /// </summary>
    private static ReadOnlySpan<byte> NextChunk(scoped ref ReadOnlySpan<byte> file, out ReadOnlySpan<byte> type)
    {
        // The first test makes sure that a length can be read at all. The second, still unsigned,
        // proves that it fits the remaining bytes, so the signed read below cannot be negative.
        Demand(file.Length >= ChunkFrame && BinaryPrimitives.ReadUInt32BigEndian(file) <= file.Length - ChunkFrame,
            "the file is cut off");
        int length = BinaryPrimitives.ReadInt32BigEndian(file);
        type = file.Slice(4, 4);
        var data = file.Slice(8, length);
        Demand(BinaryPrimitives.ReadUInt32BigEndian(file[(8 + length)..]) == Picture.Checksum(type, data), "the file is damaged");
        file = file[(ChunkFrame + length)..];
        return data;
    }

    private void ReadRows(Stream rows, Pass pass)
    {
        // Rounds up: at width 5, the pass that starts at 4 with step 8 has (5 - 4 + 7) / 8 = 1
        // pixel; at width 4 it has none.
        int count = (picture.Width - pass.X + pass.StepX - 1) / pass.StepX;
        // An empty pass has no bytes in the stream, not even filter bytes, so nothing may be read
        // for it.
        if (count == 0) return;
        var row = new byte[(count * channels * depth + 7) / 8];
        // The row above the first one of a pass counts as zeros, so each pass starts with a fresh
        // array.
        var above = new byte[row.Length];
        for (int y = pass.Y; y < picture.Height; y += pass.StepY)
        {
            // This is -1 at the end of the stream, but ReadExactly then throws before the filter
            // is looked at.
            int filter = rows.ReadByte();
            rows.ReadExactly(row);
            Unfilter(filter, row, above);
            for (int i = 0; i < count; i++) picture[pass.X + i * pass.StepX, y] = Pixel(row, i * channels);
            (row, above) = (above, row);
        }
    }

    /// <summary>A row tells each byte as its difference from a guess, which is made from the neighbours left and above.</summary>
    private void Unfilter(int filter, byte[] row, byte[] above)
    {
        // The left neighbour is the same byte of the pixel before: 8 bytes back for RGBA at 16
        // bits, and 1 back when pixels are smaller than a byte.
        int pixel = Math.Max(1, channels * depth / 8);
        for (int i = 0; i < row.Length; i++)
        {
            int left = i < pixel ? 0 : row[i - pixel], up = above[i], corner = i < pixel ? 0 : above[i - pixel];
            // Works in place from left to right, as later bytes need the restored ones before
            // them. Sums wrap at 256: 250 + 10 gives 4.
            row[i] += (byte)(filter switch
            {
                0 => 0,
                1 => left,
                2 => up,
                3 => (left + up) / 2,
                4 => Nearest(left + up - corner, left, up, corner),
                _ => throw new InvalidDataException("a row has no known filter"),
            });
        }
    }

    /// <summary>
    /// The Paeth guess. Left 10, up 20 and corner 12 aim at 18, so up wins with a distance of 2. On
    /// a tie the earlier argument wins, an order the format fixes.
    /// </summary>
    private static int Nearest(int to, int first, int second, int third)
    {
        int best = Math.Abs(to - first) <= Math.Abs(to - second) ? first : second;
        return Math.Abs(to - best) <= Math.Abs(to - third) ? best : third;
    }

    private Rgba Pixel(byte[] row, int first)
    {
        if (colours == Colours.Palette)
        {
            int entry = Sample(row, first);
            // Counts whole triples only, so a missing palette refuses every entry. Entries past
            // the end of the clear list are opaque.
            Demand(entry < palette.Length / 3, "a colour is not in the palette");
            return new(palette[entry * 3], palette[entry * 3 + 1], palette[entry * 3 + 2],
                entry < clear.Length ? clear[entry] : byte.MaxValue);
        }
        byte alpha = colours is Colours.GreyAlpha
            or Colours.Rgba ? Level(channels - 1) : IsClear(row, first) ? byte.MinValue : byte.MaxValue;
        return colours is Colours.Grey or Colours.GreyAlpha
            ? new(Level(0), Level(0), Level(0), alpha)
            : new(Level(0), Level(1), Level(2), alpha);

        // Stretches a sample to 0 to 255: at 2 bits, 2 becomes 2 * 255 / 3 = 170.
        byte Level(int channel) => (byte)(Sample(row, first + channel) * byte.MaxValue / ((1 << depth) - 1));
    }

    /// <summary>A picture without alpha may name one colour that is clear.</summary>
    private bool IsClear(byte[] row, int first)
    {
        // The clear colour has two bytes a channel at any depth; with another length no pixel is
        // clear. The samples are compared as stored, before Level rounds them.
        if (clear.Length != channels * 2) return false;
        for (int i = 0; i < channels; i++)
            if (Sample(row, first + i) != BinaryPrimitives.ReadUInt16BigEndian(clear.AsSpan(i * 2))) return false;
        return true;
    }

    /// <summary>
    /// Small samples are packed from the high bits down. At 2 bits, number 5 lies in byte 10 / 8 =
    /// 1, shifted right by 8 - 2 - 2 = 4.
    /// </summary>
    private int Sample(byte[] row, int number) => depth == 16
        ? BinaryPrimitives.ReadUInt16BigEndian(row.AsSpan(number * 2))
        : (row[number * depth / 8] >> (8 - depth - number * depth % 8)) & ((1 << depth) - 1);

    private static void Demand(bool holds, string otherwise)
    {
        if (!holds) throw new InvalidDataException(otherwise);
    }
}
