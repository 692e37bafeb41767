namespace Plinder;

/// <summary>A classic enemy that stays where it is put.</summary>
public class EnemyStatic : EnemyBase
{
    protected override void Started()
    {
        base.Started();
        Scene.Log.Line("enemy static start");
    }

    /// <summary>Where walkers and fliers move, it does nothing.</summary>
    public void movementUpdate() { }
}
