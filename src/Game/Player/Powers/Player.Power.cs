namespace Plinder;

public sealed partial class Player
{
    /// <summary>What the player can carry. The kinds that end in _dd outlive a death, most of them two.</summary>
    public enum Power
    {
        none, invincible, magnet, shield, super_shield, ironsuit, pet_enemy, pet_ice, invincible_double_jump, cloud_pet,
        bouncing_shot, fruit_pet, invincible_bubble, grappling_hook, multiple_pets, shield_x5, cloud_pet_dd, fruit_pet_dd,
        pet_ice_dd, bouncing_shot_dd, grappling_hook_dd, pet_enemy_dd, infinite_jump, invincible_draining, infinite_jump_dd
    }
}
