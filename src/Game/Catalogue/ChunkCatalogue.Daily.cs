namespace Plinder;

public static partial class ChunkCatalogue
{
    /// <summary>The chunks of the daily draw, release by release (v100 is the launch, v101 the second release, ...).</summary>
    private const string daily = """
        v100/mo_{easy,easymed}_steps_#             1-12    1-8     -           -
        v100/kip_{easy,easymed}_bridge_#           1-12    1-8     -           -
        v100/ada_{easy,easymed}_attic_#            1-12    1-8     -           -
        v100/mo_chimney#                           -       -       1-22        -
        v100/kip_islands#                          -       -       1-22        -
        v100/ada_balcony#                          -       -       1-22        -
        v100/finn_cellar#                          -       -       1-22        -
        v100/lu_backdoor#                          -       -       1-22        -
        v100/mo_tower_##                           -       -       -           1-15
        v100/finn_gorge_##                         -       -       -           1-15
        v100/mo_basic_##                           1-2     3-4     5-14        15-16    enemy basic
        v100/mo_bird_#                             1-2     3-4     5-14        15-16    enemy bird
        v100/kip_bomb_#                            1-2     3-4     5-14        15-16    enemy bomb
        v100/mo_jumper_#                           1-2     3-4     5-14        15-16    enemy jumper
        v100/ada_pigbat_#                          1-2     3-4     5-14        15-16    enemy pigbat
        v100/kip_runner_#                          1-2     3-4     5-14        15-16    enemy runner
        v100/lu_springer#                          1-2     3-4     5-14        15-16    enemy spring
        v100/mo_trunky_#                           1-2     3-4     5-14        15-16    enemy trunky
        v100/ada_wallplant#                        1-2     3-4     5-14        15-16    enemy wallplantL
        v100/finn_cactus#                          1-2     3-4     5-14        15-16    enemy cactusmed
        v100/lu_shroom#                            1-2     3-4     5-14        15-16    enemy shroom
        v100/kip_skullsoldier#                     1-2     3-4     5-14        15-16    enemy skullsoldier
        v100/finn_zombie#                          1-2     3-4     5-14        15-16    enemy zombie
        v100/ada_walker#                           1-2     3-4     5-14        15-16    enemy walkerreg
        v100/ada_walkerspike#                      1-2     3-4     5-14        15-16    enemy walkerspike
        v100/lu_tiny_##                            1-2     3-4     5-14        15-16    enemy tiny
        v100/mo_meleegreen_##                      1-2     3-4     5-14        15-16    enemy meleegreen
        v100/mo_meleered_##                        1-2     3-4     5-14        15-16    enemy meleered
        v100/kip_{easy_,em_,,hard_}squashblock_#   1-3     1-2     1-13        1-2      trap squashblock
        v100/kip_{easy_,em_,,hard_}saw_#           1-3     1-2     1-13        1-2      trap sawblade
        v100/mo_{easy_,em_,,hard_}mace_#           1-3     1-2     1-13        1-2      trap ball
        v100/ada_{easy_,em_,,hard_}laser_#         1-3     1-2     1-13        1-2      trap laser
        v100/finn_fireblock_##                     1-3     4-5     6-18        19-20    trap fireblock
        v100/lu_movingblock_##                     1-3     4-5     6-18        19-20    trap movingblock
        v100/mo_crumble_##                         1-3     4-5     6-18        19-20    trap crumbleblock
        v100/ada_portal_##                         1-3     4-5     6-18        19-20    trap teleport
        v100/abblock_#                             1       -       -           -        trap ab
        v100/kip_abblock_#                         -       1       2-9         10       trap ab
        v100/finn_bouncywall_#                     1       2       3-10        11       trap bouncywall
        v100/kip_conveyor_#                        1       2       3-10        11       trap conveyor
        v100/lu_fallingplatform_#                  1       2       3-10        11       trap fallingplatform
        v100/finn_firetrap_#                       1       2       3-10        11       trap firetrap
        v100/ada_platform_#                        1       2       3-10        11       trap platform
        v100/mo_retractingblock_#                  1       2       3-9         10       trap retractingblock
        v100/ada_wallportal#                       1       2       3-9         10       trap wallteleport

        v101/s2_ab_##                              1       2       3-9         10       trap ab
        v101/s2_boost_##                           1       2       3-9         10       trap spring
        v101/s2_break_##                           1       2       3-9         10       trap crumbleblock
        v101/s2_conv_##                            1       2       3-9         10       trap conveyor
        v101/s2_enemy_##                           1       -       2-3         -        enemy trunky
        v101/s2_enemy_##                           -       4       5,7         -        enemy jumper
        v101/s2_enemy_##                           -       -       8-10        -        enemy bird
        v101/s2_enemy_##                           -       -       11-13       -        enemy pigbat
        v101/s2_enemy_##                           -       -       14-15       16       enemy runner
        v101/s2_fire_##                            1-2     3-4     5-13        14-15    trap fireblock
        v101/s2_float_##                           1-2     3-4     5-13        14-15    trap platform
        v101/s2_laser_##                           1       2       3-9         10       trap laser
        v101/s2_mace_##                            1-3     4-5     6-18        19-20    trap ball
        v101/s2_moving_##                          1-3     4-5     6-18        19-20    trap movingblock
        v101/s2_portal_##                          1-2     3-4     5-13        14-15    trap teleport
        v101/s2_saw_##                             1-4     5-7     8-27        28-30    trap sawblade
        v101/s2_spike_##                           1-2     3-4     5-11        12-13
        v101/s2_stomp_##                           1-3     4-6     7-11,13-22  23-25    trap squashblock
        v101/s2_wheel_##                           1-2     3-4     5-13        14-15    trap retractingblock
        v101/s2_wrapper_##                         1       2       3-9         10       trap wallteleport

        v104/logs/s4_{easy_,,,}mo_logs_##                    1-5   1-4   5-28    29-32    trap logs
        v104/yolkcannon/s4_{easy_,,,}kip_yolkcannon_##       1-3   1-3   4-17    18-20    trap yolkcannon
        v104/bulletcannon/s4_{easy_,,,}ada_bulletcannon_##   1-3   1-3   4-21    22-24    trap bulletcannon
        v104/sticky/s4_{easy_,,,}lu_sticky_##                1-4   1-4   5-23    24-27    trap sticky
        v104/timer/s4_{easy_,,,}finn_timer_##                1-3   1-3   4-19    20-22    trap timer
        v104/laseremitter/s4_{easy_,,,}ada_emitter_##        1-2   1     2-13    14-15    trap laseremitter
        v104/barrelcannon/s4_{easy_,,,}kip_barrel_#          1     1     2-8     9        trap barrellcannon
        v104/blade/s4_{easy_,,,}mo_blade_#                   1     1     2-7     8        trap blade
        v104/firecannon/s4_{easy_,,,}finn_firecannon_#       1     1     2-10    11       trap firecannon
        v104/rotatingblock/s4_{easy_,,,}lu_rotating_##       1-2   1-2   4-15    19       trap rotatingblock
        v104/rotatingblock/s4_{easy_,,,}lu_rotating_##       3     3     16-18   20       enemy rotatingblock

        v105/s5_{easy_,,,}mo_chicken_#             1-2     1-2     3-12        13-14    enemy chicken
        v105/s5_{easy_,,,}kip_candlesoldier_#      1-2     1-2     3-12        13-14    enemy candleSoldier
        v105/s5_{easy_,,,}lu_face_#                1-2     1-2     3-12        13-14    enemy face
        v105/s5_{easy_,,,}finn_dinosaur_#          1-2     1-2     3-12        13-14    enemy dinosaur
        v105/s5_{easy_,,,}finn_fireskull_#         1-2     1-2     3-12        13-14    enemy fireskull
        v105/s5_{easy_,,,}ada_redsquid_#           1-2     1-2     3-12        13-14    enemy redsquid
        v105/s5_{easy_,,,}ada_bluesquid_#          1-2     1-2     3-12        13-14    enemy bluesquid
        v105/s5_{easy_,,,}mo_beast_#               1-2     1-2     3-12        13-14    enemy beast
        v105/s5_{easy_,,,}lu_worm_#                1-2     1-2     3-12        13-14    enemy worm
        v105/s5_{easy_,,,}kip_piggy_#              1-2     1-2     3-12        13-14    enemy piggy
        v105/s5_{easy_,,,}mo_balloon_#             1-2     1-2     3-14        15-16    trap balloon
        v105/s5_{easy_,,,}lu_bubble_##             1-2     1-2     3-14        15-16    trap bubble
        v105/s5_kip_spikedblock_##                 1-2     3-4     5-16        17-18    trap squashblockspiked
        v105/s5_finn_spring_##                     1-2     3-4     5-15        16-17    trap spring

        v106/s6_{easy,easymedium,medium,hard}_ghost_#                1-6   1-6   1-3,5-11   1-7     enemy ghostL

        v108/day1_ice/s8_mo_ice_##                                   1-2   -     -          -
        v108/day1_ice/s8_mo_ice_##                                   3-8   9-14  15-59      60-65   trap ice
        v108/day2_wooly_trunky/s8_kip_woolytrunky_##                 1-2   3-4   5-24       25      enemy woolyTrunky
        v108/day3_dropper/s8_ada_dropper_##                          1-2   3-4   5-18       -       enemy iceDropper
        v108/day4_snow/s8_lu_snow_##                                 1-6   7-11  12-43      44-49   trap snow
        v108/day4_snow/s8_lu_snow_##                                 -     -     50-53      -       enemy woolyTrunky
        v108/day4_snow/s8_lu_snow_##                                 -     -     54         -       enemy iceDropper
        v108/day4_snow/s8_lu_ice_##                                  -     -     1-2        -       trap ice
        v108/day5_charger/s8_finn_charger_##                         1-3   4-6   7-21       22-24   enemy iceCharger
        v108/day5_charger/s8_finn_charger_##                         -     -     25         -       enemy iceCharger trap ice
        v108/day6_wooly_jumper/s8_kip_woolyjumper_##                 1-3   4-6   7-21       22-23   enemy woolyJumper
        v108/day7_icicle/s8_ada_icicle_##                            1-3   4-6   7-24       25-27   trap icicle

        v109/s9_mo_blob_##                         1-7     8-14    15-52       53-59    enemy valentinesBlob
        v109/s9_ada_cupid_##                       1-7     8-14    15-51       52-58    enemy valentinesCupid

        v110/s10_mo_{easy,em,m,h}_fruitbat_#       1-4     1-3     1-17        1-3      enemy fruitBat
        v110/s10_lu_{easy,em,m,h}_mushroomman_#    1-4     1-3     1-17        1-3      enemy mushroomMan
        v110/s10_finn_{easy,em,m,h}_tongueplant_#  1-4     1-3     1-17        1-3      enemy tonguePlantL
        v110/s10_kip_{easy,em,m,h}_skullcannon_#   1-4     1-3     1-17        1-3      enemy homingcannonDown
        v110/s10_ada_{easy,em,m,h}_bouncer_#       1-4     1-3     1-17        1-3      enemy bouncer
        v110/s10_finn_{easy,em,m,h}_gas_##         1-4     1-3     1-17        1-3      trap gas

        v111/s11_mo_{easy_,em_,,h_}boomerang_##    1-2     1-2     1-15        1-2      enemy totemBoomeranger
        v111/s11_mo_{easy_,em_,,h_}cloud_##        -       1-2     1-15        1-2      enemy HomingCloud
        v111/s11_mo_{easy_,em_,,h_}eel_##          1-2     1-2     1-14        1-2      enemy eelVertFirst
        v111/s11_mo_{easy_,em_,,h_}elevator_##     1-2     1-2     1-7,9-14    1-2      trap elevator
        v111/s11_mo_{easy_,em_,,h_}giantcrab_##    1-2     1-2     1-10        1-2      enemy GiantCrab
        v111/s11_mo_{easy_,em_,,h_}mimic_##        1-3     1-3     1-13,15-19  1-2      enemy fruitMimic
        v111/s11_mo_{easy_,em_,,h_}snakeghost_##   1-2     1-2     1-16        1-2      enemy GhostPotLeft

        v112/s12_kip_{easy,em,med,h}_bumper_##     1-3     1-3     1-26        1-2      trap bumpers
        v112/s12_kip_{easy,em,med,h}_flipper_##    1-4     1-2     1-2,4-21    1-2      trap flippers
        v112/s12_ada_{easy,em,med,h}_vflipper_##   1       1       1-3         2        trap flippers
        v113/s12_kip_{easy,em,med,h}_abbots_##     1-2     1       1-6,8-15    1-4      enemy ABBlueBot
        v113/s13_ada_{easy,em,med,h}_abbots_##     -       1-2     1-7         -        enemy ABBlueBot

        v114/s14_lu_{easy,em,med,h}_motherblob_##  1-4     1-4     1-18        1-3      enemy MotherBlob
        v114/s14_lu_{easy,em,med,h}_smallblob_##   1-4     1-4     1-18        1-3      enemy SmallBlob
        v114/s14_mo_{easy,em,med,h}_mudmonster_##  1-4     1-4     1-18        1-3      enemy HomingMud
        v114/s14_mo_{easy,em,med,h}_mud_##         1-4     1-4     1-18        1-3      trap mud

        v115/casino_block/kip_{EASY,EASYMED,MED,HARD}_homingblock_##      1-3   1-3   1-17   1-3   trap homing_block
        v115/ice_blob/ada_{EASY,EASYMED,MED,HARD}_iceblob_##              1-3   1-3   1-18   1-3   enemy IceBlob
        v115/metal_trunky/finn_{EASY,EASYMED,MED,HARD}_metaltrunky_##     1-3   1-3   1-17   1-3   enemy MetalTrunky
        v115/small_mushroom/lu_{EASY,EASYMED,MED,HARD}_smallmushroom_##   1-2   1-2   1-15   1-2   enemy SmallMushroom
        v115/turtle_snail/mo_{EASY,EASYMED,MED,HARD}_turtlesnail_##       1-3   1-3   1-19   1-3   enemy TurtleSnail

        v116/asteroid/s16_mo_{E,EM,M,H}_asteroid_##                       1-5   1-5   1-24   1-4   enemy AsteroidBig
        v116/cable/s16_ada_{E,EM,M,H}_cable_##                            1-5   1-5   1-24   1-5   trap cable
        v116/clock/s16_kip_{E,EM,M,H}_cuckoo_##                           1-3   1-3   1-14   1-3   enemy CuckooClockRight
        v116/clock/s16_kip_{E,EM,M,H}_clockblock_##                       1-3   1-3   1-14   1-3   trap clockwork_block
        v116/palmtree/s16_lu_{E,EM,M,H}_palmtree_##                       1-4   1-3   1-19   1-3   enemy PalmTreeSmall
        v116/windmill/s16_finn_{E,EM,M,H}_windmill_##                     1-4   1-4   1-19   1-4   enemy Windmill

        v117/s17_mo_{EASY,EM,MED,HARD}_manhole_#                          1-7   1-7   1-34   1-7   enemy ManholeMonster
        v117/s17_finn_{EASY,EM,MED,HARD}_cactustornado_#                  1-7   1-7   1-34   1-7   enemy CactusTornado
        v117/s17_kip_{EASY,EM,MED,HARD}_totemsnake_#                      1-7   1-7   1-34   1-7   trap totem_snake
        v117/s17_lu_{EASY,EM,MED,HARD}_wallflower_#                       1-7   1-7   1-32   1-7   trap wall_flower
        v117/s17_lu_{EASY,EM,MED,HARD}_wallflowert_#                      -     -     9      -     trap wall_flower
        v117/s17_ada_{EASY,EM,MED,HARD}_ash_#                             1-7   1-7   1-32   -     trap ash
        v117/s17_ada_{EASY,EM,MED,HARD}_ash_#_PEAK                        -     -     -      1-8   trap ash

        v119/s19_kip_{,,MED}_barrel_##             -       -       1-3         -        trap barrellcannon
        v119/s19_kip_{,,MED}_yolkcannon_##         -       -       1-3         -        trap yolkcannon
        v119/s19_kip_{,,MED}_platform_##           -       -       1-2         -        trap platform
        v119/s19_kip_{,,MED}_sticky_##             -       -       1-3         -        trap sticky
        v119/s19_kip_{,,MED}_bubble_##             -       -       1-2         -        trap bubble
        v119/s19_kip_{,,MED}_chicken_##            -       -       1-3         -        enemy chicken
        v119/s19_ada_{,,MED}_ice_##                -       -       1-3         -        trap ice
        v119/s19_ada_{,,MED}_icicle_##             -       -       1-2         -        trap icicle
        v119/s19_ada_{,,MED}_snow_##               -       -       1-2         -        trap snow
        v119/s19_ada_{,,MED}_dropper_##            -       -       1-3         -        enemy iceDropper
        v119/s19_ada_{,,MED}_charger_##            -       -       1-3         -        enemy iceCharger
        v119/s19_lu_{,,MED}_bumper_##              -       -       1-3         -        trap bumpers
        v119/s19_lu_{,,MED}_flipper_##             -       -       1-3         -        trap flippers
        v119/s19_lu_{,,MED}_homingblock_##         -       -       1-2         -        trap homing_block
        v119/s19_lu_{,,MED}_mace_##                -       -       1-3         -        trap ball
        v119/s19_lu_{,,MED}_conveyor_##            -       -       1-3         -        trap conveyor
        v119/s19_lu_{,,MED}_bomb_##                -       -       1-2         -        enemy bomb
        v119/s19_mo_{,,MED}_valentinesblob_##      -       -       1-3         -        enemy valentinesBlob
        v119/s19_mo_{,,MED}_cupid_##               -       -       1-2         -        enemy valentinesCupid
        v119/s19_mo_{,,MED}_squashblock_##         -       -       1-3         -        trap squashblock
        v119/s19_mo_{,,MED}_crumble_##             -       -       1-3         -        trap crumbleblock
        v119/s19_mo_{,,MED}_blade_##               -       -       1-3         -        trap blade
        v119/s19_mo_{,,MED}_balloon_##             -       -       1-2         -        trap balloon
        v119/s19_finn_{,,MED}_mudmonster_##        -       -       1-3         -        enemy HomingMud
        v119/s19_finn_{,,MED}_mud_##               -       -       1-3         -        trap mud
        v119/s19_finn_{,,MED}_logs_##              -       -       1-3         -        trap logs
        v119/s19_finn_{,,MED}_runner_##            -       -       1-3         -        enemy runner
        v119/s19_ada_{,,MED}_ghost_##              -       -       1-3         -        enemy ghostL
        v119/s19_ada_{,,MED}_ghostpot_##           -       -       1-3         -        enemy GhostPotLeft
        v119/s19_ada_{,,MED}_wallportal_##         -       -       1-2         -        trap wallteleport
        v119/s19_lu_{,,MED}_motherblob_##          -       -       1-3         -        enemy MotherBlob
        v119/s19_lu_{,,MED}_gas_##                 -       -       1-3         -        trap gas
        v119/s19_lu_{,,MED}_laser_##               -       -       1-3         -        trap laser
        """;

    /// <summary>Regular chunks outside the daily draw: fixed days, Christmas 2016 and test lists name them.</summary>
    private const string named = """
        v100/mo_casino_##                                      -     -     1-2      -     trap ball
        v100/kip_frostsaw_##                                   -     -     1        -     trap sawblade
        v106/s6_medium_ghost_#                                 -     -     4        -     enemy ghostL
        v108/day2_wooly_jumper/s8_kip_woolyjumper_##           -     -     1-15     -     enemy woolyJumper
        v108/day4_wooly_jumper/s8_kip_woolyjumper_##           -     -     1-3      -     enemy woolyJumper
        v111/s11_mo_elevator_##                                -     -     8        -     trap elevator
        v111/s11_mo_mimic_##                                   -     -     14       -     enemy fruitMimic
        v112/s12_kip_med_flipper_##                            -     -     3        -     trap flippers
        v112/s12_ada_{easy,em,med,h}_vflipper_##               2-3   2-4   4-15     1,3   trap flippers
        v112/s12_ada_med_bumper_##                             -     -     27       -     trap bumpers
        v113/s12_kip_med_abbots_##                             -     -     7        -     enemy ABBlueBot
        v116/clock/s16_kip_M_clockblock_##                     -     -     15       -     trap clockwork_block
        """;
}
