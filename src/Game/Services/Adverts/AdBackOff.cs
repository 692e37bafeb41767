namespace Plinder;

/// <summary>
/// Spaces out the requests for one kind of advert. Counted from the first that got no answer, the next ones wait for 2, 4, 8
/// and up to 64 seconds of game time; after that none waits.
/// </summary>
public sealed class AdBackOff
{
    public const int WAIT_TIME_MULTIPLE_CAP = 6;

    private int multiple;
    private float timer;

    public bool AllowsRequest => multiple == 0 || timer > 1 << multiple;

    /// <summary>A request has gone out.</summary>
    public void Activate() => multiple = Math.Min(multiple + 1, WAIT_TIME_MULTIPLE_CAP);

    public void Refresh(float seconds)
    {
        if (multiple > 0) timer += seconds;
    }

    /// <summary>An advert has come.</summary>
    public void Reset() => (multiple, timer) = (0, 0);
}
