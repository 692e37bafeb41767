namespace Plinder;

/// <summary>
/// Puts a flier at one of three heights between floor and ceiling. Its chunk and the day decide, the same for everybody.
/// </summary>
public sealed class FlyerPlacement : Component
{
    public const int Heights = 3;
    /// <summary>Where it finds no floor or ceiling so near, the end of its look stands for one.</summary>
    private const float Reach = 500;

    public uint mask = Layers.Ground;
    /// <summary>Its height, in quarters of the room: 1 to 3.</summary>
    public int ran;

    /// <summary>What <see cref="ran"/> is on a day, for the enemies of a chunk with this seed.</summary>
    public static int HeightOn(DateTime day, int randSeed)
        => Globals.enemyRNG.getSeededRange(randSeed + day.DayOfYear, 1, Heights + 1);

    protected override void Started()
    {
        ran = HeightOn(Globals.lastPlayedDay, Get<EnemyBase>()!.randSeed);
        float top = Position.Y + Room(Vector2.UnitY), bottom = Position.Y - Room(-Vector2.UnitY);
        Position = Position with { Y = bottom + (top - bottom) * ran / (Heights + 1) };
    }

    private float Room(Vector2 way) => Scene.Physics.Ray(Position, way, Reach, mask) is { Any: true } hit ? hit.Distance : Reach;
}
