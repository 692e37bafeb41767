namespace Plinder.Chunks;

/// <summary>One object that a sign of a core stands for, with all that the legend says about it.</summary>
sealed record Thing
{
    public enum Layer { Main, Front, Back }

    /// <summary>The template of plain thorns.</summary>
    public const string Thorns = "generic";

    /// <summary>A template, with its turn if it has one: "portal@180". Empty for an enemy.</summary>
    public string Tile { get; init; } = "";
    /// <summary>Of an enemy: the variants asked for. Without one that belongs to the file's enemy, he comes himself.</summary>
    public string[]? Enemies { get; init; }
    public Layer In { get; init; }
    /// <summary>Columns that it covers, from its cell to the right: the mirror puts it on the other end of them.</summary>
    public int Width { get; init; } = 1;
    /// <summary>Drawn standing on a floor, and turned away from whatever carries it.</summary>
    public bool Rooted { get; init; }
    public Grade From { get; init; } = Grade.Mild;
    public Grade To { get; init; } = Grade.Sharp;
    /// <summary>The corners of its path after its own cell, counted from there; rows count downwards.</summary>
    public (int Right, int Down)[] Path { get; init; } = [];
    public (int Columns, int Rows)? Area { get; init; }

    public string TemplateName => Tile.Split('@')[0];
    public bool IsFruit => Tile is "fruit0" or "fruit1path" or "fruit2";
    public bool IsThorns => TemplateName == Thorns;
    /// <summary>Two cells wide and high, slams, and kills nobody by its touch.</summary>
    public bool IsHeavyBlock => TemplateName is "squash_block" or "retracting_block";
    public bool IsCloud => Tile == "Autotile_cloud";
    public bool IsTerrain => Tile is "Autotile_A" or "Autotile_B";
    public bool IsSolid => IsSolidTile(Tile);

    public static bool IsSolidTile(string? tile) =>
        tile is not (null or "Autotile_cloud") && Inspection.IsSolid(tile.Split('@')[0]);

    public bool StandsAt(Grade grade) => From <= grade && grade <= To;
}
