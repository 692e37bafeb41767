/*
 * Rebuilds the end chunk order of each release from compact family texts, and gives every Level
 * its own copies. A static list is made from earlier ones by spreading new chunks among the old,
 * by striding through them or by trading positions. Static fields are initialized from top to
 * bottom, so each list must stay below those that it reads. A change to an early list moves chunks
 * in all that derive from it.
 */
namespace Plinder;

/// <summary>
/// The end chunks of each release until October 2020: a day took the next one, and after the last came the first.
/// Each list grew out of the one before. None of them may ever change again.
/// </summary>
public sealed partial class Level
{
    public List<string>
        endChunksList = [.. EndChunkLists.Launch], endChunksList6 = [.. EndChunkLists.Six],
        endChunksList8 = [.. EndChunkLists.Eight],
        endChunksList10 = [.. EndChunkLists.Ten], endChunksList13 = [.. EndChunkLists.Thirteen],
            endChunksList14 = [.. EndChunkLists.Fourteen];
    /// <summary>
    /// 17 and 18 hold the same order, but as two separate lists.
    /// </summary>
    public readonly List<string>
        endChunksList15 = [.. EndChunkLists.Fifteen], endChunksList16 = [.. EndChunkLists.Sixteen],
        endChunksList17 = [.. EndChunkLists.Seventeen], endChunksList18 = [.. EndChunkLists.Seventeen];

    private static class EndChunkLists
    {
        private const string again = "Levels/endchunks/end_mace_09";

        public static readonly List<string> Launch =
        [
            .. Named("end_mix_## 1  end_laser_## 2  end_mace_## 4  end_move_## 1  end_portal_## 1").SelectMany(f => f),
            .. ChunkCatalogue.InTurn(Named("""
                end_saw_## 1-12  end_spike_## 1-8  end_wheel_## 1-7  end_mix_## 2-12  end_fire_## 1-7  end_laser_## 1,3-10
                end_stomp_## 1-8  end_mace_## 1-3,5-10  end_conv_## 1-7  end_move_## 2-10  end_portal_## 2-10
                """)),
            .. ChunkCatalogue.InTurn(Named("end2_mix_## 1-2  end2_laser_## 1-2  end2_saw_## 1-2")),
        ];

        private static readonly List<string> fourAndSix = ChunkCatalogue.InTurn(Named("""
            s4_end_yolkcannon_kip_## 1-7  end_s6_ghost_## 1-12  s4_end_logs_mo_## 1-7  s4_end_bulletcannon_ada_## 1-7
            s4_end_sticky_lu_## 1-7  s4_end_timer_finn_## 1-6  s4_end_emitter_ada_## 1-5  s4_end_rotating_lu_## 1-6
            """));
        /// <summary>
        /// The spread list already has end_mace_09 from Launch, so Six names it twice until
        /// Distinct drops the second. end_mace_04 leaves here and is in no later list.
        /// </summary>
        public static readonly List<string> Six =
            Spread([.. fourAndSix, again], Launch.Where(c => c != "Levels/endchunks/end_mace_04"));

        // Those that had not been shown yet, under a week of new ones.
        private static readonly List<string> seen = [.. Six.Distinct().Take(51)];
        public static readonly List<string> Eight =
        [
            .. Named("s8_end_ice_## 2  s8_end_snow_## 1  s8_end_icicle_## 1  s8_end_dropper_## 1  "
                + "s8_end_ice_## 1  s8_end_snow_## 2  s8_end_icicle_## 2").SelectMany(f => f),
            .. Spread(
                ChunkCatalogue.InTurn(
                    Named("s8_end_ice_## 3-8  s8_end_snow_## 3-7  s8_end_icicle_## 3-5  s8_end_dropper_## 2-4")),
                Six.Distinct().Except(seen)),
        ];

        /// <summary>
        /// The 51 chunks that Eight left out come back, except the first three of them that are
        /// also in fourAndSix. end_mace_09 is added once more and so appears twice.
        /// </summary>
        public static readonly List<string> Ten =
        [
            .. ChunkCatalogue.InTurn(Named("s10_end_fruitbat_## 1-2  s10_end_mushroomman_## 1-3  s10_end_skullcannon_## 1-2")),
            .. Spread(
                [.. Named("s10_end_fruitbat_## 3  s10_end_mushroomman_## 4  s10_end_skullcannon_## 3").SelectMany(f => f),
                    again, .. seen.Except(seen.Intersect(fourAndSix).Take(3))],
                Eight),
        ];

        /// <summary>
        /// Takes every seventh chunk, wrapping round: Ten[0], Ten[7], Ten[14] and so on. This
        /// reaches each chunk exactly once only while Ten.Count is no multiple of 7.
        /// </summary>
        public static readonly List<string> Thirteen = [.. Enumerable.Range(0, Ten.Count).Select(i => Ten[i * 7 % Ten.Count])];

        public static readonly List<string> Fourteen = Fourteenth();
        private static List<string> Fourteenth()
        {
            var fresh = ChunkCatalogue.InTurn(
                Named("end_spooky_## 1-4  end_gas_## 1-4  end_mud_## 1-4  end_casino_## 1-4  end_elevator_## 1-4"));
            List<string> list = [.. fresh[..10], .. Spread([.. fresh[10..], "Levels/endchunks/end_s6_ghost_05"], Thirteen)];
            // IndexOf counts from 0 and Trade from 1, hence the + 1. A missing name would give
            // position 0 and throw. Sixteen later fetches these two chunks from 57 and 71.
            Trade(list, list.IndexOf("Levels/endchunks/end_laser_10") + 1, 57);
            Trade(list, list.IndexOf("Levels/endchunks/end_mix_07") + 1, 71);
            return list;
        }

        // Each of the next releases brought others to the top.
        public static readonly List<string> Fifteen = Fifteenth();
        private static List<string> Fifteenth()
        {
            // Both rows hold the same 15 positions, so no chunk is lost or doubled. Position 1
            // gets the third of Fourteen, and position 21 the second.
            int[] to = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 21, 24, 32, 37, 55],
                from = [3, 21, 1, 24, 7, 32, 9, 37, 5, 55, 2, 4, 6, 8, 10];
            var list = new List<string>(Fourteen);
            for (var i = 0; i < to.Length; i++) list[to[i] - 1] = Fourteen[from[i] - 1];
            return list;
        }
        /// <summary>
        /// Starts from Fourteen, not Fifteen. The chunk at 57 goes to position 1, the one at 71 to
        /// position 2, and those that they replace go down in exchange.
        /// </summary>
        public static readonly List<string> Sixteen = WithNewTop(Fourteen, 57, 71, 84, 85, 95, 97, 102, 146, 163, 209);
        public static readonly List<string> Seventeen = WithNewTop(Sixteen, 13, 15, 17, 18, 23, 30, 39, 40, 44, 47);

        private static IEnumerable<IEnumerable<string>> Named(string families)
            => ChunkCatalogue.Parts(families)
                .Select(f => f.Select(p => p.Replace("Levels/", "Levels/endchunks/", StringComparison.Ordinal)));

        /// <summary>New ones at even distances among the old.</summary>
        private static List<string> Spread(List<string> fresh, IEnumerable<string> old)
        {
            var list = new List<string>(old);
            var length = list.Count + fresh.Count;
            // Two new among four old: the length is 6, so they land at 0 and 3. Later inserts lie
            // higher and never move earlier ones.
            for (var i = 0; i < fresh.Count; i++) list.Insert(i * length / fresh.Count, fresh[i]);
            return list;
        }

        private static List<string> WithNewTop(List<string> old, params int[] positions)
        {
            var list = new List<string>(old);
            for (var i = 0; i < positions.Length; i++) Trade(list, i + 1, positions[i]);
            return list;
        }

        /// <summary>Positions count from 1.</summary>
        private static void Trade(List<string> list, int a, int b) => (list[a - 1], list[b - 1]) = (list[b - 1], list[a - 1]);
    }
}
