/*
 * Replaces whole pools of the older generator on the few days named in a text table.
 * generateWholeLevel calls test after clearing the level and before drawing the first chunk, so
 * the draws already see the new pools. Of reads the table anew at each call: it keeps the lines
 * that begin with the day, groups them by pool and hands their families to ChunkCatalogue.Parts.
 * For a day without lines it yields nothing, and the pools stay as the scan and RemoveSharedChunks
 * left them.
 */
namespace Plinder;

/// <summary>Five days of Christmas 2016 put chunks of their own into some pools of the older generator.</summary>
public static class FeatureDayListOverride
{
    /// <summary>Day, pool, then families of chunks: path without number, and its numbers.</summary>
    private const string masterOverrideList = """
        161222 easyChunks         v108/day1_ice/s8_mo_ice_## 1-2
        161223 enemies1           v108/day2_wooly_trunky/s8_kip_woolytrunky_## 5-24
        161223 mediumChunksTraps  v108/day1_ice/s8_mo_ice_## 15-55
        161223 easyChunks         v105/s5_easy_kip_candlesoldier_# 1  v108/day2_wooly_trunky/s8_kip_woolytrunky_## 1
        161223 easyChunksTraps    v108/day2_wooly_trunky/s8_kip_woolytrunky_## 2
        161224 enemies1           v108/day3_dropper/s8_ada_dropper_## 5-18
        161224 easyChunks         v108/day3_dropper/s8_ada_dropper_## 1-2
        161224 easyChunksTraps    v108/day1_ice/s8_mo_ice_## 3-4
        161224 mediumChunksTraps  v108/day1_ice/s8_mo_ice_## 16-58  v108/day4_snow/s8_lu_snow_## 43
        161226 easyChunks         v108/day3_dropper/s8_ada_dropper_## 1  v108/day5_charger/s8_finn_charger_## 1
        161226 easyChunksTraps    v108/day4_snow/s8_lu_snow_## 1  v108/day5_charger/s8_finn_charger_## 2
        161226 easyMediumChunks   v108/day3_dropper/s8_ada_dropper_## 3-4  v108/day5_charger/s8_finn_charger_## 4-5
        161226 enemies1           v108/day5_charger/s8_finn_charger_## 7-18
        161226 enemies2           v108/day3_dropper/s8_ada_dropper_## 5-18  v108/day4_snow/s8_lu_snow_## 54
        161226 mediumChunksTraps  v100/kip_frostsaw_## 1  v100/kip_saw_# 1-13  v100/kip_squashblock_# 12-13  v101/s2_saw_## 9-20
        161226 mediumChunksTraps  v104/firecannon/s4_finn_firecannon_# 2-9  v105/s5_kip_spikedblock_## 5-10
        161226 mediumChunksTraps  v108/day1_ice/s8_mo_ice_## 29-58  v108/day4_snow/s8_lu_snow_## 12-32
        161226 mediumChunksTraps  v108/day5_charger/s8_finn_charger_## 25
        161227 mediumChunksTraps  v100/kip_squashblock_# 9-12  v101/s2_saw_## 17-27  v101/s2_stomp_## 13
        161227 mediumChunksTraps  v104/bulletcannon/s4_ada_bulletcannon_## 4-16  v105/s5_kip_spikedblock_## 10-13
        161227 mediumChunksTraps  v108/day1_ice/s8_mo_ice_## 17-37  v108/day4_snow/s8_lu_snow_## 23-38
        161227 enemies1           v108/day6_wooly_jumper/s8_kip_woolyjumper_## 7-21
        161227 enemies2           v108/day2_wooly_jumper/s8_kip_woolyjumper_## 1-15
        161227 enemies2           v108/day2_wooly_trunky/s8_kip_woolytrunky_## 5-10  v108/day4_snow/s8_lu_snow_## 50-53
        161227 enemies2           v108/day4_wooly_jumper/s8_kip_woolyjumper_## 1-3
        161227 easyChunks         v108/day2_wooly_trunky/s8_kip_woolytrunky_## 1  v108/day6_wooly_jumper/s8_kip_woolyjumper_## 1
        161227 easyChunksTraps    v108/day2_wooly_trunky/s8_kip_woolytrunky_## 2  v108/day6_wooly_jumper/s8_kip_woolyjumper_## 2
        161227 easyMediumChunks   v108/day2_wooly_trunky/s8_kip_woolytrunky_## 3-4  v108/day6_wooly_jumper/s8_kip_woolyjumper_## 4
        """;

    /// <summary>The played day's own pools, each with its chunks in order. A long pool takes several lines.</summary>
    public static IEnumerable<(string Pool, List<string> Chunks)> Of(string day) =>
        from line in masterOverrideList.Split('\n', StringSplitOptions.TrimEntries)
        where line.StartsWith(day, StringComparison.Ordinal)
        let cells = line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        group string.Join(' ', cells[2..]) by cells[1] into pool
        select (pool.Key, ChunkCatalogue.Parts(string.Join(' ', pool)).SelectMany(f => f).ToList());

    /// <summary>Puts them in place of what the scan found. Neither theme nor enemies of the day are asked again.</summary>
    public static void test(Level level)
    {
        // Of groups by pool, so each pool comes up here once with all its lines joined. On 161226
        // mediumChunksTraps has four lines and arrives as one list; taken line by line, the last
        // assignment would leave only the chunks of the fourth.
        foreach (var (pool, chunks) in Of(Globals.getLastPlayedDayStr()))
            switch (pool)
            {
                // Each case swaps the list itself and leaves the matching used list alone.
                // RemoveSharedChunks has already run, so a name given to two pools would stay in
                // both. The new sizes also count in getWeightedNextChunk, where a shorter pool
                // weighs more.
                case "enemies1": level.enemies1 = chunks; break;
                case "enemies2": level.enemies2 = chunks; break;
                case "easyChunks": level.easyChunks = chunks; break;
                case "easyChunksTraps": level.easyChunksTraps = chunks; break;
                case "easyMediumChunks": level.easyMediumChunks = chunks; break;
                // A pool name without a case is passed over in silence. A table line for
                // hardChunks or enemies3, for example, would need a case of its own here to have
                // any effect.
                case "mediumChunksTraps": level.mediumChunksTraps = chunks; break;
            }
    }
}
