using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>
/// The picture of each power-up: the thing itself on a blue round, "powerup.KIND", and the same in a hop,
/// "powerup.KIND.hop".
/// </summary>
public static class PowerUpIcons
{
    private const int restFrames = 9, hopFrames = 4;

    public static bool Has(SelectionType kind) => kind is >= SelectionType.invicible and < SelectionType.none;

    /// <summary>What is no power-up shows as the invincibility.</summary>
    public static Look Still(SelectionType kind) => new("powerup." + (Has(kind) ? kind : SelectionType.invicible));

    /// <summary>While it waits in the slot.</summary>
    public static Look[] Loop(SelectionType kind)
        => [.. Enumerable.Repeat(Still(kind), restFrames), .. Enumerable.Repeat(Hop(kind), hopFrames)];

    /// <summary>As it comes out of a box. The last picture stays.</summary>
    public static Look[] Appearing(SelectionType kind) => [Still(kind), Hop(kind), new("powerup.flash"), Hop(kind), Still(kind)];

    private static Look Hop(SelectionType kind) => new(Still(kind).Sprite + ".hop");
}
