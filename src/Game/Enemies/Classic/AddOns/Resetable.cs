namespace Plinder;

/// <summary>Lets somebody reset a classic enemy without knowing its kind.</summary>
public sealed class Resetable : Component
{
    public Action? resetDel;

    protected override void Started()
    {
        if (Get<EnemyBase>() is { } enemy) resetDel = enemy.reset;
    }

    public void reset() => resetDel?.Invoke();
}
