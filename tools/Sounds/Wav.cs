/*
 * Writes a header of 44 bytes and then the samples, already interleaved by channel, over any file
 * at that path.
 */
namespace Plinder.Sounds;

/// <summary>Samples as a file that any player opens: 16 bits, 44,100 a second.</summary>
internal static class Wav
{
    public static void Write(string path, float[] samples, int channels)
    {
        using var to = new BinaryWriter(File.Create(path));
        int bytes = samples.Length * 2;
        to.Write("RIFF"u8);
        // The size of all that follows this field: 44 bytes of header less 8, and the samples.
        to.Write(36 + bytes);
        to.Write("WAVEfmt "u8);
        to.Write(16);
        to.Write((short)1);
        to.Write((short)channels);
        to.Write(44100);
        to.Write(44100 * channels * 2);
        to.Write((short)(channels * 2));
        to.Write((short)16);
        to.Write("data"u8);
        to.Write(bytes);
        // Clamped first, as a louder sample would not fit 16 bits.
        foreach (float x in samples) to.Write((short)MathF.Round(Math.Clamp(x, -1, 1) * short.MaxValue));
    }
}
