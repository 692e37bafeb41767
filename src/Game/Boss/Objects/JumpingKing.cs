namespace Plinder;

/// <summary>A small King who hops up behind a laid table, now here, now there, to see whether breakfast is coming.</summary>
public sealed class JumpingKing : Component
{
    private const float RestY = -85, LowHopY = -26, HighHopY = -6;

    /// <summary>Cloth in the shade is no wall: the player jumps up through it.</summary>
    private static readonly Rgba shade = new(150, 140, 175);

    /// <summary>The table hangs below the floor above its cell. He is behind it, and both are behind the terrain.</summary>
    public static readonly Template Template = new("king_table", o => o
        .Add(new SceneObject("cloth").At(0, 10)
            .Add(new SpriteRenderer("opening.tablecloth", order: 2) { Tiles = new(12, 1), Tint = shade }))
        .Add(new SceneObject("behind").At(0, 74).Add(new SceneObject("king").At(0, RestY)
            .Add(new SpriteRenderer("king.hopping.shade", order: 1))
            .Add(new AnimatedElement("king.hopping.shade"))
            .Add(new JumpingKing()))));

    protected override void Enabled() => NewJump();

    protected override void Disabled() => Scene.Tweens.Kill(Object);

    private void NewJump()
    {
        bool high = Chance.Range(0, 100) < 20, left = Chance.Range(0, 100) > 50;
        int inward = Chance.Range(0, 50);
        Object.LocalPosition = new(left ? 42 + inward : 152 - inward, RestY);
        int drift = Chance.Range(-20, 20);
        Get<SpriteRenderer>()!.FlipX = Chance.Range(0, 100) > 50;

        var tweens = Scene.Tweens;
        float time = high ? 0.8f : 0.6f;
        tweens.Sequence(Object).InGameTime()
            .Append(tweens.MoveLocalY(Object, high ? HighHopY : LowHopY, time).Ease(Ease.OutExpo))
            .Append(tweens.MoveLocalY(Object, RestY, time).Ease(Ease.InExpo))
            .Wait(1)
            .Insert(0, tweens.MoveLocalX(Object, drift, 2 * time).Relative())
            .Then(NewJump);
    }
}
