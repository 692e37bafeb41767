namespace Plinder;

/// <summary>Something for enemies to aim at in a scene without a player. There is one at most.</summary>
public sealed class PlayerDummy : Component
{
    public static PlayerDummy? instance;

    public static readonly Template Template = new("PlayerDummy", o => o.Add(new PlayerDummy()));

    protected override void Created()
    {
        if (instance.Exists()) Object.Destroy();
        else instance = this;
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
