namespace Plinder;

/// <summary>The twelve names of the months, of which one shows.</summary>
public sealed class MonthCanvas : Component
{
    /// <summary>January first.</summary>
    public required SceneObject[] monthNames;

    /// <summary>A language may bend it after the day's number: its text then reads "alone / after a number".</summary>
    public static string NameOf(int month, bool afterDay = false)
        => Texts.Get($"month.{month}").Split(" / ")[afterDay ? ^1 : 0];

    /// <summary>With its names below it.</summary>
    public static SceneObject Build(Func<string, Renderer> write, bool afterDay = false)
    {
        var names = Enumerable.Range(1, 12)
            .Select(month => NameOf(month, afterDay))
            .Select(name => new SceneObject(name).Add(write(name)).Off())
            .ToArray();
        var month = new SceneObject("month").Add(new MonthCanvas { monthNames = names });
        foreach (var name in names) month.Add(name);
        return month;
    }

    /// <summary>0 is January.</summary>
    public void ActivateMonthName(int monthNameIndex)
    {
        for (int i = 0; i < monthNames.Length; i++) monthNames[i].Active = i == monthNameIndex;
    }
}
