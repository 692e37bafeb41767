namespace Plinder;

/// <summary>The older corner, whose sides are <see cref="BumperColliderOld"/>s. Their names tell which way it stands.</summary>
public sealed class BumperCornerOld : CornerBumper
{
    protected override void Started()
    {
        base.Started();
        foreach (var child in Object.Children)
            if (child.Name.Contains("side_left")) _type = CornerType.sw;
            else if (child.Name.Contains("side_right")) _type = CornerType.se;
    }

    public void bumperCollision(BumperColliderOld.BumpPlain plain)
        => StartBounce(Player.instance!.Get<Collider>()!, BumperColliderOld.SideOf(plain));
}
