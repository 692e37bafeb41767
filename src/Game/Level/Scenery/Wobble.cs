namespace Plinder;

/// <summary>Rocks from side to side for ever.</summary>
public sealed class Wobble : Component
{
    /// <summary>Degrees to each side.</summary>
    public float wobbleAmount;
    /// <summary>Seconds from one side to the other.</summary>
    public float wobbleSpeed = 1;
    public Func<float, float> easeType = Ease.InOutSine;

    protected override void Started()
    {
        Object.LocalAngle = -wobbleAmount;
        Scene.Tweens.TurnLocal(Object, wobbleAmount, wobbleSpeed).Ease(easeType).Loop(loops: Loops.BackAndForth);
    }
}
