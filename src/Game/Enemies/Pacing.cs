namespace Plinder;

/// <summary>
/// When a walker turns whose way has ended. Without room on either side it stands, and looks the other way now and then.
/// </summary>
public struct Pacing
{
    private const int ShortestWay = 25, Rest = 75, StepsUntilHeld = 6;

    private int turnedAt, turnsFrom, standsUntil, heldFor;

    private static int Now => Scene.Current.Clock.Steps;

    public readonly bool Stands => Now < standsUntil;

    /// <summary>Its way ends here. True when it turns; several feelers may ask in one step.</summary>
    /// <param name="shortestWay">Steps: a way that is over sooner was no room to pace in.</param>
    public bool Turns(int shortestWay = ShortestWay)
    {
        if (Stands || Now == turnedAt) return false;
        if (Now < turnsFrom)
        {
            standsUntil = Now + Rest;
            return false;
        }
        heldFor = 0;
        turnedAt = Now;
        turnsFrom = Now + shortestWay;
        return true;
    }

    /// <summary>Whether something stops its body, also what its feelers miss. Ask in each step in which it walks.</summary>
    /// <param name="left">What the last step has left of its speed.</param>
    public bool IsHeld(float left, float speed)
    {
        heldFor = !Stands && left < speed / 2 ? heldFor + 1 : 0;
        return heldFor >= StepsUntilHeld;
    }
}
