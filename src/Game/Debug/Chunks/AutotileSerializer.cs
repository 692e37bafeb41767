using System.Xml.Linq;

namespace Plinder;

/// <summary>Works out the shapes of terrain anew, to be stored in a chunk file, whatever that holds already.</summary>
public static class AutotileSerializer
{
    public const string AUTOTILES_PARENT = "autotiles";

    public static void RemovePreviousSerialization(XDocument document) => document.Descendants(AUTOTILES_PARENT).Remove();

    /// <summary>Builds the whole chunk; the shapes are then those of its <see cref="TileMap.autotiles"/>.</summary>
    public static void PrepareForAutotileSerialization(this TileMap chunk, string text)
    {
        var document = XDocument.Parse(text);
        RemovePreviousSerialization(document);
        chunk.LoadLevelFromData(document.ToString(), 0, chunk.Object.Name);
        chunk.InstantiateWholeLevelFromTileMap();
    }

    public static void EndSerialization(this TileMap chunk)
    {
        foreach (var enemy in chunk.enemiesInThisChunk) enemy.Destroy();
        chunk.Object.Destroy();
    }
}
