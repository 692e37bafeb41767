/*
 * Supplies the closing, gallery and fixed-name entries that All joins into one list. The two
 * tables stay plain text until Families splits each row on spaces: a path pattern, four number
 * cells for difficulties "0", "0.5", "1" and "2", then trap or enemy words. Cells are read by
 * position, so an empty one still needs its "-". The row endchunks/end_laser_## with 1-10 in its
 * third number cell becomes Levels/endchunks/end_laser_01 to end_laser_10, difficulty "1", trap
 * laser. FixedPieces bypasses that parser and uses Pieces. Row order carries into All, where end
 * pieces precede fixed ones and test pieces come last.
 */
namespace Plinder;

public static partial class ChunkCatalogue
{
    /// <summary>What closes a day. Enemies of an end chunk appear whatever the day's enemies are.</summary>
    private const string end = """
        endchunks/end_mix_##                     -   -   1-12    -
        endchunks/end_laser_##                   -   -   1-10    -   trap laser
        endchunks/end_mace_##                    -   -   1-10    -   trap ball
        endchunks/end_move_##                    -   -   1-10    -   trap movingblock
        endchunks/end_portal_##                  -   -   1-10    -   trap teleport
        endchunks/end_saw_##                     -   -   1-12    -   trap sawblade
        endchunks/end_spike_##                   -   -   1-8     -
        endchunks/end_wheel_##                   -   -   1-7     -   trap retractingblock
        endchunks/end_fire_##                    -   -   1-7     -   trap fireblock
        endchunks/end_stomp_##                   -   -   1-8     -   trap squashblock
        endchunks/end_conv_##                    -   -   1-7     -   trap conveyor
        endchunks/end2_mix_##                    -   -   1-2     -
        endchunks/end2_laser_##                  -   -   1-2     -   trap laser
        endchunks/end2_saw_##                    -   -   1-2     -   trap sawblade
        endchunks/s4_end_yolkcannon_kip_##       -   -   1-7     -   trap yolkcannon
        endchunks/s4_end_bulletcannon_ada_##     -   -   1-7     -   trap bulletcannon
        endchunks/s4_end_logs_mo_##              -   -   1-7     -   trap logs
        endchunks/s4_end_sticky_lu_##            -   -   1-7     -   trap sticky
        endchunks/s4_end_timer_finn_##           -   -   1-6     -   trap timer
        endchunks/s4_end_emitter_ada_##          -   -   1-5     -   trap laseremitter
        endchunks/s4_end_rotating_lu_##          -   -   1-6     -   trap rotatingblock
        endchunks/end_s6_ghost_##                -   -   1-12    -   enemy ghostL
        endchunks/s8_end_ice_##                  -   -   1-8     -   trap ice
        endchunks/s8_end_snow_##                 -   -   1-7     -   trap snow
        endchunks/s8_end_icicle_##               -   -   1-5     -   trap icicle
        endchunks/s8_end_dropper_##              -   -   1-4     -   enemy iceDropper
        endchunks/s10_end_fruitbat_##            -   -   1-3     -   enemy fruitBat
        endchunks/s10_end_mushroomman_##         -   -   1-4     -   enemy mushroomMan
        endchunks/s10_end_skullcannon_##         -   -   1-3     -   enemy homingcannonDown
        endchunks/end_spooky_##                  -   -   1-4     -   enemy GhostPotLeft
        endchunks/end_gas_##                     -   -   1-4     -   trap gas
        endchunks/end_mud_##                     -   -   1-4     -   trap mud
        endchunks/end_casino_##                  -   -   1-4     -   trap bumpers
        endchunks/end_elevator_##                -   -   1-4     -   trap elevator
        """;

    /// <summary>
    /// The trap and enemy galleries: between them every trap group and every enemy, each on a placeholder of its own.
    /// </summary>
    private const string tests = """
        test/debug_traps_#              -   -   1       -   trap ab ash
        test/debug_traps_#              -   -   2       -   trap ball balloon
        test/debug_traps_#              -   -   3       -   trap barrellcannon blade
        test/debug_traps_#              -   -   4       -   trap bouncywall bubble
        test/debug_traps_#              -   -   5       -   trap bulletcannon bumpers
        test/debug_traps_#              -   -   6       -   trap cable clockwork_block
        test/debug_traps_#              -   -   7       -   trap conveyor crumbleblock
        test/debug_traps_#              -   -   8       -   trap elevator fallingplatform
        test/debug_traps_#              -   -   9       -   trap fireblock firecannon
        test/debug_traps_#              -   -   10      -   trap firetrap flippers
        test/debug_traps_#              -   -   11      -   trap gas homing_block
        test/debug_traps_#              -   -   12      -   trap ice icicle
        test/debug_traps_#              -   -   13      -   trap laser laseremitter
        test/debug_traps_#              -   -   14      -   trap logs movingblock
        test/debug_traps_#              -   -   15      -   trap mud platform
        test/debug_traps_#              -   -   16      -   trap retractingblock rotatingblock
        test/debug_traps_#              -   -   17      -   trap sawblade snow
        test/debug_traps_#              -   -   18      -   trap spring
        test/debug_traps_#              -   -   19      -   trap squashblock
        test/debug_traps_#              -   -   20      -   trap squashblockspiked
        test/debug_traps_#              -   -   21      -   trap sticky
        test/debug_traps_#              -   -   22      -   trap teleport
        test/debug_traps_#              -   -   23      -   trap timer
        test/debug_traps_#              -   -   24      -   trap totem_snake
        test/debug_traps_#              -   -   25      -   trap wall_flower
        test/debug_traps_#m             -   -   26      -   trap wallteleport
        test/debug_traps_#              -   -   27      -   trap yolkcannon
        test/debug_traps_#              -   -   28      -   trap deathlock
        test/debug_enemy_#              -   -   1       -   enemy basic bird
        test/debug_enemy_#              -   -   2       -   enemy bomb jumper
        test/debug_enemy_#              -   -   3       -   enemy pigbat runner
        test/debug_enemy_#              -   -   4       -   enemy spring trunky
        test/debug_enemy_#              -   -   5       -   enemy wallplantL cactusmed
        test/debug_enemy_#              -   -   6       -   enemy shroom skullsoldier
        test/debug_enemy_#              -   -   7       -   enemy zombie walkerreg
        test/debug_enemy_#              -   -   8       -   enemy walkerspike tiny
        test/debug_enemy_#              -   -   9       -   enemy meleegreen meleered
        test/debug_enemy_#              -   -   10      -   enemy chicken candleSoldier
        test/debug_enemy_#              -   -   11      -   enemy face dinosaur
        test/debug_enemy_#              -   -   12      -   enemy fireskull redsquid
        test/debug_enemy_#              -   -   13      -   enemy bluesquid beast
        test/debug_enemy_#              -   -   14      -   enemy worm piggy
        test/debug_enemy_#              -   -   15      -   enemy ghostL woolyTrunky
        test/debug_enemy_#              -   -   16      -   enemy iceDropper iceCharger
        test/debug_enemy_#              -   -   17      -   enemy woolyJumper valentinesBlob
        test/debug_enemy_#              -   -   18      -   enemy valentinesCupid fruitBat
        test/debug_enemy_#              -   -   19      -   enemy mushroomMan tonguePlantL
        test/debug_enemy_#              -   -   20      -   enemy homingcannonDown bouncer
        test/debug_enemy_#              -   -   21      -   enemy totemBoomeranger HomingCloud
        test/debug_enemy_#              -   -   22      -   enemy eelVertFirst GiantCrab
        test/debug_enemy_#              -   -   23      -   enemy fruitMimic GhostPotLeft
        test/debug_enemy_#              -   -   24      -   enemy ABBlueBot SmallBlob
        test/debug_enemy_#              -   -   25      -   enemy IceBlob SmallMushroom
        test/debug_enemy_#              -   -   26      -   enemy MotherBlob
        test/debug_enemy_#              -   -   27      -   enemy HomingMud
        test/debug_enemy_#              -   -   28      -   enemy MetalTrunky
        test/debug_enemy_#              -   -   29      -   enemy TurtleSnail
        test/debug_enemy_#              -   -   30      -   enemy AsteroidBig
        test/debug_enemy_#              -   -   31      -   enemy CuckooClockRight
        test/debug_enemy_#              -   -   32      -   enemy PalmTreeSmall
        test/debug_enemy_#m             -   -   33      -   enemy Windmill
        test/debug_enemy_#              -   -   34      -   enemy ManholeMonster
        test/debug_enemy_#              -   -   35      -   enemy CactusTornado
        test/debug_enemy_#              -   -   36      -   enemy rotatingblock
        _3bday_testlevels/test_homing_block#       -   -   1   -   trap homing_block
        _3bday_testlevels/test_small_mushroom#     -   -   1   -   enemy SmallMushroom
        _3bday_testlevels/test_metaltrunky#        -   -   1   -   enemy MetalTrunky
        _3bday_testlevels/test_turtlesnail#        -   -   1   -   enemy TurtleSnail
        _3bday_testlevels/test_homingblockxl#      -   -   1   -   trap homing_block
        """;

    /// <summary>Pieces that the code asks for by name.</summary>
    private static ChunkPlan[] FixedPieces =>
    [
        .. Pieces(ChunkRole.Start, "chunk0", "chunk0_cake", "chunk0_cake2", "chunk0_cake3", "chunk0_cake4"),
        .. Pieces(ChunkRole.Checkpoint, "checkpoint", "checkpoint_premium", "checkpoint_premium_fruit"),
        .. Pieces(ChunkRole.Tv, "lobby_tv", "cake_tv", "cake_tv2", "cake_tv3", "cake_tv4"),
        .. Pieces(ChunkRole.Finish, "finish", "finish2"),
        .. Pieces(ChunkRole.Boss, "king_entrance", "king_bossbattle"),
        .. Pieces(ChunkRole.RewardBox, "SpecialChunks/reward_powerup", "SpecialChunks/reward_powerup_2",
            "SpecialChunks/reward_powerup_3", "SpecialChunks/reward_powerup_4", "SpecialChunks/reward_powerup_5",
            "SpecialChunks/reward_powerup_6", "SpecialChunks/reward_powerup_7"),
        .. Pieces(ChunkRole.Poster, "SpecialChunks/missing_king_poster", "SpecialChunks/missing_king_poster2",
            "SpecialChunks/missing_king_poster3"),
        .. Pieces(ChunkRole.Notifications, "SpecialChunks/enable_notifications"),
    ];

    /// <summary>
    /// Takes names literally, unlike Families: no braces, "#" or number ranges are expanded, so
    /// each variant has to be spelled out by the caller. "SpecialChunks/reward_powerup_2" becomes
    /// the path "Levels/SpecialChunks/reward_powerup_2", so a name must not carry the "Levels/"
    /// prefix itself. The plans get difficulty "0" and empty enemy and trap lists, which means that
    /// a search of the catalogue by element does not find them through those lists. The order of
    /// the names is kept, and an empty list of names gives no plans. The query runs only when
    /// FixedPieces spreads it into its array, which happens anew on each read of that property.
    /// </summary>
    private static IEnumerable<ChunkPlan> Pieces(ChunkRole role, params string[] names) =>
        names.Select(n => new ChunkPlan("Levels/" + n, role, "0", [], []));
}
