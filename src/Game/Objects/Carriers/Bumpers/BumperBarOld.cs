namespace Plinder;

/// <summary>The older bar, whose sides are <see cref="BumperColliderOld"/>s: it never throws twice in one touch.</summary>
public sealed class BumperBarOld : BarBumper
{
    public void bumperCollision(BumperColliderOld.BumpPlain plain)
        => StartBounce(Player.instance!.Get<Collider>()!, BumperColliderOld.SideOf(plain));
}
