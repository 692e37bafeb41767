/*
 * Moves both pieces from the places they had at creation, by an offset worked out in each frame
 * from progress, which runs from 0 to 10 when opening and back when closing.
 */
namespace Plinder;

/// <summary>Two side pieces of a bar that slide apart, and bounce together again.</summary>
public sealed class ButtonBackground : Component
{
    private const float way = 35, opens = 0.5f, closes = 0.05f, end = 10;

    public required SceneObject left, right;
    private float leftX, rightX, progress;
    private bool expanding;

    protected override void Created() => (leftX, rightX) = (left.LocalPosition.X, right.LocalPosition.X);

    public void clicked()
    {
        expanding = !expanding;
        progress = expanding ? 0 : end;
    }

    public void shrink()
    {
        // clicked turns the state over, so without this test a closed bar would open.
        if (expanding) clicked();
    }

    protected override void FrameStep()
    {
        float rest = end - progress;
        // Opening takes 20 steps along a quarter sine, with 35 * sin 45° = 24.7 at the middle.
        // Closing takes about 200 along a fading cosine, whose absolute value makes the pieces
        // bounce at their rest instead of crossing it.
        float off = expanding ? way * MathF.Sin(progress / end * MathF.PI / 2)
            : MathF.Abs(way * MathF.Exp(-0.85f * rest) * MathF.Cos(1.95f * MathF.PI * rest));
        progress = expanding ? MathF.Min(end, progress + opens) : MathF.Max(0, progress - closes);
        left.LocalPosition = left.LocalPosition with { X = leftX - off };
        right.LocalPosition = right.LocalPosition with { X = rightX + off };
    }
}
