/*
 * Tests the watchers that look for odd sights in a piece: Watch.LeftAlone, Watch.Climbed, and
 * Unpressed for what befalls him when nobody presses. Most rooms are drawn by Room, in which a
 * digit places a Restless creature with one habit, and the test compares the oddity told with the
 * one that habit should bring. The last two tests run the watchers over Pieces, taken from the
 * catalogue, and expect no oddity.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class WatchTests
{
    /// <summary>Where two things meet that once got in each other's way: a flipper and a floor, a pig and a post.</summary>
    private static readonly string[] meetings =
    [
        "finn_bouncywall_8", "kip_HARD_homingblock_02", "kip_MED_homingblock_08", "lu_movingblock_05", "lu_springer10",
        "s10_finn_easy_tongueplant_3", "s10_lu_m_mushroomman_7", "s11_mo_mimic_09", "s12_ada_em_vflipper_01",
        "s12_kip_easy_flipper_01", "s12_kip_h_abbots_03", "s12_kip_med_flipper_10", "s16_finn_M_windmill_04",
        "s16_lu_M_palmtree_15", "s17_ada_EM_ash_2", "s17_ada_EM_ash_6", "s17_ada_MED_ash_11", "s17_ada_MED_ash_17",
        "s17_ada_MED_ash_28", "s5_ada_bluesquid_7", "s5_easy_kip_piggy_1", "s5_easy_lu_face_1", "s5_easy_lu_worm_2",
        "s5_finn_fireskull_14", "s5_lu_face_2", "s5_lu_face_7", "s5_mo_balloon_1", "s5_mo_balloon_5", "s5_mo_balloon_6",
        "s5_mo_beast_14", "s8_ada_dropper_18", "s8_finn_charger_13", "s8_kip_woolyjumper_20", "s9_mo_blob_20",
    ];

    /// <summary>These and a spread of all.</summary>
    private static IEnumerable<(string Path, string Text)> Pieces =>
        from plan in ChunkCatalogue.All.Where(Composer.Makes).Index()
        let path = plan.Item.Path
        where plan.Index % 100 == 0 || meetings.Contains(Path.GetFileName(path))
        select (path, ChunkLibrary.Text(path)!);

    /// <summary>Goes where its habit puts it in each step, counted from its cell.</summary>
    private sealed class Restless : Component
    {
        /// <summary>
        /// Gives the offset from home at a step, not a movement to be added to the last place.
        /// </summary>
        public required Func<int, Vector2> Way;
        public required Func<int, bool> TurnsBack;
        private Vector2 home;
        private int step;

        protected override void Started() => home = Position;

        protected override void PhysicsStep()
        {
            Object.LocalScale = new(TurnsBack(step) ? -1 : 1, 1);
            // The step goes up only here, after TurnsBack was asked, so that both habits see the
            // same number.
            Position = home + Way(step++);
        }

        public static Template Template(string name, Func<int, Vector2> way, Func<int, bool>? turnsBack = null)
            => new(name, o => o
                .In(Layers.enemy)
                .Add(new Body { Type = BodyType.Kinematic })
                .Add(new BoxCollider(8, 8))
                .Add(NewEnemyBase.Untouchable())
                .Add(new Restless { Way = way, TurnsBack = turnsBack ?? (_ => false) }));
    }

    /// <summary>
    /// Room finds these by sign - '0', so '3' is the one that burrows, and a change of order would
    /// change what the tests place. Shivers leaps from 3 back to 0 at every fourth step, tires
    /// halts at 40 from step 80 on, burrows ends 24 down at step 48, and dithers turns every 20
    /// steps.
    /// </summary>
    private static readonly Template[] restless =
    [
        Restless.Template("strolls", step => new(30 * MathF.Sin(step / 50f), 0)),
        Restless.Template("shivers", step => new(step % 4, 0)),
        Restless.Template("tires", step => new(Math.Min(step / 2, 40), 0)),
        Restless.Template("burrows", step => new(0, -Math.Min(step / 2, 24))),
        Restless.Template("soars", step => new(0, Math.Min(step, 100))),
        Restless.Template("dithers", _ => default, step => step / 20 % 2 == 0),
        Restless.Template("startles", _ => default, _ => Player.instance!.jumpAllowance == 1),
        Restless.Template("intrudes", step => new(16 + 3 * MathF.Sin(step / 50f), 0)),
    ];

    private static string Room(params string[] rows)
    {
        // A sign that is not listed is taken for a digit. One outside '0' to '7' falls outside the
        // array and throws.
        string Cell(char sign) => sign switch { '#' => "Autotile_A", '~' => "Autotile_cloud", 'x' => "generic", '.' => "-", _ => restless[sign - '0'].Name };
        var cells = rows.Select(row => $"tile11,{string.Join(',', row.Select(Cell))},tile12");
        return $"<?xml version=\"1.0\"?>\n<level w=\"14\" h=\"{rows.Length}\"><active>{string.Join(',', cells)}</active></level>";
    }

    /// <summary>
    /// Each habit may bring one oddity at most, since SingleOrDefault throws on a second. Strolling
    /// is the counterpart that must bring none.
    /// </summary>
    [Theory]
    [InlineData('0', null)]
    [InlineData('1', "shivers trembles")]
    [InlineData('2', "tires does not go on")]
    [InlineData('3', "burrows sits in something solid")]
    [InlineData('4', "soars is outside its piece")]
    [InlineData('5', "dithers turns more than twice a second")]
    public void What_nobody_should_see_is_named(char thing, string? told)
        => Assert.Equal(told, Watch.LeftAlone("Levels/room", RoomOf(thing)).SingleOrDefault()?.What);

    /// <summary>
    /// The one that soars is named when left alone but not here. The one that dithers is named in
    /// both, since its turns have nothing to do with him.
    /// </summary>
    [Theory]
    [InlineData('4', null)]
    [InlineData('5', "dithers turns more than twice a second")]
    [InlineData('6', null)]
    public void Who_answers_a_climber_may_leave_with_him_and_turn_at_his_jumps(char thing, string? told)
        => Assert.Equal(told, Watch.Climbed("Levels/room", RoomOf(thing), seed: 1).SingleOrDefault()?.What);

    /// <summary>
    /// Puts the creature at index 5 of the twelve, with open cells on both sides and a solid floor
    /// beneath.
    /// </summary>
    private static string RoomOf(char thing) => Room("............", $".....{thing}......", "############");

    [Theory]
    [InlineData("0", false)]
    [InlineData("7", true)]
    public void Who_passes_another_enemy_is_fine_and_who_stays_in_it_is_named(string thing, bool told)
    {
        // The second creature keeps to its cell, 16 to the right. The intruder sways 13 to 19 from
        // its own cell and so stays within 3 of it, while the stroller goes 30 each way and only
        // passes. Two oddities are expected because each stands in the other.
        var oddities = Watch.LeftAlone("Levels/room", Room("............", $".....{thing}6.....", "############"));
        Assert.Equal(told ? 2 : 0, oddities.Count(oddity => oddity.What.EndsWith("stands in another enemy")));
    }

    [Fact]
    public void A_hole_of_one_column_holds_him_and_one_of_two_does_not()
    {
        // With the wall as column 0, the narrow hole is at column 3 and the wide one at columns 7
        // and 8, both in row 1.
        var room = Room("............", "##.###..####", "############");
        Assert.Equal("at 3,1", Assert.Single(Unpressed.Stands("Levels/room", room)).Where);
    }

    [Theory]
    [InlineData("............", "x...........", "at 2,6")]
    [InlineData("............", "x..#........", null)]
    [InlineData("....##......", "x..#........", "at 1,6")]
    public void Who_waits_dies_beside_thorns_and_on_a_ledge_above_them_but_not_behind_a_post(string ledge, string floor, string? told)
    {
        // The thorns stand at 1,6, the post at 4,6 and the ledge at columns 5 and 6 of row 2. So
        // "at 2,6" is the cell beside the thorns, and "at 1,6" is their own.
        var room = Room("............", "............", ledge, "............", "............", "............", floor, "~~~~~~~~~~~~");
        // Deaths is given a climb to go by, so the room must have a way up: without one there is
        // no witness to hand over.
        var climb = new Prover("Levels/room", room).Top().Witness!;
        Assert.Equal(told, Unpressed.Deaths("Levels/room", room, climb, Grade.Mild).SingleOrDefault()?.Where);
    }

    /// <summary>
    /// Puts the path before each oddity, so that a failing Assert.Empty shows in which piece it was
    /// seen.
    /// </summary>
    private static List<string> Told(Func<string, string, List<Oddity>> watch)
        => [.. Pieces.SelectMany(piece => watch(piece.Path, piece.Text).Select(oddity => $"{piece.Path}: {oddity}"))];

    [Fact]
    public void Left_alone_nothing_jams_trembles_turns_all_the_time_sinks_or_leaves()
        => Assert.Empty(Told(Watch.LeftAlone));

    [Fact]
    public void He_never_stands_still_for_good_though_nobody_presses()
        => Assert.Empty(Told(Unpressed.Stands));
}
