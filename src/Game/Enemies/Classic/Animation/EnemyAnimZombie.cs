namespace Plinder;

/// <summary>The controller of the zombie, whose stomped frames show it fall apart and rise again.</summary>
public sealed class EnemyAnimZombie(string species) : EnemyAnimStriding(species)
{
    private const float RisesAfter = 3.2f;

    public override void setStompAnimation()
    {
        base.setStompAnimation();
        SoundManager.instance.playDelayedSound("zombie", RisesAfter);
    }

    public override void extraReset() => Object.Layer = Layers.enemy;
}
