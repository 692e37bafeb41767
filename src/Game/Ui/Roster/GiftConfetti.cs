namespace Plinder;

/// <summary>
/// One burst of paper out of a present. It flies in frames, since presents are opened while the game stands still.
/// </summary>
public sealed class GiftConfetti : Renderer
{
    private const int pieces = 90, framesAPicture = 6;
    private const float life = 2.6f, slowest = 80, fastest = 420, lift = 110, gravity = 150, drag = 0.94f, reach = 200;
    private const string colours = "hsdwlb";

    private readonly (Vector2 Place, Vector2 Speed)[] paper = new (Vector2, Vector2)[pieces];
    private int age;

    public override string What => "fx.confetti";
    public override Area LocalBounds => Area.Around(Vector2.Zero, new(2 * reach));

    protected override void Created()
    {
        foreach (ref var piece in paper.AsSpan())
        {
            var (sin, cos) = MathF.SinCos(Chance.Range(0, MathF.Tau));
            piece.Speed = new Vector2(cos, sin) * Chance.Range(slowest, fastest) + new Vector2(0, lift);
        }
    }

    protected override void FrameStep()
    {
        foreach (ref var piece in paper.AsSpan())
        {
            piece.Speed = piece.Speed * drag - new Vector2(0, gravity * Clock.Frame);
            piece.Place += piece.Speed * Clock.Frame;
        }
        if (++age * Clock.Frame > life) Object.Destroy();
    }

    protected override void Draw(Pen pen)
    {
        var sprite = SpriteSheets.Shared[What];
        // The pieces of paper go one after the other, through the second half of the burst.
        int left = Math.Min(pieces, (int)(2 * pieces * (1 - age * Clock.Frame / life)));
        for (int i = 0; i < left; i++)
        {
            var frame = sprite.Frames[(age / framesAPicture + i) % sprite.Frames.Length];
            var area = Area.Around(Vector2.Round(paper[i].Place) + new Vector2(0.5f), new(sprite.Width, sprite.Height));
            pen.Stamp(frame, area, SpriteSheets.Shared.Palette[colours[i % colours.Length]]);
        }
    }
}
