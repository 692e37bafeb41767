namespace Plinder;

/// <summary>Shooting and melee. The enemy begins an attack; its animation controller lets the shot go and ends it.</summary>
public partial class EnemyBase
{
    /// <summary>Walls and the player are looked for by two rays, this far above its origin.</summary>
    protected const float UpperRay = 2.2f, LowerRay = 0.2f;
    private const float AimedRange = 100, AimedSpeed = 50;
    private const float FrontRange = 200, FrontRangeY = 25, FrontSpeed = 200;
    private const float MuzzleX = 15, MuzzleY = 10;
    private const float TongueSoundDelay = 0.3f;
    private const float WeaponScaleY = 0.5f;

    /// <summary>It shoots <see cref="objectToShoot"/>, and needs an <see cref="EnemyAnimShooting"/>.</summary>
    public bool shooting;
    /// <summary>Level shots at a player ahead; else slow ones, aimed at him wherever he is near.</summary>
    public bool inFrontOnly = true;
    public Template? objectToShoot;

    /// <summary>It strikes with <see cref="meleeSprite"/>, and needs an <see cref="EnemyAnimMelee"/>.</summary>
    public bool melee;
    /// <summary>It also strikes at a player behind it, turning first.</summary>
    public bool turnsAround;
    /// <summary>The weapon: on a child in the layer "melee", with a collider of its own.</summary>
    public SpriteRenderer? meleeSprite;
    /// <summary>How far it sees, ahead and behind.</summary>
    public float frontDistance = 10, backDistance = 10;
    /// <summary>How far from its middle the sight begins.</summary>
    public float offsetDistance = 5;

    /// <summary>Above 0 while an attack or a shot runs.</summary>
    public float attackingCnt;
    public bool attackingFront;

    /// <summary>A wind-up that began unseen would end in a blow without warning.</summary>
    private bool MayAttack => canUpdatePosition() && animBase.IsPresent;

    // ---- shooting

    private void StepShooting()
    {
        if (MayAttack && Player.instance is { } player)
        {
            var toPlayer = player.Position - Position;
            if (inFrontOnly) ShootAhead(toPlayer);
            else ShootAimed(toPlayer);
        }
        updateShooting();
    }

    private void ShootAhead(Vector2 toPlayer)
    {
        if (MathF.Abs(toPlayer.Y) < FrontRangeY && toPlayer.X * Facing is > 0 and < FrontRange) BeginShot();
    }

    private void ShootAimed(Vector2 toPlayer)
    {
        if (toPlayer.Length() >= AimedRange) return;
        BeginShot();
        Fire(Position, toPlayer.Normalized() * AimedSpeed);
    }

    private void BeginShot()
    {
        attackingCnt = 1;
        animBase.setShootingAnimation();
    }

    /// <summary>The level shot. The animation controller calls this at its shooting frame.</summary>
    public void shootProjectile() => Fire(Position + new Vector2(Facing * MuzzleX, MuzzleY), new Vector2(Facing * FrontSpeed, 0));

    private void Fire(Vector2 from, Vector2 velocity)
    {
        objectToShoot!.Launch(from, velocity);
        SoundManager.instance.playSound("trunky_shot", Volume);
    }

    public void updateShooting()
    {
        if (attackingCnt > 0) state = STATE.SHOOTING;
    }

    public void endShooting() => attackingCnt = 0;

    // ---- melee

    private void StepMelee()
    {
        if (MayAttack)
        {
            if (checkIfEnemySeesPlayerInFront()) BeginAttack();
            else if (turnsAround && checkIfEnemySeesPlayerBehind())
            {
                changeDirection();      // first: an enemy that attacks can't turn
                BeginAttack();
            }
        }
        updateAttacking();
    }

    private void BeginAttack()
    {
        SoundManager.instance.playDelayedSound("tongue", TongueSoundDelay, Volume);
        animBase.setAttackAnimation();
        attackingCnt = 1;
        attackingFront = true;
    }

    public void updateAttacking()
    {
        if (attackingCnt > 0) state = STATE.ATTACKING;
    }

    public void endAttacking() => attackingCnt = 0;

    public void setMeleeScale(float s) => meleeSprite!.Object.LocalScale = new Vector2(s, WeaponScaleY);

    // ---- sight

    /// <summary>A wall hides him.</summary>
    public bool checkIfEnemySeesPlayerInFront()
    {
        if (dead) return false;
        var (upper, lower) = CastPair(offsetDistance, new(Facing, 0), frontDistance, Layers.Mask(Layers.player, Layers.scenery));
        if (upper.Object?.Layer == Layers.scenery || lower.Object?.Layer == Layers.scenery) return false;
        return upper.Any || lower.Any;
    }

    /// <summary>No wall hides him.</summary>
    public bool checkIfEnemySeesPlayerBehind()
    {
        if (dead) return false;
        var (upper, lower) = CastPair(-offsetDistance, new(-Facing, 0), backDistance, Layers.Mask(Layers.player));
        return upper.Any || lower.Any;
    }

    /// <summary>
    /// Two rays, one above the other. Their start is mirrored and turned with the enemy, their direction only turned.
    /// </summary>
    protected (Hit Upper, Hit Lower) CastPair(float localX, Vector2 direction, float length, uint layers)
    {
        direction = Turned(direction);
        return (Scene.Physics.Ray(Object.ToWorld(new(localX, UpperRay)), direction, length, layers),
            Scene.Physics.Ray(Object.ToWorld(new(localX, LowerRay)), direction, length, layers));
    }
}
