/*
 * Turns a power-up from one naming into the next. A box takes a PowerUp from GetRandomPowerUp,
 * which draws from the list that KindsOfTheDay picks by the played day. addPowerUp saves that
 * number and passes it through GetSelectionByPowerUp, whose SelectionType the slot holds and
 * shows. At the press, PowerOf turns this into the Player.Power that is started. The first step is
 * arithmetic and leans on the order of two enums; the second is a table, so a kind without a row
 * there starts nothing.
 */
using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>A power-up has three names: as a box draws it, as the slot shows it, and as the player runs it.</summary>
public sealed partial class EmptySlot
{
    /// <summary>What boxes draw. The numbers are saved.</summary>
    public enum PowerUp
    {
        /// <summary>
        /// The place in this list is the number: NONE is 0, SHIELD 5, INFINITE_JUMP_DD 24. A kind
        /// put in the middle would shift those behind it, so a saved number would come back as
        /// another power-up and selectionOffset would miss. New ones go right before LENGTH, with
        /// the same place in SelectionType. LENGTH is only the upper bound and is refused as a
        /// kind.
        /// </summary>
        NONE, INVINCIBLE, MAGNET, HELPER_ENEMIES, HELPER_SPIKES, SHIELD, SUPER_SHIELD, IRONSUIT, INVINCIBLE_DOUBLE_JUMP,
        CLOUD_PET, BOUNCING_SHOT, FRUIT_PET, INVINCIBLE_BUBBLE, GRAPPLING_HOOK, MULTIPLE_PETS, SHIELD_X5,
        CLOUD_PET_DD, FRUIT_PET_DD, HELPER_SPIKES_DD, BOUNCING_SHOT_DD, GRAPPLING_HOOK_DD, HELPER_ENEMIES_DD,
        INFINITE_JUMP, INVINCIBLE_DRAINING, INFINITE_JUMP_DD,
        LENGTH,
    }

    /// <summary>Both lists run in the same order; the reel's has its fruit in front.</summary>
    private const int selectionOffset = (int)SelectionType.invicible - (int)PowerUp.INVINCIBLE;

    public static readonly IReadOnlyList<PowerUp> availablePowerUps =
        [PowerUp.HELPER_ENEMIES, PowerUp.HELPER_SPIKES, PowerUp.SHIELD, PowerUp.SUPER_SHIELD, PowerUp.IRONSUIT];

    /// <summary>
    /// Must stand below availablePowerUps: static fields are filled from top to bottom, and the
    /// spread would otherwise read null. It holds 19 kinds; INVINCIBLE, MAGNET, both grappling
    /// hooks and INFINITE_JUMP_DD are not drawn.
    /// </summary>
    public static readonly IReadOnlyList<PowerUp> availablePowerUps_UPDATE18 =
    [
        .. availablePowerUps,
        PowerUp.INVINCIBLE_DOUBLE_JUMP, PowerUp.CLOUD_PET, PowerUp.BOUNCING_SHOT, PowerUp.FRUIT_PET, PowerUp.INVINCIBLE_BUBBLE,
        PowerUp.MULTIPLE_PETS, PowerUp.SHIELD_X5, PowerUp.CLOUD_PET_DD, PowerUp.FRUIT_PET_DD, PowerUp.HELPER_SPIKES_DD,
        PowerUp.BOUNCING_SHOT_DD, PowerUp.HELPER_ENEMIES_DD, PowerUp.INFINITE_JUMP, PowerUp.INVINCIBLE_DRAINING,
    ];

    /// <summary>What the boxes of the played day can hold.</summary>
    public static IReadOnlyList<PowerUp> KindsOfTheDay
        => Globals.IsDate1SameOrAfterDate2(Globals.lastPlayedDay, Globals.UPDATE18_DATE)
            ? availablePowerUps_UPDATE18
            : availablePowerUps;

    /// <summary>By luck, not by the day's generator: the same box gives another one on another climb.</summary>
    public static PowerUp GetRandomPowerUp()
    {
        var kinds = KindsOfTheDay;
        // Compares the list itself, not its contents, which works because KindsOfTheDay hands out
        // one of the two static lists and not a copy.
        Outside.Log.Line(kinds == availablePowerUps ? "before update 18!" : "update 18!");
        return kinds[Chance.Range(0, kinds.Count)];
    }

    /// <summary>
    /// With the offset taken from INVINCIBLE, SHIELD (5) lands four places after invicible. NONE,
    /// LENGTH and numbers outside them become none, instead of a neighbouring value of the reel
    /// such as a fruit.
    /// </summary>
    public static SelectionType GetSelectionByPowerUp(PowerUp powerUp)
        => powerUp is > PowerUp.NONE and < PowerUp.LENGTH ? (SelectionType)(powerUp + selectionOffset) : SelectionType.none;

    /// <summary>
    /// Player knows the timing by Player.Power, so the type is translated first; a fruit of the
    /// reel is asked about as Power.none.
    /// </summary>
    public static bool IsPowerupTimed(SelectionType type) => Player.isPowerUpTimed(PowerOf(type));

    /// <summary>What a press on the slot starts.</summary>
    public static Player.Power PowerOf(SelectionType type) => type switch
    {
        SelectionType.invicible => Player.Power.invincible,
        SelectionType.magnet => Player.Power.magnet,
        SelectionType.helper_enemies => Player.Power.pet_enemy,
        SelectionType.helper_spikes => Player.Power.pet_ice,
        SelectionType.shield => Player.Power.shield,
        SelectionType.superShield => Player.Power.super_shield,
        SelectionType.ironsuit => Player.Power.ironsuit,
        SelectionType.invincible_double_jump => Player.Power.invincible_double_jump,
        SelectionType.cloud_pet => Player.Power.cloud_pet,
        SelectionType.bouncing_shot => Player.Power.bouncing_shot,
        SelectionType.fruit_pet => Player.Power.fruit_pet,
        SelectionType.invincible_bubble => Player.Power.invincible_bubble,
        SelectionType.grappling_hook => Player.Power.grappling_hook,
        SelectionType.multiple_pets => Player.Power.multiple_pets,
        SelectionType.shield_x5 => Player.Power.shield_x5,
        SelectionType.cloud_pet_dd => Player.Power.cloud_pet_dd,
        SelectionType.fruit_pet_dd => Player.Power.fruit_pet_dd,
        SelectionType.helper_spikes_dd => Player.Power.pet_ice_dd,
        SelectionType.bouncing_shot_dd => Player.Power.bouncing_shot_dd,
        SelectionType.grappling_hook_dd => Player.Power.grappling_hook_dd,
        SelectionType.helper_enemies_dd => Player.Power.pet_enemy_dd,
        SelectionType.infinite_jump => Player.Power.infinite_jump,
        SelectionType.invincible_draining => Player.Power.invincible_draining,
        SelectionType.infinite_jump_dd => Player.Power.infinite_jump_dd,
        _ => Player.Power.none,
    };
}
