using System.Globalization;

namespace Plinder;

/// <summary>
/// Takes the analytics events. On a desktop they go to the log: no file is kept, and nothing leaves the machine.
/// </summary>
public class AnalyticsService
{
    public enum Result { Ok, NotInitialized, Disabled, TooManyParameters, SizeLimitReached, TooManyRequests }

    /// <summary>A setting: the page on which a player sees what is known about him.</summary>
    public const string DATA_PRIVACY_ADDRESS = "DATA_PRIVACY_ADDRESS";
    /// <summary>As long as a double click, which so opens one page.</summary>
    private const float answersAfter = 0.4f;

    public virtual bool HasDataPage => BrowserManager.Has(DATA_PRIVACY_ADDRESS);

    public virtual Result Send(string eventName, IReadOnlyList<(string Key, object Value)> parameters)
    {
        if (!Outside.Log.Loud) return Result.Ok;
        var told = parameters.Select(
            parameter => string.Create(CultureInfo.InvariantCulture, $" {parameter.Key}={parameter.Value}"));
        Outside.Log.Line($"analytics: {eventName}{string.Concat(told)}");
        return Result.Ok;
    }

    /// <summary>One of the two is called later: with the page's address, or with what went wrong.</summary>
    public virtual void AskDataPage(Action<string> success, Action<string> failure)
        => Scene.Current.Tweens.After(null, answersAfter, () =>
    {
        if (HasDataPage) success(Outside.Remote.GetString(DATA_PRIVACY_ADDRESS, ""));
        else failure($"{DATA_PRIVACY_ADDRESS} is not set");
    });
}
