namespace Plinder;

/// <summary>
/// The companion of an enemy that lives by rules of its own: by it the player, his pets and the chunk know the object for an
/// enemy, and learn what may hurt it. It does nothing by itself.
/// </summary>
public sealed class NewEnemyBase : Component, IChunkEnemy
{
    /// <summary>The place of its chunk, from which paths are measured. Lifts and balloons put their own home here.</summary>
    public Vector2 originalPosition;
    public bool dead;
    /// <summary>Pets and blasts may kill it.</summary>
    public bool petKillable = true;
    /// <summary>The touch of an invincible player kills it. Else he only passes through, if it can be disabled.</summary>
    public bool invincibleKillable = true;
    /// <summary>Invincibility and the shield may make it passable.</summary>
    public bool canBeDisabled = true;
    /// <summary>Its objects that carry colliders, on the layer of enemies.</summary>
    public SceneObject[] passableEnemyTargets = [];
    public bool muscleYolkKillable = true;
    /// <summary>The muscle yolk's blow dazes it and does not kill.</summary>
    public bool canDizzyMuscleYolk;
    public bool robotFruitKillable = true;
    public bool isDizzy;

    public bool IsBeaten => dead || isDizzy;

    /// <summary>The chunk that placed it; none for what another enemy has made.</summary>
    public TileMap? chunk { get; private set; }

    /// <summary>For what nothing hurts: no pet chases it, nobody punches it, and no shield drops the player through it.</summary>
    public static NewEnemyBase Untouchable() => new()
    {
        petKillable = false,
        invincibleKillable = false,
        canBeDisabled = false,
        muscleYolkKillable = false,
        robotFruitKillable = false,
    };

    protected override void Created()
    {
        if (!Level.spawnedEnemies.Exists()) Level.spawnedEnemies = Scene.Find("SpawnedEnemies");
    }

    // ---- what may hurt it

    public bool ShouldChangeForInvincibility() => !dead && !invincibleKillable && canBeDisabled;
    public bool CanBeDisabledByInvincibility() => ShouldChangeForInvincibility();
    public bool CanBeKillByInvincibility() => !dead && invincibleKillable;
    public bool ShouldChangeForShield() => !dead && canBeDisabled;
    public bool CanBeDisabledByShield() => ShouldChangeForShield();
    public bool CanBeKillByFireFruit() => !dead && robotFruitKillable;
    public bool CanBeAttackByMuscleYolk() => !isDizzy && (canDizzyMuscleYolk || !dead && muscleYolkKillable);
    public bool IsDizzy() => isDizzy;
    public void ToggleDizzy(bool value) => isDizzy = value;

    // ---- letting the player through

    public void MakeInvincibilityChanges() => TurnCollisionsPassable();
    public void MakeShieldChanges() => TurnCollisionsPassable();
    public void TurnCollisionsPassable() => PutTargetsIn(Layers.passableEnemy);
    public void EndCollisionsPassable() => PutTargetsIn(Layers.enemy);

    private void PutTargetsIn(byte layer)
    {
        foreach (var target in passableEnemyTargets) target.Layer = layer;
    }

    // ---- what its chunk asks

    void IChunkEnemy.SetChunk(TileMap chunk, Vector2 originalPosition, int randSeed)
        => (this.chunk, this.originalPosition) = (chunk, originalPosition);

    /// <summary>Also the dead: they switch themselves off again.</summary>
    bool IChunkEnemy.MayWake => true;

    /// <summary>A skull lock waits only for the classic kinds, since many of these can't be killed.</summary>
    bool IChunkEnemy.IsAlive => false;
}
