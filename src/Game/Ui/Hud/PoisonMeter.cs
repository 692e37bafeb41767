/*
 * Drives the ring by the player's timeInGas, and on a step back returns one icon to its plain
 * picture.
 */
namespace Plinder;

/// <summary>Shows how long he has breathed poison.</summary>
public sealed class PoisonMeter() : SkullRing(PoisonMeterUnit.Template)
{
    public static readonly Template Template = new("PoisonMeter", o => o.Add(new PoisonMeter()));

    protected override float Spent(Player player) => player.timeInGas;

    protected override void GoBack(int from, int to)
    {
        // Keeps a position at or past the end of the ring from indexing outside the icons.
        if (from < _numUnits) _units[from].resetSprite();
    }
}
