/*
 * Shows one fruit rising and fading, then destroys its object. Place it and call Init before
 * Execute, which fixes the end point from the position at that moment.
 */
namespace Plinder;

/// <summary>The picture of a fruit that drifts away and fades.</summary>
public sealed class FadeFruit : Component
{
    public static readonly Template Template = new("fading fruit", o => o
        .Add(new SpriteRenderer(GetSpriteByFruitType(0), Spawning.EffectOrder))
        .Add(new FadeFruit()));

    public Vector2 movePos = new(0, 20);
    public float moveTime = 0.6f, destroyDelayTime = 0.1f;
    public Func<float, float> moveCurve = Ease.OutCubic, fadeCurve = Ease.InQuad;

    public static bool IsFruitTypeValid(int type) => type is >= 0 and < (int)Fruit.Type.Length;
    /// <summary>
    /// Length and negative numbers are out of range and give kind 0, not an error.
    /// </summary>
    public static string GetSpriteByFruitType(int type) => "fruit." + FruitBase.Kinds[IsFruitTypeValid(type) ? type : 0];

    public void Init(int targetFruitType) => Get<SpriteRenderer>()!.Name = GetSpriteByFruitType(targetFruitType);
    public Vector2 GetTargetMovePosition() => Position + movePos;

    /// <summary>
    /// Move and fade run together for 0.6, then 0.1 passes: gone after 0.7.
    /// </summary>
    public void Execute() => Scene.Tweens.Sequence(this)
        .Append(Scene.Tweens.Move(Object, GetTargetMovePosition(), moveTime).Ease(moveCurve))
        .Join(Scene.Tweens.Fade(Get<SpriteRenderer>()!, 0, moveTime).Ease(fadeCurve))
        .Wait(destroyDelayTime)
        .Then(Object.Destroy);
}
