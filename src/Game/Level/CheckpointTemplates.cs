/*
 * Builds the objects of a checkpoint from named templates, whose functions fill the object they
 * are given. BuildRoom serves the free and the paid room alike: it lays walls, floor and stall,
 * then ties chest, door, flags and price to one TwoChests, which the chest and the door call when
 * the checkpoint is won. BuildCounter hands rosette, number and pennants to a CheckpointCounter.
 * FruitPrice writes the cost on its sign once it starts.
 */
namespace Plinder;

/// <summary>
/// What stands at a checkpoint: the room beside the right wall, the rosette with its pennants, sign and arrow. Heights are
/// told from the room's place, 112 above the chunk's base; the floor lies 32 below it.
/// </summary>
public static class CheckpointTemplates
{
    /// <summary>
    /// Places are local to the room: the door is at x 0, the climb lies on the negative side, and
    /// the right wall takes the last 16 before roomRight.
    /// </summary>
    private const int floor = -32, roomLeft = 16, roomRight = 240, chestX = 128, roofY = 56;

    public static readonly Template[] All =
    [
        new("checkpoint_room", o => BuildRoom(o, false)),
        new("checkpoint_room_fruit", o => BuildRoom(o, true)),
        new("checkpoint_01", o => o.Add(new SceneObject("chck_arr").At(8, -8).Add(new SpriteRenderer("arrow.right", order: 5)).Add(new AnimatedElement("arrow.right")))),
        new("checkpoint_counter", BuildCounter),
        new("checkpoint_sign", o => o.Add(new CheckpointSign())),
    ];

    private static SceneObject Picture(string sprite, float x, float y, int order) => new SceneObject(sprite).At(x, y).Add(new SpriteRenderer(sprite, order));

    /// <summary>
    /// Takes the lower left corner and the size, and works out the middle for the collider: left 16
    /// and width 224 give x 128.
    /// </summary>
    private static void Solid(SceneObject room, float left, float bottom, float width, float height) => room.Add(new SceneObject("room wall")
        .Tagged("Default").In(Layers.scenery).Add(new BoxCollider(width, height, left + width / 2, bottom + height / 2)));

    private static void BuildRoom(SceneObject o, bool costsFruit)
    {
        // The slab reaches from -48 to -32, so its top is the floor line.
        Solid(o, roomLeft, floor - 16, roomRight - roomLeft, 16);
        Solid(o, roomRight - 16, floor, 16, 320);
        Solid(o, roomLeft, floor + 160, roomRight - roomLeft, 16);      // nobody kicks his way up to the next room
        for (int x = roomLeft; x < roomRight; x += 16)
        {
            // Fourteen tiles from x 16 to 224: the first and the last get an end shape, the twelve
            // between them the plain one.
            var type = x == roomLeft ? AutotileData.Type.SOLID_RIGHT : x == roomRight - 16 ? AutotileData.Type.SOLID_LEFT : AutotileData.Type.SOLID_HORIZONTAL;
            o.Add(new SceneObject("room floor").At(x, floor).Add(new TerrainRenderer
            {
                Name = Level.GetThemePrefix(Level.currentTheme) + ".B", Frame = (int)type, Order = 2,
            }));
        }

        // A stall: awning on two posts, a neon egg that points at the chest, a flag on each side.
        var roof = new List<SpriteRenderer>();
        // Six pieces, at x 80 to 160. Their renderers are also kept in a list, which TwoChests
        // gets below.
        for (int i = -3; i < 3; i++)
        {
            var tile = new SpriteRenderer("awning", order: 4);
            roof.Add(tile);
            o.Add(new SceneObject("awning").At(chestX + i * 16, roofY).Add(tile));
        }
        // The posts stand at x 84 and 171, halfway up at y 12, and measure 56 + 32 - 8 = 80.
        foreach (int x in new[] { chestX - 44, chestX + 43 }) o.Add(new SceneObject("post").At(x, (roofY + floor) / 2).Add(new Plate(2, roofY - floor - 8, new Rgba(0x5b, 0x4b, 0x6a), 3)));
        foreach (int x in new[] { chestX - 36, chestX + 35 }) o.Add(CheckpointLight.Hang(x, roofY - 14, costsFruit));
        var neon = new SpriteRenderer("neon", order: 4);
        o.Add(new SceneObject("neon").At(chestX, roofY + 22).Add(neon));

        // The same box goes on the object and into the chest, which gives it another size on
        // opening.
        var box = new BoxCollider(30, 22) { IsTrigger = true };
        var chest = new Chest { twoChestRef = null, bc = box, premiumFruitChest = costsFruit };
        o.Add(new SceneObject("chest").At(chestX, floor + 8).In(Layers.scenery).Add(new SpriteRenderer("chest", order: 5)).Add(box).Add(chest));

        var flags = new FlagController();
        for (int i = 0; i < 4; i++)
        {
            // Two flags on each side of the climb, at x -176, -160, -48 and -32. The picture hangs
            // 124 above the floor, at y 92.
            var flag = Flag.Make(-208 + 32 + i * 16 + (i > 1 ? 96 : 0), floor, 92 - floor);
            flags.flags.Add(flag.Get<Flag>()!);
            o.Add(flag);
        }
        NumberComponent? price = null;
        SpriteRenderer? fruit = null;
        if (costsFruit)
        {
            price = new NumberComponent { kerning = -1, order = 6 };
            fruit = new SpriteRenderer("fruit.strawberry", order: 6);
            // FruitPrice looks for the number on its own object, so the two must stay together.
            o.Add(new SceneObject("price").At(chestX + 40, floor + 22).Add(price).Add(new FruitPrice()));
            o.Add(new SceneObject("price fruit").At(chestX + 24, floor + 18).Add(fruit));
        }
        // Waits far below until the chest moves it up, and goes back to -300 afterwards.
        var words = new SceneObject("unlocked").At(chestX, -300).Add(new SpriteRenderer("plate.unlocked", order: 60));
        chest.checkpointUnlockedText = words;
        o.Add(words);

        // This is the top tile's place, y 32; the door hangs the other three below it, down to
        // -16.
        var door = new SceneObject("door").At(0, floor + 16 * Door.doorHeight);
        o.Add(door);
        var room = new TwoChests
        {
            fruitChest = chest, fruitLight = neon, fruitRoofTiles = roof, flagController = flags, door = null!,
            fruitPriceSign = price, fruitChestFruit = fruit,
        };
        // Door and TwoChests each require the other, so the room is made with a null door that is
        // filled in here, before either is added.
        room.door = new Door { chestControllerObject = room };
        door.Add(room.door);
        chest.twoChestRef = room;
        o.Add(flags).Add(room);
    }

    private static void BuildCounter(SceneObject o)
    {
        var rosette = new SpriteRenderer("rosette", order: 5);
        var number = new NumberComponent { kerning = -1, order = 7 };
        var bunting = new List<SpriteRenderer>();
        for (int i = 0; i < 6; i++)
        {
            var pennants = new SpriteRenderer("pennants", order: 4);
            bunting.Add(pennants);
            o.Add(new SceneObject("pennants").At(-64 + i * 32, 70).Add(pennants));
        }
        o.Add(new SceneObject("rosette").Add(rosette)).Add(new SceneObject("number").At(0, 4).Add(number));
        o.Add(new CheckpointCounter { rosette = rosette, nc = number, bunting = bunting });
    }
}

/// <summary>Says what the chest costs.</summary>
public sealed class FruitPrice : Component
{
    /// <summary>
    /// The chest checks and takes the same amount, so sign and payment agree.
    /// </summary>
    protected override void Started() => Get<NumberComponent>()?.SetNumber(Globals.CHECKPOINT_FRUIT_COST);
}
