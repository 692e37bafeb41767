namespace Plinder;

/// <summary>The twelve names of the months, of which one shows.</summary>
public sealed class MonthCanvas : Component
{
    /// <summary>January first.</summary>
    public required SceneObject[] monthNames;
    /// <summary>Holds the names; hidden for a selfie.</summary>
    public readonly SceneObject parentGO = new("names");

    /// <summary>With its names below it.</summary>
    public static SceneObject Build(Func<string, Renderer> write)
    {
        var names = Enumerable.Range(1, 12)
            .Select(month => Texts.Get($"month.{month}"))
            .Select(name => new SceneObject(name).Add(write(name)).Off())
            .ToArray();
        var canvas = new MonthCanvas { monthNames = names };
        foreach (var name in names) canvas.parentGO.Add(name);
        return new SceneObject("month").Add(canvas).Add(canvas.parentGO);
    }

    protected override void Enabled()
    {
        ShareScreenButton.onPressSelfieEvent += Hide;
        ShareScreenButton.onCancelShareEvent += Show;
    }

    protected override void Disabled()
    {
        ShareScreenButton.onPressSelfieEvent -= Hide;
        ShareScreenButton.onCancelShareEvent -= Show;
    }

    private void Hide() => parentGO.Active = false;
    private void Show() => parentGO.Active = true;

    /// <summary>0 is January.</summary>
    public void ActivateMonthName(int monthNameIndex)
    {
        for (int i = 0; i < monthNames.Length; i++) monthNames[i].Active = i == monthNameIndex;
    }
}
