namespace Plinder;

/// <summary>A padlock with a skull's face. A skull lock wears one for each enemy that still lives.</summary>
public sealed class Skull() : SkullLockToken("skulllock.skull", delay: 0.5f)
{
    public static readonly Template Template = new("skull_lock_skull", o => o
        .Add(new SpriteRenderer { Order = 2 })
        .Add(new Skull()));

    public override void show()
    {
        Scene.Log.Line("state:" + state);
        if (state == STATE.INACTIVE) Scene.Log.Line("->skull show");
        base.show();
    }
}
