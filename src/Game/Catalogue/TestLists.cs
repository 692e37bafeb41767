/*
 * Expands compact texts into lists of chunks, each with the number of the section that it is
 * tested as. Three helpers do this: Sections reads the number from the start of each row, Threes
 * works it out from the position of the chunk, and Release gives a whole release the same number.
 * All of them get their names from ChunkCatalogue, and the order of the text is the order of the
 * climb. The lists are built together at the first use of the class, so one bad row makes all of
 * them fail.
 */
using System.Globalization;

namespace Plinder;

/// <summary>What testers climb when a switch of <see cref="Globals"/> is on, from the bottom up.</summary>
public static class TestLists
{
    /// <summary>A chunk, and the section that it stands for.</summary>
    public sealed record TESTALL_DEF(string name, int num);

    /// <summary>
    /// Section numbers fall from 16 as the climb goes on, and a row may go back to 16. In Sections
    /// a row needs a number, a space and then its families; a blank row would throw. Threes divides
    /// the index by 3: chunks 0-2 get 16, 3-5 get 15, 6-8 get 14. With television: 1, chunk 6
    /// counts as 5 and still gets 15, so that section has four, and chunk 7 is the first with 14.
    /// Nothing stops the number at 1, so a long list has to be split: the 34 chunks of
    /// testNewEnemies1 end at section 5.
    /// </summary>
    public static readonly List<TESTALL_DEF>
        testAllTraps = Sections("""
            16  test/debug_traps_# 1-3  SpecialChunks/reward_powerup_# 6
            15  test/debug_traps_# 4-6  SpecialChunks/reward_powerup 0
            14  test/debug_traps_# 7-9
            13  test/debug_traps_# 10-12  SpecialChunks/reward_powerup_# 2
            12  test/debug_traps_# 13-15
            11  test/debug_traps_# 16-18  SpecialChunks/reward_powerup_# 3
            10  test/debug_traps_# 19-21
            16  test/debug_traps_# 22,23,25  SpecialChunks/reward_powerup_# 4  test/debug_traps_#m 26  test/debug_traps_# 24,27
            16  test/debug_traps_28 1-28
            """),
        testAllEnemies = Sections("""
            16  test/debug_enemy_# 1-3
            15  test/debug_enemy_# 4  SpecialChunks/reward_powerup 0  test/debug_enemy_# 5-6
            14  test/debug_enemy_# 7-9  SpecialChunks/reward_powerup_# 2
            13  test/debug_enemy_# 10-12
            12  test/debug_enemy_# 13-15  SpecialChunks/reward_powerup_# 3
            11  test/debug_enemy_# 16-18
            10  test/debug_enemy_# 19-21  SpecialChunks/reward_powerup_# 4
            9   test/debug_enemy_# 22-24
            8   test/debug_enemy_# 25-27  SpecialChunks/reward_powerup_# 5
            16  test/debug_enemy_# 28-32  SpecialChunks/reward_powerup_# 6  test/debug_enemy_#m 33  test/debug_enemy_# 34-35
            16  test/debug_enemy_36 1-10
            """),
        testAllEnemies2 = Sections("6  test/debug_enemy_# 34-35"),
        testNewEnemiesEasy = Threes("""
            v111/s11_mo_easy_boomerang_## 1-2  v111/s11_mo_easy_eel_## 1-2  v111/s11_mo_easy_elevator_## 1-2
            v111/s11_mo_easy_giantcrab_## 1-2  v111/s11_mo_easy_mimic_## 1-3  v111/s11_mo_easy_snakeghost_## 1-2
            v111/s11_mo_em_boomerang_## 1-2  v111/s11_mo_em_cloud_## 1-2  v111/s11_mo_em_eel_## 1-2
            v111/s11_mo_em_elevator_## 1-2
            v111/s11_mo_em_giantcrab_## 1-2  v111/s11_mo_em_mimic_## 1-3  v111/s11_mo_em_snakeghost_## 1-2
            """),
        testNewEnemies1 = Threes("v111/s11_mo_boomerang_## 1-15  v111/s11_mo_cloud_## 1-15  v111/s11_mo_eel_## 1-4"),
        testNewEnemies2 = Threes("v111/s11_mo_eel_## 5-14  v111/s11_mo_elevator_## 1-14  v111/s11_mo_giantcrab_## 1-10"),
        testNewEnemies3 = Threes("v111/s11_mo_mimic_## 1-19  v111/s11_mo_snakeghost_## 1-16", television: 1),
        testNewEnemiesHard = Threes("""
            v111/s11_mo_h_boomerang_## 1-2  v111/s11_mo_h_cloud_## 1-2  v111/s11_mo_h_eel_## 1-2  v111/s11_mo_h_elevator_## 1-2
            v111/s11_mo_h_giantcrab_## 1-2  v111/s11_mo_h_mimic_## 1-2  v111/s11_mo_h_snakeghost_## 1-2
            """),
        testAllCasino1 = Threes("""
            v112/s12_kip_easy_bumper_## 1-3  v112/s12_kip_easy_flipper_## 1-4  v112/s12_kip_em_bumper_## 1-3
            v112/s12_kip_em_flipper_## 1-2
            v112/s12_kip_h_bumper_## 1-2  v112/s12_kip_h_flipper_## 1-2  v112/s12_kip_med_bumper_## 1-20
            """, television: 1),
        testAllCasino2 = Threes("v112/s12_kip_med_bumper_## 21-26  v112/s12_kip_med_flipper_## 1-21", television: 1),
        testAllCasino3 = Threes("""
            v112/s12_ada_easy_vflipper_## 1-3  v112/s12_ada_em_vflipper_## 1-4  v112/s12_ada_h_vflipper_## 1-3
            v112/s12_ada_med_vflipper_## 1-15  v112/s12_ada_med_bumper_## 27
            """, television: 1),
        testAllABBots = Sections("""
            16  v113/s12_kip_easy_abbots_## 1-2  v113/s12_kip_em_abbots_## 1
            10  v113/s13_ada_em_abbots_## 1-2
            15  v113/s12_kip_med_abbots_## 1-3
            14  v113/s12_kip_med_abbots_## 4-6
            13  v113/s12_kip_med_abbots_## 7-9
            12  v113/s12_kip_med_abbots_## 10-12
            11  v113/s12_kip_med_abbots_## 13-15
            10  v113/s13_ada_med_abbots_## 1
            9   v113/s13_ada_med_abbots_## 2-4
            8   v113/s13_ada_med_abbots_## 5-7
            7   v113/s12_kip_h_abbots_## 1-3
            6   v113/s12_kip_h_abbots_## 4
            """),
        test3Bday = Sections("""
            16  _3bday_testlevels/test_homing_block# 1  _3bday_testlevels/test_small_mushroom# 1
            16  _3bday_testlevels/test_metaltrunky# 1
            15  _3bday_testlevels/test_turtlesnail# 1  _3bday_testlevels/test_homingblockxl# 1
            15  _3bday_testlevels/test_homing_block# 1
            14  _3bday_testlevels/test_small_mushroom# 1  _3bday_testlevels/test_metaltrunky# 1
            14  _3bday_testlevels/test_turtlesnail# 1
            13  _3bday_testlevels/test_homingblockxl# 1
            """),
        testAllCasinoFix = Threes("""
            v112/s12_kip_med_bumper_## 24-25  v112/s12_kip_med_flipper_## 3,8  v112/s12_kip_h_bumper_## 1-2
            v112/s12_ada_easy_vflipper_## 3
            """),
        testAllUpdate16 = Release("v116", (Place: 78, Extra: "v116/clock/s16_kip_M_clockblock_## 15")),
        testAllUpdate17 = Release("v117");

    /// <summary>A whole release, with a chunk that came too late for it.</summary>
    private static List<TESTALL_DEF> Release(string folder, (int Place, string Extra)? late = null)
    {
        // The folder name picks the release, and the order is the one in which Daily returns its
        // chunks. Only the late chunk is written out by hand in this class.
        var chunks = ChunkCatalogue.Daily(folder);
        // The pattern doesn't match null, so a release without a late chunk, such as v117, skips
        // this line. Place counts from 1: 78 becomes index 77, and the extra chunk stands right
        // after the first 77. The list must have at least that many, or InsertRange throws. Only
        // the first family of the extra text is used, and the list from Daily is changed in place.
        if (late is var (place, extra)) chunks.InsertRange(place - 1, ChunkCatalogue.Parts(extra).First());
        // Every chunk gets section 16, however long the release is, so here the number doesn't
        // fall on the way up as it does in the lists made by Threes.
        return [.. chunks.Select(c => new TESTALL_DEF(c, 16))];
    }

    /// <summary>Each row begins with its section.</summary>
    private static List<TESTALL_DEF> Sections(string rows) =>
    [
        .. rows.Split('\n').Select(row => row.Split(' ', 2)).SelectMany(row =>
            ChunkCatalogue.Parts(row[1])
                .SelectMany(f => f)
                .Select(c => new TESTALL_DEF(c, int.Parse(row[0], CultureInfo.InvariantCulture)))),
    ];

    /// <summary>Three chunks a section; the second has one more when it counts the television.</summary>
    private static List<TESTALL_DEF> Threes(string families, int television = 0) =>
        [.. ChunkCatalogue.Parts(families).SelectMany(f => f)
            .Select((c, k) => new TESTALL_DEF(c, 16 - (k > 5 ? k - television : k) / 3))];
}
