namespace Plinder;

/// <summary>The fork that points up from his head while he has the hook, whenever it is not in flight.</summary>
public sealed class WornFork() : PlayerGear(offset: new(0, 15), mirrors: false)
{
    public static readonly Template Template = new("WornFork", o => o
        .Add(new SpriteRenderer("hook.fork", Behind))
        .Add(new WornFork()));

    protected override void LateStep()
    {
        base.LateStep();
        Get<SpriteRenderer>()!.Visible = player.IsAlive() && !player.IsHookOut;
    }
}
