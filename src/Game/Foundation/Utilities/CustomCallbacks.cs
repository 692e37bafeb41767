/*
 * Runs, in the order given, the actions whose id equals the one asked for; an unknown id runs
 * none.
 */
namespace Plinder;

/// <summary>Calls by name.</summary>
public sealed class CustomCallbacks(params (string id, Action callbackEvent)[] callbacks) : Component
{
    public void CallCallback(string id)
    {
        foreach (var callback in callbacks)
            if (callback.id == id) callback.callbackEvent();
    }
}
