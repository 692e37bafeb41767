/*
 * Passes the player's touch on to the bumper that this side belongs to. Started looks up that
 * corner or bar among the parents and reads the side from the object's name; CollisionBegan then
 * hands the side over, and the bumper translates it with SideOf before it throws him.
 */
namespace Plinder;

/// <summary>One solid side of an older bar or corner. Its object's name tells which.</summary>
public sealed class BumperColliderOld : Component
{
    /// <summary>
    /// The numbers differ from those of BumperPart.Side, where btm is 1 and not 0, so convert
    /// through the table, never by a cast.
    /// </summary>
    public enum BumpPlain { btm, left, right, top_right, top_left, top }

    /// <summary>The first word that a name holds counts, so "top" comes last.</summary>
    private static readonly (string Word, BumpPlain Plain, BumperPart.Side Side)[] sides =
    [
        ("top_left", BumpPlain.top_left, BumperPart.Side.top_left),
        ("top_right", BumpPlain.top_right, BumperPart.Side.top_right),
        ("side_left", BumpPlain.left, BumperPart.Side.left),
        ("side_right", BumpPlain.right, BumperPart.Side.right),
        ("btm", BumpPlain.btm, BumperPart.Side.btm),
        ("top", BumpPlain.top, BumperPart.Side.top),
    ];

    public bool isCorner, isBar;
    public BumperCornerOld? _bc;
    public BumperBarOld? _bb;
    public BumpPlain _plain;

    public static BumperPart.Side SideOf(BumpPlain plain) => Array.Find(sides, s => s.Plain == plain).Side;
    public static string WordFor(BumperPart.Side side) => Array.Find(sides, s => s.Side == side).Word;

    protected override void Started()
    {
        if (isCorner && _bc == null) _bc = Object.GetInParents<BumperCornerOld>();
        else if (isBar) _bb ??= Object.GetInParents<BumperBarOld>();
        // Without a match Find gives a default tuple with a null Word, and _plain keeps its value.
        if (Array.Find(sides, s => Object.Name.Contains(s.Word)) is { Word: not null } named) _plain = named.Plain;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Object.Tag != "Player") return;
        if (isCorner) _bc?.bumperCollision(_plain);
        else if (isBar) _bb?.bumperCollision(_plain);
    }
}
