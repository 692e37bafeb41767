/*
 * Makes a pool of twenty switched-off sparkles; each update draws those switched on toward the
 * fruit counter and switches them off on arrival.
 */
namespace Plinder;

/// <summary>Sparkles that wait to fly to the fruit counter. Whoever switches one on sends it off.</summary>
public sealed partial class Player
{
    private const int SparkleCount = 20, FullSparkle = 1;
    private const float SparklePull = 10, SparkleArrives = 10;

    private static readonly Template fruitEffect = new("fruit sparkle", o => o
        .Off()
        .Add(new SpriteRenderer("fx.golden", Ui.HUD) { Frame = FullSparkle }));

    public readonly List<SceneObject> fruitEffects = [];

    private void MakeFruitEffects()
    {
        var sparkleContainer = Scene.Take(new SceneObject("Sparkles"));
        for (int i = 0; i < SparkleCount; i++) fruitEffects.Add(fruitEffect.CopyInWorld(sparkleContainer, Position));
    }

    private void UpdateFruitEffects()
    {
        foreach (var sparkle in fruitEffects)
        {
            if (!sparkle.Active) continue;
            var way = fruitTarget - sparkle.Position;
            // The move is a share of the way left, so it slows near the counter: with a step of
            // 0.02, a sparkle 100 away moves 20, then 16.
            sparkle.Position += way * SparklePull * Clock.Step;
            sparkle.Active = way.Length() >= SparkleArrives;
        }
    }
}
