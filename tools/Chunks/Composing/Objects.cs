using System.Globalization;

namespace Plinder.Chunks;

/// <summary>What an object is to the runner.</summary>
enum Feel
{
    /// <summary>He passes through: pictures, signs, doors that open.</summary>
    Air,
    Solid, Cloud, BeltRight, BeltLeft, Rubber, Pink, Blue,
    /// <summary>Solid until it breaks: every proof holds with it there and with it gone.</summary>
    Fickle,
    /// <summary>Kills where it stands, or along its path.</summary>
    Deadly,
    /// <summary>Strikes when he is there: its whole way counts as deadly, so that there is another.</summary>
    Striking,
    /// <summary>Solid, and kills around it.</summary>
    Rim,
    Spring, Fruit, Mace, Portal, Edge,
}

/// <summary>An object by the name that stands in the files. The box is what touches him, in units from the lower left corner of its cell.</summary>
sealed record ObjectKind(string Name, Feel Feel, Box Box, int Number)
{
    /// <summary>Of a mace: the links of its chain.</summary>
    public int Length => Number;
    /// <summary>Of a spring: -1 throws to the left, +1 to the right, 0 up.</summary>
    public int Way => Number;

    /// <summary>
    /// Every name that a piece may hold; the game has a template of exactly that name. "tropical" in a name stands for the day's theme.
    /// </summary>
    const string table = """
        tile11                  solid                           ; left side wall
        tile12                  solid                           ; right side wall
        Autotile_A              solid                           ; floors and blocks, first look
        Autotile_B              solid                           ; second look, does not join with the first
        Autotile_cloud          cloud                           ; carries from above, open from below
        fruit0                  fruit                           ; worth 1
        fruit1path              fruit                           ; worth 1, rides a path
        fruit2                  fruit                           ; worth 5, rides a path or stands still
        generic                 deadly   2 0 14 10              ; thorns, drawn pointing up

        spring_up               spring   0                      ; throws him higher than two jumps
        spring_right            spring   1
        spring_left             spring   -1
        saw                     deadly   -1 -1 17 17
        saw_edge                rim      -5 -5 21 21            ; sits in a wall and shows its rim
        mace                    mace     3                      ; the number is the length of its chain
        mace_double             mace     2
        squash_block            deadly   -2 -18 34 18           ; the heavy blocks hang on their upper left cell; nobody squeezes past them
        squash_block_spiked     deadly   -2 -18 34 18
        riding_block            deadly   -2 -18 34 18
        retracting_block        deadly   -2 -18 34 18
        blade                   striking -2 -18 34 18
        moving_cloud            air                             ; no proof counts on those who come and go
        falling_cloud           air
        elevator                air
        bubble                  air
        laser_guns              striking -32 4 48 12
        gas                     air                             ; only who stays there dies
        log                     air                             ; turns enemies back
        log_upright             air
        rubber                  rubber
        bounce_pin              deadly                          ; harmless, but no wall to kick off
        portal                  portal
        portal_edge             edge                            ; stands in the left side wall, and brings him to the right one
        portal_edge_right       edge
        ice                     solid
        conveyor_right          beltright
        conveyor_left           beltleft
        break_block             fickle
        block_pink              pink
        block_blue              blue
        fire_brick              solid                           ; burns who waits
        mud                     air

        start_date              air                             ; day and month of the level
        tv                      air                             ; tomorrow's theme
        checkpoint_room         air                             ; the side room with the free chest; its door closes column 13
        checkpoint_room_fruit   air                             ; the same with the chest that costs fruit
        checkpoint_01           air                             ; the arrow that points to the room
        checkpoint_counter      air                             ; rosette with the checkpoint's number
        checkpoint_sign         air                             ; brings the clock
        bonus_entrance_hide     solid                           ; wall that goes where a bonus room has its door
        bonus_entrance_tile     solid                           ; wall that becomes the frame of that door
        trophy                  air
        final_chunk             air                             ; holds the camera and fades the timer near the trophy
        reward_powerup_box      air
        missing_king_poster     air
        notification_box        air
        king_battle             air
        boss_barrier            air
        """;

    static readonly Dictionary<string, ObjectKind> all = table.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Select(Read).ToDictionary(kind => kind.Name);

    public static IEnumerable<ObjectKind> All => all.Values;
    public static ObjectKind? Named(string name) => all.GetValueOrDefault(name);

    static ObjectKind Read(string line)
    {
        var words = line.Split(';')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        double[] numbers = [.. words.Skip(2).Select(word => double.Parse(word, CultureInfo.InvariantCulture))];
        return new ObjectKind(words[0], Enum.Parse<Feel>(words[1], ignoreCase: true), numbers.Length == 4 ? new Box(numbers[0], numbers[1], numbers[2], numbers[3]) : new Box(0, 0, 16, 16), (int)numbers.FirstOrDefault());
    }

    /// <summary>The box after a turn clockwise by quarters within its cell.</summary>
    public Box Turned(int degrees) => ((degrees % 360 + 360) % 360) switch
    {
        90 => new Box(Box.Bottom, 16 - Box.Right, Box.Top, 16 - Box.Left),
        180 => new Box(16 - Box.Right, 16 - Box.Top, 16 - Box.Left, 16 - Box.Bottom),
        270 => new Box(16 - Box.Top, Box.Left, 16 - Box.Bottom, Box.Right),
        _ => Box,
    };
}
