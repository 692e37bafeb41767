namespace Plinder.Chunks;

/// <summary>
/// A closed room for one enemy. It has a floor, walls, a ceiling, a path and fruit, so that every species finds what it needs.
/// </summary>
public static class EnemyCell
{
    const string Air = "-:12", Solid = "Autotile_A:12";
    const int Column = 6, Row = 5;

    /// <summary>Every enemy that a chunk may name, variants too.</summary>
    public static IEnumerable<string> Keys
        => new EnemyInstancer().enemyFullList.Distinct().Order(StringComparer.OrdinalIgnoreCase);

    /// <summary>The room in the real level, with the player at its right end. Nothing kills him.</summary>
    /// <param name="key">None for an empty room.</param>
    public static PieceRig Build(string? key, GameLog? log = null)
    {
        string[] rows = [Solid, Air, Air, "-:2,fruit0,-:6,fruit0,-:2", Air, key == null ? Air : "-:5,ennemy0,-:6", Solid];
        string enemy = $"""
            <enemy sx="{Column}" sy="{Row}" properties="{key}"/>
            <path x="{Column}" y="{Row}" pts="[{Column},{Row}]>[{Column + 4},{Row}]"/>
            """;
        var rig = new PieceRig("Levels/room", $"""
            <level w="14" h="{rows.Length}">
              <active>{string.Join(',', rows.Select(row => $"tile11,{row},tile12"))}</active>
              {(key == null ? "" : enemy)}
            </level>
            """, log);
        rig.Player.invulnerable = true;
        rig.Player.Position = new(180, rig.Foot + 24);
        return rig;
    }
}
