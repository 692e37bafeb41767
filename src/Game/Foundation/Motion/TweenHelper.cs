namespace Plinder;

/// <summary>Tweens whose settings are kept as one value.</summary>
public static class TweenHelper
{
    public readonly record struct PunchValues(Vector2 scale, float duration, int vibrato = 10, float elasticity = 1);

    public static Tween PunchScale(SceneObject item, PunchValues punch)
        => item.Scene.Tweens.PunchScale(item, punch.scale, punch.duration, punch.vibrato, punch.elasticity);
}
