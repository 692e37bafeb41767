/*
 * Holds an image as one array of pixels, row after row from the top, and writes it as a PNG file.
 * Save puts out the signature and then three chunks: head, packed rows and end. WriteChunk frames
 * each with its length and a checksum, and PngReader uses the same Signature and Checksum to test
 * what it reads.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Plinder.Engine;

/// <summary>A picture in memory: what the window would show, without a window.</summary>
public sealed partial class Picture(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public Rgba[] Pixels { get; } = new Rgba[width * height];

    /// <summary>
    /// Returns a reference, so callers such as Blend change the pixel in place.
    /// </summary>
    public ref Rgba this[int x, int y] => ref Pixels[y * Width + x];

    public void Clear(Rgba colour) => Array.Fill(Pixels, colour);

    /// <summary>How every PNG file begins.</summary>
    internal static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    public void Save(string file)
    {
        using var to = File.Create(file);
        to.Write(Signature);

        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, Width);
        // Bytes 10 to 12 stay zero: deflate, the standard filters, not interlaced.
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), Height);
        (head[8], head[9]) = (8, 6);                             // 8 bits a channel, RGBA
        WriteChunk(to, "IHDR"u8, head);

        // A chunk's length stands before its data, so the rows are packed in memory first. Closing
        // the zip stream writes its last bytes, which must happen before ToArray.
        var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (var y = 0; y < Height; y++)
            {
                zip.WriteByte(0);                                // this row is not filtered
                // Copies memory as it lies, so Rgba must stay four bytes in the order R, G, B, A.
                zip.Write(MemoryMarshal.AsBytes(Pixels.AsSpan(y * Width, Width)));
            }
        WriteChunk(to, "IDAT"u8, packed.ToArray());
        WriteChunk(to, "IEND"u8, []);
    }

    private static void WriteChunk(Stream to, ReadOnlySpan<byte> type, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        to.Write(number);
        to.Write(type);
        to.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(type, data));
        to.Write(number);
    }

    /// <summary>
    /// The CRC-32 runs on from the type into the data; the length is not part of it.
    /// </summary>
    internal static uint Checksum(ReadOnlySpan<byte> type, ReadOnlySpan<byte> data) => ~Crc(data, Crc(type, ~0u));

    private static uint Crc(ReadOnlySpan<byte> data, uint crc)
    {
        foreach (var b in data)
        {
            crc ^= b;
            for (var bit = 0; bit < 8; bit++) crc = (crc & 1) != 0 ? crc >> 1 ^ 0xEDB88320 : crc >> 1;
        }
        return crc;
    }
}
