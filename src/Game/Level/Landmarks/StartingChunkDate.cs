namespace Plinder;

/// <summary>The day's egg at the start: which tower this is.</summary>
public sealed class StartingChunkDate : Component
{
    /// <summary>Companions fly before it.</summary>
    private const int ORDER = Pet.PetOrder - 3;
    public required NumberComponent number;
    /// <summary>Glints above the last digit.</summary>
    public required SpriteRenderer renderer;
    public required MonthCanvas monthCanvas;
    private bool initialised;

    public static readonly Template Template = new("start_date", o =>
    {
        var number = new NumberComponent { digits = "egg.digits", kerning = 2, order = ORDER + 1 };
        var shine = new SpriteRenderer("date.shine", ORDER + 2);
        var month = MonthCanvas.Build(name => new Label(name.ToUpperInvariant(), Face.Sign, order: ORDER + 2), afterDay: true);
        // On the ground in the middle of the shaft, a cell and a half beside its own and four below.
        o.Add(new SceneObject("egg").At(24, -33)
                .Add(new SpriteRenderer("date.egg", ORDER))
                .Add(month.At(0, -18))
                .Add(new SceneObject("day").At(0, 14).Add(number))
                .Add(new SceneObject("shine").At(0, 18).Add(shine)))
            .Add(new StartingChunkDate { number = number, renderer = shine, monthCanvas = month.Get<MonthCanvas>()! });
    });

    protected override void Started()
    {
        var day = Globals.lastPlayedDay;
        number.Init(day.Day, SpriteSheets.Shared.Palette['3']);
        monthCanvas.ActivateMonthName(day.Month - 1);
    }

    protected override void FrameStep()
    {
        if (initialised || number.sprites.Count == 0) return;
        initialised = true;
        renderer.Object.Position = new Vector2(number.sprites[^1].Position.X, renderer.Position.Y);
    }
}
