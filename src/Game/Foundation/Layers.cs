namespace Plinder;

/// <summary>Physics layers, and which of them touch at all. The one place for both.</summary>
public static class Layers
{
    public const byte Default = 0, IgnoreRaycast = 1, UI = 2, player = 3, death = 4, heels = 5, scenery = 6, CloudPlatform = 7,
        conveyor = 8, fruit = 9, enemy = 10, passableEnemy = 11, walkableEnemy = 12,
            melee = 13, missile = 14, deadly = 15, Water = 16, squasher = 17;

    /// <summary>For a trigger that gathers fruit in the player's place.</summary>
    public const byte fruitGetter = 18;

    /// <summary>For pieces that fly about and come to lie, in nobody's way.</summary>
    public const byte debris = 19;

    /// <summary>For a mark that only the eye of a blade sees.</summary>
    public const byte endOfLook = 20;

    /// <summary>For what the player shoots: it bounces off ground and enemies, and he does not stand on it.</summary>
    public const byte pea = 26;

    /// <summary>What a ray sees that asks for no layers of its own. Water is there for enemies, who turn back at it.</summary>
    public const uint Seen = ~(1u << IgnoreRaycast | 1u << Water | 1u << debris | 1u << endOfLook | 1u << pea);

    /// <summary>All that can be stood on: scenery and clouds.</summary>
    public const uint Ground = 1u << scenery | 1u << CloudPlatform;

    /// <summary>These meet only whom their line names; all others meet everybody.</summary>
    private static readonly (byte Layer, uint Meets)[] table =
    [
        (UI, 0),
        // The body that stands and runs. What hurts or is picked up asks for the hurt box instead.
        (player, Mask(Default, IgnoreRaycast, scenery, CloudPlatform, conveyor, enemy, walkableEnemy, melee, missile)),
        (death, Mask(Default, fruit, scenery, enemy, walkableEnemy, melee, missile, deadly)),
        (heels, Mask(scenery, CloudPlatform, conveyor)),
        // Deep inside him. It must not stand on a cloud that lets the rest of him through.
        (squasher, Mask(Default, scenery, conveyor, enemy, walkableEnemy)),
        (conveyor, Mask(heels, player, squasher)),
        (fruit, Mask(death, fruitGetter)),
        (fruitGetter, Mask(fruit)),
        (debris, Ground),
        // A weapon that met walls would push its owner off his floor.
        (melee, Mask(player, death)),
        (endOfLook, 0),
        (pea, Ground | Mask(enemy, passableEnemy, walkableEnemy)),
        (Water, Mask(enemy, passableEnemy, walkableEnemy)),
    ];

    /// <summary>
    /// Enemies, their weapons and their shots never stand in each other's way. Their triggers do notice each other.
    /// </summary>
    private static readonly byte[] passEachOther = [enemy, passableEnemy, walkableEnemy, melee, missile];

    public static uint Mask(params ReadOnlySpan<byte> layers)
    {
        uint mask = 0;
        foreach (var layer in layers) mask |= 1u << layer;
        return mask;
    }

    /// <summary>Whether the object's layer is one of those in the mask.</summary>
    public static bool IsIn(this SceneObject item, uint mask) => (mask & 1u << item.Layer) != 0;

    public static void Apply(Physics physics)
    {
        physics.Unseen = ~Seen;
        foreach (var (layer, meets) in table)
            for (byte other = 0; other < 32; other++)
                if ((meets & 1u << other) == 0) physics.SetMeets(layer, other, false);
        foreach (byte one in passEachOther)
            foreach (byte other in passEachOther) physics.LetPass(one, other);
    }
}
