namespace Plinder;

/// <summary>What fills the next Count cells, turned clockwise by Rotation degrees.</summary>
public readonly record struct ChunkTile(string Name, int Rotation, int Count)
{
    public const string Empty = "-";

    internal static ChunkTile Read(string token)
    {
        int colon = token.IndexOf(':'), at = token.AsSpan(0, colon < 0 ? token.Length : colon).IndexOf('@');
        int count = colon < 0 ? 1 : ChunkFile.Number(token.AsSpan(colon + 1), "the count");
        if (count < 0) throw new FormatException($"\"{token}\" fills {count} cells");
        int end = colon < 0 ? token.Length : colon;
        int rotation = at < 0 ? 0 : ChunkFile.Number(token.AsSpan(at + 1, end - at - 1), "the rotation");
        // The negative of int.MinValue doesn't fit an int, and Math.Abs throws on it when the tile
        // is placed.
        if (rotation == int.MinValue) throw new FormatException($"\"{token}\" has a rotation that can't be turned back");
        return new ChunkTile(token[..(at < 0 ? end : at)], rotation, count);
    }
}
