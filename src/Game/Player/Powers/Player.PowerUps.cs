/*
 * Holds the list of running power-ups and starts new ones. A start goes through triggerPowerUp,
 * which feeds a shield that is up, turns away what already runs, ends what does not go with the
 * newcomer, tells the listeners, settles plain against death-defying, and then lets Activate set
 * the timer, effect or object before the kind enters the list. The list decides whether a power is
 * on; the objects are its visible side and may vanish first, so they are tested with Exists before
 * use. The later methods let jumps, landings and checkpoints use what is running.
 */
namespace Plinder;

/// <summary>The power-ups that he has, and how each of them starts.</summary>
public sealed partial class Player
{
    /// <summary>Which of the running power-ups end when this one starts.</summary>
    public readonly record struct PowerupCompatibility(
        Power powerup, bool removeShield, bool removeMagnet, bool removeIronsuit, bool removeInvincibility);

    /// <summary>A power-up is about to start.</summary>
    public static event Action<Power>? onTriggerPowerUp;

    /// <summary>In the order in which they came. All shields stand here as <see cref="Power.shield"/>.</summary>
    public readonly List<Power> currentActivePowerups = [];
    /// <summary>Empty: all go together.</summary>
    public readonly List<PowerupCompatibility> powerupCompatibilities = [];
    public required PlayerEffects playerEffects;

    // These go by themselves, so each may be gone.
    private MagnetAnim? _fruitMagnetAnim;
    /// <summary>
    /// Both twins of a pet share its field, so the field can't tell which of the two is on; the
    /// list can.
    /// </summary>
    private PowerUpPet? _petEnemy;
    private PetIce? _petEnemyIce;
    private PetFruit? _petEnemyFruit;
    private CloudSkirt? _petEnemyCloud;
    private InvincibleDoubleJump? _invincibleDoubleJump;
    private BouncingShotGun? bouncingShotGunObject;
    private InfiniteJumpEffect? infiniteJumpObject;

    /// <summary>
    /// Asking for super_shield or shield_x5 gives false even while such a shield is up, since the
    /// list knows them as shield.
    /// </summary>
    public bool IsPowerupActive(Power kind) => currentActivePowerups.Contains(kind);
    public bool IsAnyPowerupActive() => currentActivePowerups.Count > 0;
    public bool IsInvincibleBubbleActive() => IsPowerupActive(Power.invincible_bubble);
    /// <summary>
    /// A plain power and its death-defying twin are asked for separately. triggerPowerUp lets one
    /// of the two stand in the list, so whoever means either must ask for both, as IsInfiniteJump
    /// does.
    /// </summary>
    public bool IsBouncingShotActive() => IsPowerupActive(Power.bouncing_shot);
    public bool IsBouncingShotDDActive() => IsPowerupActive(Power.bouncing_shot_dd);
    public bool IsCloudPetActive() => IsPowerupActive(Power.cloud_pet);
    public bool IsCloudPetDDActive() => IsPowerupActive(Power.cloud_pet_dd);
    public bool IsFruitPetActive() => IsPowerupActive(Power.fruit_pet);
    public bool IsFruitPetDDActive() => IsPowerupActive(Power.fruit_pet_dd);
    public bool IsInvincibleDoubleJump() => IsPowerupActive(Power.invincible_double_jump);
    /// <summary>
    /// The timed power alone. IsInvincible is the wider question, and the one to ask before a
    /// touch.
    /// </summary>
    public bool IsInvinciblePowerUp() => IsPowerupActive(Power.invincible);
    public bool IsInvincibleDraining() => IsPowerupActive(Power.invincible_draining);
    public bool IsInfiniteJump() => IsPowerupActive(Power.infinite_jump) || IsPowerupActive(Power.infinite_jump_dd);

    /// <summary>
    /// Two of the four need more than their place in the list: the bubble power counts while he is
    /// inside a bubble, and the double jump while its own flag is set.
    /// </summary>
    public bool IsInvincible()
        => IsInvinciblePowerUp() || IsInvincibleDraining() || IsInInvincibleBubble()
            || IsInvincibleDoubleJump() && InvincibleDoubleJump.invincible;

    /// <summary>A tester's power-up comes two seconds after each start.</summary>
    private void TestPowerUp()
    {
        if (Globals.IsTestPowerUpActive()) After(2, () => triggerPowerUp(Globals.testPowerUp));
    }

    /// <summary>Starts one. <see cref="Power.none"/> ends them all.</summary>
    public void triggerPowerUp(Power powerType)
    {
        if (powerType == Power.none)
        {
            // This must come before the twin check: kinds without a twin get the pair none and
            // none, and none would match it.
            RemoveAllPowerups(playerDied: false);
            return;
        }
        // AddToShield has to be asked first. With a shield up, a second plain shield would
        // otherwise be turned away as already active and its life lost. If the old shield has no
        // lives left, AddToShield takes it off the list and answers false, so the new one starts
        // from here like any other.
        if (AddToShield(powerType) || IsPowerupActive(powerType)) return;
        if (powerType == Power.ironsuit && dying) return;       // the flight would hold up his death
        // Conflicting powers end before the listeners hear of the new one, which is itself not in
        // the list yet. Both steps also happen for a plain power that its running twin turns away
        // below.
        CheckPowerupCompatibilities(powerType);
        onTriggerPowerUp?.Invoke(powerType);

        var (plain, deathDefying) = Twins(powerType);
        if (powerType == plain && IsPowerupActive(deathDefying))
        {
            // The stronger hook stays and its time is set back to the full death-defying time, not
            // the shorter plain start. Other plain twins change nothing here.
            if (plain == Power.grappling_hook) grapplingHookTimer = GRAPPLING_HOOK_DD_TIME;
            return;
        }
        // A power with three lives takes the place of its plain twin: else a death would end both.
        if (powerType == deathDefying) currentActivePowerups.Remove(plain);
        // The kind enters the list after its activation, so nothing called from Activate finds it
        // there. With multiple_pets the three pets therefore stand in the list before
        // multiple_pets itself.
        Activate(powerType, powerType == deathDefying);
        AddActivePowerup(powerType);
    }

    /// <summary>
    /// Every shield kind has lives, 1, 3 or 5, and is filed as shield; a kind with 0 lives is filed
    /// as itself. Ending a shield removes that one entry, whichever kind raised it.
    /// </summary>
    private void AddActivePowerup(Power kind) => currentActivePowerups.Add(ShieldLives(kind) > 0 ? Power.shield : kind);

    private void CheckPowerupCompatibilities(Power kind)
    {
        // Without a rule for this kind, Find gives a default record whose flags are all false, so
        // nothing ends. With two rules for one kind, the first counts.
        var rule = powerupCompatibilities.Find(rule => rule.powerup == kind);
        if (rule.removeShield && IsPowerupActive(Power.shield)) EndShieldPowerup();
        if (rule.removeMagnet && IsPowerupActive(Power.magnet)) EndMagnetPowerup();
        if (rule.removeIronsuit) EndIronsuitPowerup();
        // This ends the timed invincibility, not the draining one or that of the double jump.
        if (rule.removeInvincibility && IsInvinciblePowerUp()) EndInvinciblePowerup();
    }

    /// <summary>
    /// Either twin gives the same pair, so the caller compares its kind with both halves to learn
    /// which it holds. A new death-defying kind needs a line here, or it starts as an ordinary
    /// power.
    /// </summary>
    private static (Power Plain, Power DeathDefying) Twins(Power kind) => kind switch
    {
        Power.pet_enemy or Power.pet_enemy_dd => (Power.pet_enemy, Power.pet_enemy_dd),
        Power.pet_ice or Power.pet_ice_dd => (Power.pet_ice, Power.pet_ice_dd),
        Power.fruit_pet or Power.fruit_pet_dd => (Power.fruit_pet, Power.fruit_pet_dd),
        Power.cloud_pet or Power.cloud_pet_dd => (Power.cloud_pet, Power.cloud_pet_dd),
        Power.bouncing_shot or Power.bouncing_shot_dd => (Power.bouncing_shot, Power.bouncing_shot_dd),
        Power.grappling_hook or Power.grappling_hook_dd => (Power.grappling_hook, Power.grappling_hook_dd),
        Power.infinite_jump or Power.infinite_jump_dd => (Power.infinite_jump, Power.infinite_jump_dd),
        _ => (Power.none, Power.none),
    };

    private void Activate(Power kind, bool deathDefying)
    {
        // The pets start at the empty slot if there is one, otherwise where he is.
        var slot = EmptySlot.instance?.Position ?? Position;
        // The mark is only ever set here: starting an untimed power leaves it as it was.
        _powerTimed |= kind is Power.invincible or Power.magnet or Power.grappling_hook or Power.grappling_hook_dd;
        switch (kind)
        {
            case Power.invincible:
                invincibleTimer = INVINCIBLE_TIME;
                playerEffects.StartRainbow();
                break;
            case Power.invincible_draining:
                playerEffects.StartRainbow();
                break;
            case Power.magnet:
                magnetTimer = MAGNET_TIME;
                Bring(ref _fruitMagnetAnim, MagnetAnim.Template, Position);
                break;
            case Power.grappling_hook or Power.grappling_hook_dd:
                grapplingHookTimer = deathDefying ? GRAPPLING_HOOK_DD_TIME : GRAPPLING_HOOK_TIME;
                playerEffects.StartBlinking();
                break;
            case Power.shield or Power.super_shield or Power.shield_x5:
                // There is no shield with lives at this point, or AddToShield would have taken
                // these: super_shield raises a new one with 3.
                RaiseShield(ShieldLives(kind));
                break;
            case Power.ironsuit:
                StartFlight();
                break;
            case Power.invincible_bubble:
                // This shows that the power is ready. The bubble that carries him is blown later,
                // by ShowLastJumpPowers.
                playerEffects.StartBubbles();
                break;
            case Power.invincible_double_jump:
                Bring(ref _invincibleDoubleJump, InvincibleDoubleJump.Template, Position);
                break;
            case Power.pet_enemy or Power.pet_enemy_dd:
                Bring(ref _petEnemy, PowerUpPet.Template, slot);
                break;
            case Power.pet_ice or Power.pet_ice_dd:
                Bring(ref _petEnemyIce, PetIce.Template, slot);
                break;
            case Power.fruit_pet or Power.fruit_pet_dd:
                Bring(ref _petEnemyFruit, PetFruit.Template, slot);
                break;
            case Power.multiple_pets:
                // Each pet takes the whole way through triggerPowerUp, with its own rules and its
                // own event. A pet that already runs, plain or death-defying, is left alone while
                // the others still come.
                triggerPowerUp(Power.pet_enemy);
                triggerPowerUp(Power.pet_ice);
                triggerPowerUp(Power.fruit_pet);
                break;
            case Power.cloud_pet or Power.cloud_pet_dd:
                Bring(ref _petEnemyCloud, CloudSkirt.Template, Position);
                break;
            case Power.bouncing_shot or Power.bouncing_shot_dd:
                if (deathDefying) Scene.Log.Line("bouncing shot dd");
                Bring(ref bouncingShotGunObject, BouncingShotGun.Template, Position);
                break;
            case Power.infinite_jump or Power.infinite_jump_dd:
                Bring(ref infiniteJumpObject, InfiniteJumpEffect.Template, Position);
                break;
        }

        // He has one of each at most: an old one would end the new one's power with its own.
        void Bring<T>(ref T? his, Template template, Vector2 place) where T : Component
        {
            // This matters when a death-defying twin replaces the plain one: triggerPowerUp has
            // taken the plain kind off the list, but its object is still in the field.
            if (his.Exists()) his.Object.Off().Destroy();
            his = template.Copy(null, place).Get<T>();
            if (deathDefying && his is IDefiesDeath lasting) lasting.SetDeathDefying();
        }
    }

    // ---- what they add to his jumps and his way

    public void FireBouncingShot()
    {
        if (bouncingShotGunObject.Exists()) bouncingShotGunObject.PlayShootAnim();
    }

    /// <summary>The star ring's rainbow, a cloud under his feet, a bubble around him.</summary>
    private void ShowLastJumpPowers()
    {
        // The three are independent, so one jump can show several of them.
        if (IsInvincibleDoubleJump() && _invincibleDoubleJump.Exists()) _invincibleDoubleJump.ActivateRainbow();
        if ((IsCloudPetActive() || IsCloudPetDDActive()) && _petEnemyCloud.Exists()) _petEnemyCloud.SpawnNewCloud();
        if (IsInvincibleBubbleActive() && CanBeHeld) CreateBubble();
    }

    /// <summary>
    /// He has landed: the star ring's rainbow is over, unless something else keeps it. A foe on which nobody can stand is no
    /// floor: the rainbow would leave him to it.
    /// </summary>
    private void TakeAwayDoubleJumpInvincibility()
    {
        // Infinite jump counts among the things that keep the rainbow.
        if (!IsInvincibleDoubleJump() || IsInvinciblePowerUp() || IsInvincibleDraining() || IsInfiniteJump()) return;
        var (left, right) = VerticalCollision(way: -1, length: 6);
        // One foe under either side is enough to keep the rainbow. A probe that meets nothing has
        // no collider and is no foe.
        if (IsFoe(left) || IsFoe(right)) return;
        if (_invincibleDoubleJump.Exists()) _invincibleDoubleJump.DeactivateRainbow();
        // The protection ends even if the star ring's object is already gone.
        EndProtection();

        static bool IsFoe(Hit hit) => hit.Collider?.Object.Layer == Layers.enemy;
    }

    /// <summary>Each checkpoint shows itself to the pet that brings fruit.</summary>
    public void CheckFruitPet(Vector2 checkpointPos, int chunkNr) => ShowCheckpointToPet(Power.fruit_pet, checkpointPos, chunkNr);
    public void CheckFruitPetDD(Vector2 checkpointPos, int chunkNr)
        => ShowCheckpointToPet(Power.fruit_pet_dd, checkpointPos, chunkNr);

    /// <summary>
    /// Both public checks can be called for the same checkpoint: one twin at most is active, so the
    /// pet is told once.
    /// </summary>
    private void ShowCheckpointToPet(Power kind, Vector2 place, int number)
    {
        if (_petEnemyFruit.Exists() && IsPowerupActive(kind)) _petEnemyFruit.CheckAndAddPosition(place, number);
    }
}
