/*
 * Hands the scene one endless tween when it starts, between the object's local position at that
 * moment and that position plus amount.
 */
namespace Plinder;

/// <summary>Floats there and back for ever.</summary>
public sealed class Bobbing(Vector2 amount, float time, Func<float, float>? ease = null) : Component
{
    protected override void Started() =>
        Scene.Tweens.MoveLocal(Object, Object.LocalPosition + amount, time)
            .Ease(ease ?? Ease.OutQuad)
            .Loop(-1, Loops.BackAndForth);
}
