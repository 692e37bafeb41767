namespace Plinder;

/// <summary>The leaf of the calendar over the start: which day's tower this is.</summary>
public sealed class StartingChunkDate : Component
{
    private const int ORDER = 4;
    public required NumberComponent number;
    /// <summary>Sits on the last digit.</summary>
    public required SpriteRenderer renderer;
    public required MonthCanvas monthCanvas;
    private bool initialised;

    public static readonly Template Template = new("start_date", o =>
    {
        var number = new NumberComponent { digits = "date.digits", kerning = 1, order = ORDER + 1 };
        var yolk = new SpriteRenderer("date.yolk", ORDER + 2);
        var month = MonthCanvas.Build(name => new Label(name.ToUpperInvariant(), Face.Sign, order: ORDER + 1));
        // In the middle of the shaft, a cell and a half beside its own.
        o.Add(new SceneObject("leaf").At(24, -8).Add(new SpriteRenderer("date.leaf", ORDER))
                .Add(month.At(0, 15)).Add(new SceneObject("day").At(6, 0).Add(number)).Add(new SceneObject("yolk").At(0, -13).Add(yolk)))
            .Add(new StartingChunkDate { number = number, renderer = yolk, monthCanvas = month.Get<MonthCanvas>()! });
    });

    protected override void Started()
    {
        var day = Globals.lastPlayedDay;
        number.SetNumber(day.Day);
        monthCanvas.ActivateMonthName(day.Month - 1);
    }

    protected override void FrameStep()
    {
        if (initialised || number.sprites.Count == 0) return;
        initialised = true;
        renderer.Object.Position = new Vector2(number.sprites[^1].Position.X, renderer.Position.Y);
    }
}
