/*
 * Draws each face once for every grade and joins the drafts into the text of one file, turning
 * signs into objects cell by cell.
 */
namespace Plinder.Chunks;

/// <summary>Makes files of the pieces that the game asks for by name. Their signs stand for one object each.</summary>
static class Fixtures
{
    /// <summary>
    /// The signs '-' and ',' borrow the entries of '~' and '=', so drawing them throws if those
    /// keys go.
    /// </summary>
    static readonly Dictionary<char, string> objects = new()
    {
        ['='] = "Autotile_A",
        ['%'] = "Autotile_B",
        ['~'] = "Autotile_cloud",
        ['o'] = "fruit0",
        ['O'] = "fruit2",
        ['D'] = "start_date",
        ['T'] = "tv",
        ['Y'] = "trophy",
        ['F'] = "final_chunk",
        ['R'] = "checkpoint_room",
        ['C'] = "checkpoint_01",
        ['N'] = "checkpoint_counter",
        ['G'] = "checkpoint_sign",
        ['E'] = "bonus_entrance_hide",
        ['W'] = "bonus_entrance_tile",
        ['U'] = "reward_powerup_box",
        ['K'] = "missing_king_poster",
        ['Q'] = "notification_box",
        ['X'] = "king_battle",
        ['H'] = "king_table",
        ['Z'] = "boss_barrier",
    };

    const string FruitRoom = "checkpoint_room_fruit";

    /// <summary>
    /// The fruit room has no sign of its own, so it is appended to the table's values.
    /// </summary>
    public static IEnumerable<string> Objects => objects.Values.Append(FruitRoom);

    /// <summary>
    /// The type is written Chunks.Draft because the method Draft hides its name here.
    /// </summary>
    public static string Text(IEnumerable<Piece> faces, string file)
        => Chunks.Draft.ToText([.. faces.Select(face =>
            Array.ConvertAll(Enum.GetValues<Grade>(), grade => Draft(face, file, grade)))]);

    static Draft Draft(Piece piece, string file, Grade grade)
    {
        var draft = new Draft(piece.Height) { Difficulty = "0" };
        // Special signs are settled before the table: ',' is a cloud at Mild and "Autotile_A" at
        // other grades, '-' a cloud at Mild and otherwise nothing. A sign that the table lacks
        // leaves its cell null.
        for (int row = 0; row < piece.Height; row++)
            for (int column = 0; column < Chunks.Draft.Width; column++)
                draft.Main[column, row] = piece[column, row] switch
                {
                    '#' => column switch { 0 => "tile11", 13 => "tile12", _ => "Autotile_A" },
                    '-' => grade == Grade.Mild ? objects['~'] : null,
                    ',' => objects[grade == Grade.Mild ? '~' : '='],
                    'R' when file.EndsWith("_fruit", StringComparison.Ordinal) => FruitRoom,
                    var sign => objects.GetValueOrDefault(sign),
                };
        piece.Behind?.PutInto(draft, mirrored: false);
        return draft;
    }
}
