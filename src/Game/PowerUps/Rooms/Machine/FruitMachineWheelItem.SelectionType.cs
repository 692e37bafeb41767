namespace Plinder;

public sealed partial class FruitMachineWheelItem
{
    /// <summary>What a reel can show and the slot can hold: six fruit, then the power-ups.</summary>
    public enum SelectionType
    {
        fruit_apple, fruit_orange, fruit_cherry, fruit_banana, fruit_kiwi, fruit_strawberry,
        invicible, magnet, helper_enemies, helper_spikes, shield, superShield, ironsuit, invincible_double_jump,
        cloud_pet, bouncing_shot, fruit_pet, invincible_bubble, grappling_hook, multiple_pets, shield_x5,
        cloud_pet_dd, fruit_pet_dd, helper_spikes_dd, bouncing_shot_dd, grappling_hook_dd, helper_enemies_dd,
        infinite_jump, invincible_draining, infinite_jump_dd,
        none,
    }
}
