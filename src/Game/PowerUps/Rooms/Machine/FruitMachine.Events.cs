/*
 * Reports plays and passers-by to analytics. ShowResult calls CountPlay with each outcome, which
 * feeds static totals shared by all machines, while WatchPresence follows the player's height
 * relative to this one machine. The presence flags allow one report until ForgetPresence clears
 * them.
 */
namespace Plinder;

/// <summary>What the analytics service hears of it: each result, every fifth play, and whether a passer-by played.</summary>
public sealed partial class FruitMachine
{
    private const int playsInAReport = 5;
    private const float noticedWithin = 100;

    /// <summary>Of all machines together, since the last report.</summary>
    public static int playCount, numWins, numFruitWins, numPowerUpWins;

    private bool _beenPlayed, _useEventDispatched, _playerInRange;
    private int _fruitAtTimeOfDetection;

    /// <summary>
    /// Reads _prizeItem, so that must be set first; after a loss it holds the first wheel's symbol.
    /// </summary>
    private void CountPlay(bool won)
    {
        Send("fruitMachineResult", ("fruit", Player.instance?.FruitCount ?? 0),
            ("hasWon", won), ("prize", _prizeItem.ToString()));
        if (won)
        {
            numWins++;
            if (FruitMachineWheelItem.IsFruit(_prizeItem)) numFruitWins++;
            else numPowerUpWins++;
        }
        // Counts before comparing: four plays return here, the fifth sends the totals and sets
        // them back to zero.
        if (++playCount < playsInAReport) return;
        Send("fruitMachineFivePlays", ("numWins", numWins), ("numFruitWins", numFruitWins), ("numPowerUpWins", numPowerUpWins));
        playCount = numWins = numFruitWins = numPowerUpWins = 0;
    }

    private void ForgetPresence()
    {
        _beenPlayed = _useEventDispatched = _playerInRange = false;
        _fruitAtTimeOfDetection = 0;
    }

    private void WatchPresence()
    {
        if (_useEventDispatched || Player.instance is not { } player) return;
        float above = player.Position.Y - Position.Y;
        // Overwritten on each call while he is within 100 units above or below, so the last fruit
        // count in range decides between COULD_NOT_FM and NOT_PLAYED_FM.
        if (MathF.Abs(above) < noticedWithin) (_playerInRange, _fruitAtTimeOfDetection) = (true, player.FruitCount);
        // Leaving downwards reports nothing; only a player once in range and now more than 100
        // above counts as having passed.
        if (!_playerInRange || above <= noticedWithin) return;
        _useEventDispatched = true;
        Send(_beenPlayed ? "PLAYED_FM" : _fruitAtTimeOfDetection == 0 ? "COULD_NOT_FM" : "NOT_PLAYED_FM");
    }

    private static void Send(string name, params (string, object)[] values) => Outside.Analytics.Send(name, values);
}
