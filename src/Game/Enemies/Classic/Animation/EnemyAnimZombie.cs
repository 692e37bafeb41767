namespace Plinder;

/// <summary>The controller of the zombie, whose stomped frames show it fall apart and rise again.</summary>
public sealed class EnemyAnimZombie(string species) : EnemyAnimStriding(species)
{
    private const float RisesAfter = 3.2f, GroanVolume = 0.8f;

    public override void setStompAnimation()
    {
        base.setStompAnimation();
        After(RisesAfter, Groan);
    }

    private void Groan()
    {
        if (!enemyBase.dead) SoundManager.instance.playSound("zombie", GroanVolume);
    }

    public override void extraReset() => Object.Layer = Layers.enemy;
}
