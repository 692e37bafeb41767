/*
 * Builds the objects of a checkpoint from named templates. BuildRoom first has BuildHall put up
 * walls and floor, then places chest, flags, arrow and door, and ties them to one TwoChests; only
 * the paid room gets prices, from Price. The references between chest, door and TwoChests run in
 * circles, so they are closed after the objects are made. BuildStall puts a stall with lanterns
 * into a room it is given, and BuildCounter makes the rosette with its number, pennants and cheer.
 */
namespace Plinder;

/// <summary>
/// What stands at a checkpoint: the room beside the right wall, the rosette with its pennants, sign and arrow. Heights are
/// told from the room's place, 112 above the chunk's base; the floor lies 32 below it.
/// </summary>
public static class CheckpointTemplates
{
    /// <summary>
    /// Places are local to the room, whose x 0 is the door at the right edge of the column. A place
    /// in the column therefore becomes local by taking off columnWidth.
    /// </summary>
    private const int columnWidth = 208, floor = -32, roomLeft = 16, roomRight = 240;
    private const int hallHeight = 272, chestX = 128, eaves = 76;

    public static readonly Template[] All =
    [
        new("checkpoint_room", o => BuildRoom(o, costsFruit: false)),
        new("checkpoint_room_fruit", o => BuildRoom(o, costsFruit: true)),
        new("checkpoint_01", o => o.Add(new SceneObject("chck_arr").At(TileMap.CellMiddle)
            .Add(new SpriteRenderer("arrow.right", order: 5))
            .Add(new AnimatedElement("arrow.right")))),
        new("checkpoint_counter", BuildCounter),
        new("checkpoint_sign", o => o.Add(new CheckpointSign())),
    ];

    /// <summary>What stands over the chest, with a lantern on each side.</summary>
    public static SpriteRenderer BuildStall(SceneObject room, string stall, bool costsFruit)
    {
        var picture = new SpriteRenderer(stall, order: 3);
        room.Add(new SceneObject("stall").At(chestX, floor).Add(picture));
        // The lanterns hang at x 92 and 164, both at y 44, which is eaves above the floor.
        foreach (int side in new[] { -1, 1 })
            room.Add(CheckpointLight.Hang(chestX + side * 36, floor + eaves, stall, costsFruit));
        // Returned so that the caller can go on working with the picture.
        return picture;
    }

    /// <summary>An arrow below the eaves, right above the chest.</summary>
    private static SpriteRenderer BuildArrow(SceneObject room)
    {
        // The renderer is returned because TwoChests takes it as its fruitLight.
        var arrow = new SpriteRenderer("arrow.down", order: 5);
        room.Add(new SceneObject("arrow").At(chestX, floor + 54).Add(arrow).Add(new AnimatedElement("arrow.down")));
        return arrow;
    }

    private static void BuildRoom(SceneObject o, bool costsFruit)
    {
        BuildHall(o);
        foreach (int side in new[] { -1, 1 })
            o.Add(new SceneObject("stall flag").At(chestX + side * 78, floor)
                .Add(new SpriteRenderer("flag.wave", order: 3))
                .Add(new AnimatedElement("flag.wave")));

        // One box for the object and for the chest, which resizes it when it opens: another one in
        // bc would leave the touched area as it was.
        var box = new BoxCollider(30, 22) { IsTrigger = true };
        // Neither runs nor shows at first; the chest starts it with its other effects.
        var burst = new AnimatedElement("chest.burst") { started = false, disableSpriteRenderererWhenNotActive = true };
        o.Add(new SceneObject("burst").At(chestX, floor + 44).Add(new SpriteRenderer("chest.burst", order: 4)).Add(burst));
        // The TwoChests does not exist yet, so the reference is set further down. Left null, the
        // chest would open without unlocking the checkpoint.
        var chest = new Chest { twoChestRef = null, bc = box, premiumFruitChest = costsFruit, confettiTarget = burst };
        o.Add(new SceneObject("chest").At(chestX, floor + 8).In(Layers.scenery)
            .Add(new SpriteRenderer("chest", order: 5))
            .Add(box)
            .Add(chest));

        var flags = new FlagController();
        // Counted from the column's left edge, in pairs that mirror each other about its middle at
        // 112. Locally they are -176, -150, -42 and -16.
        foreach (int x in new[] { 32, 58, 166, 192 })
        {
            var flag = Flag.Make(x - columnWidth, floor, 124);
            flags.flags.Add(flag.Get<Flag>()!);
            o.Add(flag);
        }
        var words = new SceneObject("unlocked").At(chestX, -300).Add(new SpriteRenderer("plate.unlocked", order: 60))
            .Add(new ShareTag());
        chest.checkpointUnlockedText = words;
        o.Add(words);

        var door = new SceneObject("door").At(0, floor + 16 * Door.doorHeight);
        o.Add(door);
        var room = new TwoChests
        {
            fruitChest = chest,
            fruitLight = BuildArrow(o),
            flagController = flags,
            door = null!,
        };
        // Each requires the other, so the null door above lasts only until this line; the door
        // calls its controller as soon as the player is near.
        room.door = new Door { chestControllerObject = room };
        // In a free room these four references are not set here.
        if (costsFruit)
        {
            // The price stands beside the chest, and outside, before he goes in.
            (room.fruitChestFruit, room.fruitPriceSign) = Price(o, chestX + 32, floor + 30);
            (room.door.fruitSign, room.door.fruitCounter) = Price(o, -28, floor + 60);
        }
        door.Add(room.door);
        chest.twoChestRef = room;
        o.Add(flags).Add(room);
    }

    /// <summary>Floor, right wall, and a roof beyond the view that stops who can fly.</summary>
    private static void BuildHall(SceneObject o)
    {
        // The floor slab ends at its top on -32, the right wall stands on that line, and the roof
        // begins at -32 + 272 = 240. The left side stays open for the door.
        o.Add(UnseenWall.Make(roomLeft, floor - 16, roomRight - roomLeft, 16))
            .Add(UnseenWall.Make(roomRight - 16, floor, 16, hallHeight))
            .Add(UnseenWall.Make(roomLeft, floor + hallHeight, roomRight - roomLeft, 16));
        var theme = Level.GetThemePrefix(Level.currentTheme);
        for (int x = roomLeft; x < roomRight; x += 16)
        {
            // The row runs from x 16 to 224; its two end tiles get shapes of their own.
            var type = x == roomLeft ? AutotileData.Type.SOLID_RIGHT
                : x == roomRight - 16 ? AutotileData.Type.SOLID_LEFT
                : AutotileData.Type.SOLID_HORIZONTAL;
            o.Add(new SceneObject("room floor").At(x, floor).Add(new TerrainRenderer
            {
                Name = theme + ".A",
                Frame = (int)type,
                Order = 2,
            }));
        }
        // The picture covers the hall and the 16 of the floor slab: 288 / 32 = 9 repeats. A
        // hallHeight that makes this a fraction would cut a tile.
        o.Add(new SceneObject("right wall").At(roomRight, floor + hallHeight)
            .Add(new SpriteRenderer(theme + ".wall", SideWalls.cellOrder)
            {
                Tiles = new(1, (hallHeight + 16) / 32f),
                FlipX = true,
            }));
    }

    private static (SpriteRenderer, NumberComponent) Price(SceneObject o, float x, float y)
    {
        var fruit = new SpriteRenderer("fruit.strawberry", order: 6);
        // Aligned left, the number keeps its distance from the fruit however many digits it has.
        var number = new NumberComponent { kerning = -1, alignment = NumberComponent.Alignment.LEFT, order = 6 };
        o.Add(new SceneObject("price fruit").At(x, y - 5).Add(fruit))
            .Add(new SceneObject("price").At(x + 8, y).Add(number).Add(new FruitPrice()));
        // Both parts go back to the caller, who gives one pair to the room and one to the door.
        return (fruit, number);
    }

    private static void BuildCounter(SceneObject o)
    {
        var rosette = new SpriteRenderer("rosette", order: 5);
        var number = new NumberComponent { kerning = -1, order = 7 };
        var bunting = new List<SpriteRenderer>();
        // Six pennants from x -96 to 64. The counter gets their renderers as a list.
        for (int i = 0; i < 6; i++)
        {
            var pennants = new SpriteRenderer("pennants", order: 4);
            bunting.Add(pennants);
            o.Add(new SceneObject("pennants").At(-96 + i * 32, 106).Add(pennants));
        }
        o.Add(new SceneObject("rosette").Add(rosette)).Add(new SceneObject("number").At(0, 2).Add(number));
        // Hidden and at rest until it is started through the counter's celebration. Its order 6
        // lies between the rosette's 5 and the number's 7.
        var cheer = new AnimatedElement("rosette.cheer")
        {
            started = false,
            disableSpriteRenderererWhenNotActive = true,
            disableOnFinish = true,
        };
        o.Add(new SceneObject("cheer").Add(new SpriteRenderer("rosette.cheer", order: 6)).Add(cheer));
        o.Add(new CheckpointCounter { rosette = rosette, nc = number, bunting = bunting, celebration = cheer });
    }
}
