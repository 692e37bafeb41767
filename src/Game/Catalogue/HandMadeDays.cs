/*
 * Builds complete levels from short text tables when the class is first used. Each entry of the
 * table goes through Day, which expands the chunk families with ChunkCatalogue.Parts, orders the
 * middle ones with ChunkCatalogue.InTurn and lines them up in one queue. A walk over 47 numbered
 * slots then takes from that queue wherever neither a checkpoint nor the television belongs, and
 * the closing chunks go on top. Nothing is drawn by chance, so the order of the text decides the
 * order of the level, and the number of chunks in the text has to match the number of free slots.
 */
namespace Plinder;

/// <summary>Levels put together by hand: the event of 29 February 2020 and the week of the last big release.</summary>
internal static class HandMadeDays
{
    /// <summary>
    /// The last three texts of an entry must name 31 chunks together: 5 easy, 24 middle and 2 hard.
    /// For 220211 the middle families give 2 + 3 + 3 + 3 + 3 + 2 + 1 + 4 + 1 + 2 = 24. Whoever adds
    /// a number to one family has to take one away elsewhere in the same text, or the later chunks
    /// move to other slots. The entries are built by the static initializer, so a mistake in one of
    /// them shows at the first use of the class and makes all the days unusable.
    /// </summary>
    public static readonly Level.LEVEL_DEF[] All =
    [
        Day("200229", "king_entrance king_bossbattle finish2",
            "pigbat candleSoldier trunky bird balloonWithSoldier candleSoldierOff",
            "v100/mo_bird_# 1  v100/mo_trunky_# 1  v100/ada_pigbat_# 1  v100/mo_bird_# 3  v100/mo_trunky_# 3",
            """
            v100/mo_bird_# 5-9  v100/kip_squashblock_# 1-3  v100/mo_trunky_# 5-9  v100/mo_mace_# 1-3  v100/ada_pigbat_# 5-9
            v101/s2_saw_## 10,14  v105/s5_kip_candlesoldier_# 3
            """,
            "v100/mo_bird_# 15  v100/mo_trunky_# 15"),
        Day("220211", "endchunks/s4_end_yolkcannon_kip_03 finish2",
            "eelVertFirst GiantCrab chicken eelTopLeftFirst eelBtmRightFirst eelBtmLeftFirst eelHoriFirst eelTopRightFirst",
            """
            v111/s11_mo_easy_eel_## 1  v111/s11_mo_easy_giantcrab_## 1  v111/s11_mo_easy_eel_## 2  v111/s11_mo_em_eel_## 1
            v111/s11_mo_em_giantcrab_## 1
            """,
            """
            v119/s19_kip_MED_platform_## 1-2  v119/s19_kip_MED_chicken_## 1-3  v119/s19_kip_MED_barrel_## 1-3
            v119/s19_kip_MED_yolkcannon_## 1-3
            v119/s19_kip_MED_sticky_## 1-3  v119/s19_kip_MED_bubble_## 1-2  v111/s11_mo_eel_## 5
            v104/barrelcannon/s4_kip_barrel_# 2-5
            v104/sticky/s4_lu_sticky_## 5  v105/s5_mo_chicken_# 3-4
            """,
            "v111/s11_mo_h_eel_## 1  v111/s11_mo_h_giantcrab_## 1"),
        Day("220212", "endchunks/s8_end_ice_02 finish2",
            "iceCharger iceDropper",
            """
            v108/day1_ice/s8_mo_ice_## 5  v108/day3_dropper/s8_ada_dropper_## 1  v108/day7_icicle/s8_ada_icicle_## 1
            v108/day3_dropper/s8_ada_dropper_## 3  v115/ice_blob/ada_EASYMED_iceblob_## 1
            """,
            """
            v119/s19_ada_MED_ice_## 1-3  v119/s19_ada_MED_dropper_## 1-3  v119/s19_ada_MED_icicle_## 1-2
            v115/ice_blob/ada_MED_iceblob_## 1-5
            v119/s19_ada_MED_charger_## 1-3  v119/s19_ada_MED_snow_## 1-2  v108/day7_icicle/s8_ada_icicle_## 7-8
            v108/day1_ice/s8_mo_ice_## 15
            v108/day3_dropper/s8_ada_dropper_## 5  v108/day5_charger/s8_finn_charger_## 7  v100/mo_chimney# 4
            """,
            "v108/day5_charger/s8_finn_charger_## 22  v108/day7_icicle/s8_ada_icicle_## 25"),
        Day("220213", "endchunks/end_spike_04 finish2",
            "bomb spring jumper",
            """
            v115/casino_block/kip_EASY_homingblock_## 1  v112/s12_kip_easy_bumper_## 1  v112/s12_kip_easy_flipper_## 1
            v115/casino_block/kip_EASYMED_homingblock_## 1  v112/s12_kip_em_bumper_## 1
            """,
            """
            v119/s19_lu_MED_bumper_## 1-3  v119/s19_lu_MED_mace_## 1-3  v119/s19_lu_MED_flipper_## 1-3
            v119/s19_lu_MED_bomb_## 1-2
            v119/s19_lu_MED_homingblock_## 1-2  v119/s19_lu_MED_conveyor_## 1-3  v100/mo_casino_## 1-2
            v115/casino_block/kip_MED_homingblock_## 1-3
            v112/s12_kip_med_flipper_## 4  v100/kip_bomb_# 5  v101/s2_mace_## 6
            """,
            "v115/casino_block/kip_HARD_homingblock_## 1  v112/s12_kip_h_bumper_## 1"),
        Day("220214", "endchunks/end_mix_11 finish2",
            "valentinesBlob valentinesCupid",
            """
            v109/s9_mo_blob_## 1  v109/s9_ada_cupid_## 1  v104/rotatingblock/s4_easy_lu_rotating_## 1  v109/s9_mo_blob_## 8
            v109/s9_ada_cupid_## 8
            """,
            """
            v119/s19_mo_MED_valentinesblob_## 1-3  v119/s19_mo_MED_squashblock_## 1-3  v119/s19_mo_MED_cupid_## 1-2
            v119/s19_mo_MED_balloon_## 1-2
            v119/s19_lu_MED_mace_## 1-3  v119/s19_mo_MED_crumble_## 1-3  v119/s19_mo_MED_blade_## 1-3  v109/s9_mo_blob_## 15
            v104/rotatingblock/s4_lu_rotating_## 4-5  v109/s9_ada_cupid_## 15  v105/s5_mo_balloon_# 3
            """,
            "v109/s9_mo_blob_## 53  v109/s9_ada_cupid_## 52"),
        Day("220215", "endchunks/end_move_05 finish2",
            "HomingMud runner",
            """
            v114/s14_mo_easy_mud_## 1  v114/s14_mo_easy_mudmonster_## 1  v114/s14_mo_easy_mud_## 2
            v114/s14_mo_em_mudmonster_## 1  v114/s14_mo_em_mud_## 1
            """,
            """
            v119/s19_finn_MED_mud_## 1-3  v119/s19_finn_MED_runner_## 1-3  v119/s19_finn_MED_logs_## 1-3
            v119/s19_finn_MED_mudmonster_## 1-3
            v119/s19_kip_MED_bubble_## 1-2  v119/s19_kip_MED_sticky_## 1-3  v114/s14_mo_med_mud_## 1-2
            v119/s19_kip_MED_platform_## 1-2
            v114/s14_mo_med_mudmonster_## 1-2  v104/logs/s4_mo_logs_## 5
            """,
            "v114/s14_mo_h_mudmonster_## 1  v114/s14_mo_h_mud_## 1"),
        Day("220216", "endchunks/end_wheel_02 finish2",
            "GhostPotLeft ghostL face GhostPotUpBig GhostPotLeftBig GhostPotRightBig GhostPotRight GhostPotUp ghostR",
            """
            v106/s6_easy_ghost_# 1  v111/s11_mo_easy_snakeghost_## 1  v104/blade/s4_easy_mo_blade_# 1
            v106/s6_easymedium_ghost_# 1  v111/s11_mo_em_snakeghost_## 1
            """,
            """
            v119/s19_ada_MED_ghost_## 1-3  v105/s5_lu_face_# 3-6  v119/s19_ada_MED_ghostpot_## 1-3  v119/s19_mo_MED_crumble_## 1-3
            v119/s19_mo_MED_blade_## 1-3  v119/s19_ada_MED_wallportal_## 1-2  v106/s6_medium_ghost_# 4
            v104/sticky/s4_lu_sticky_## 6-7
            v111/s11_mo_snakeghost_## 1  v104/blade/s4_mo_blade_# 2  v101/s2_wrapper_## 3
            """,
            "v111/s11_mo_h_snakeghost_## 1  v104/blade/s4_mo_blade_# 8"),
        Day("220217", "endchunks/end_gas_03 finish2",
            "MotherBlob spring",
            """
            v114/s14_lu_easy_motherblob_## 1  v114/s14_lu_easy_smallblob_## 1  v114/s14_lu_easy_motherblob_## 2
            v114/s14_lu_em_smallblob_## 1  v114/s14_lu_em_motherblob_## 1
            """,
            """
            v119/s19_lu_MED_gas_## 1-3  v119/s19_lu_MED_motherblob_## 1-3  v119/s19_lu_MED_laser_## 1-3  v100/lu_springer# 5-6
            v119/s19_finn_MED_mud_## 1-3  v119/s19_lu_MED_conveyor_## 1-3  v119/s19_mo_MED_squashblock_## 1-3
            v114/s14_lu_med_motherblob_## 1
            v100/ada_laser_# 1  v114/s14_lu_med_smallblob_## 1  v101/s2_conv_## 3
            """,
            "v114/s14_lu_h_motherblob_## 1  v100/ada_hard_laser_# 1"),
    ];

    /// <summary>
    /// Three easy chunks and two a little harder, 24 of the families in the middle in turn, two hard ones, and what closes
    /// the day. Checkpoints and the television go between them.
    /// </summary>
    private static Level.LEVEL_DEF Day(string date, string top, string enemies, string easy, string middle, string hard)
    {
        // Easy and hard families are laid out flat, in the order in which they are written: 220211
        // begins with eel 1, giantcrab 1, eel 2. Only the middle passes through InTurn, which
        // mixes its families. The three groups follow each other without a mark between them, so
        // the hard chunks come last only because the counts before them are right.
        var regular = new Queue<string>(
        [
            .. ChunkCatalogue.Parts(easy).SelectMany(f => f), .. ChunkCatalogue.InTurn(ChunkCatalogue.Parts(middle)),
            .. ChunkCatalogue.Parts(hard).SelectMany(f => f),
        ]);
        // Index 0 is the lowest chunk above the start, and the list grows upwards from there.
        var chunks = new List<string>();
        // The checkpoint test comes first, so the television gets slot 5 only because that is no
        // checkpoint slot. Neither of the two takes anything from the queue. With 47 slots, one
        // television and 31 regular chunks, 15 slots are left for checkpoints. If IsCheckpointSlot
        // named fewer, Dequeue would throw on the empty queue; if it named more, the last hard
        // chunks would stay behind in the queue without any error.
        for (var slot = 0; slot <= 46; slot++)
            chunks.Add(Level.IsCheckpointSlot(slot) ? "Levels/checkpoint" : slot == 5 ? "Levels/lobby_tv" : regular.Dequeue());
        // The names keep their order, so the finish has to be written last. Most days add two
        // chunks here and have 49 in all; 200229 adds three, with the entrance and the boss fight
        // below the finish, and has 50.
        chunks.AddRange(top.Split(' ').Select(name => "Levels/" + name));
        // Enemy names are split at single spaces, so a double space would add an empty name. They
        // are not compared with the chunks here: a new family in the texts may need its enemies
        // added by hand.
        return new(date, chunks, [.. enemies.Split(' ')]);
    }
}
