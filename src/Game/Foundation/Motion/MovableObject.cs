/*
 * Runs one linear tween after another: when a drift ends, the object jumps back near its original
 * place and Drift starts the next. The height is drawn afresh around originalPosition, so it stays
 * within verticalRandomness of it.
 */
namespace Plinder;

/// <summary>Drifts by and begins again, each time at another height.</summary>
public sealed class MovableObject(Vector2 targetPosition, float duration = 1, float verticalRandomness = 10) : Component
{
    private Vector2 originalPosition;

    protected override void Started()
    {
        originalPosition = Object.LocalPosition;
        Drift(From());
    }

    private Vector2 From() => originalPosition + new Vector2(0, Chance.Range(-verticalRandomness, verticalRandomness));

    private void Drift(Vector2 from) =>
        Scene.Tweens.MoveLocal(Object, from + targetPosition, duration).Ease(Ease.Linear).Then(() =>
        {
            Object.LocalPosition = From();
            Drift(Object.LocalPosition);
        });
}
