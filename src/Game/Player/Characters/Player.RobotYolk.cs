/*
 * Gives the robot yolk a magnet for fruit and a gun that fires them. RobotMagnet looks for fruit
 * around him, works out whether the lid is open, draws streaks of suction from a pool, and pulls
 * the fruit to robotMagnetMouthPoint. RobotFireFruit takes one fruit, halts him, and leaves the
 * shot and the release to two delays on robotYolkGO. Both halves need ActivateRobotYolk first,
 * which puts on the pool, the head and the mouth; DeactivateRobotYolk resets the state they keep.
 */
namespace Plinder;

/// <summary>Toaster, the robot yolk: his open lid sucks fruit in, and he fires them again.</summary>
public sealed partial class Player
{
    /// <summary>Where the streaks of suction begin: at the next of some places, or anywhere on a circle.</summary>
    public enum SuckParticleOrderMode { NONE, SEQUENCE, RANDOM }

    public const float ROBOT_HEAD_OPEN_DELAY = 0.25f, CREATE_FRUIT_BULLET_DELAY = 0.2f, FIRE_FRUIT_TOTAL_TIME = 0.25f;
    private const int suckParticles = 2;
    private static readonly Vector2 mouth = new(0, 6), fireFruitOrigin = new(10, 0);
    private static readonly Vector2[] suckParticlePositions = [new(24, 18), new(-14, 28), new(10, 32), new(-24, 16)];

    private static readonly Template robotYolkParts = new("robotYolkGO", o => o
        .Add(new ObjectPool(SuckParticle.Template, suckParticles) { customParentName = "suction" })
        .Add(CharacterHead.Make())
        .Add(new SceneObject(nameof(mouth)).At(mouth)));

    /// <summary>
    /// In world units around his position; fruit inside it opens the lid.
    /// </summary>
    public float robotMagnetRadius = 80;
    /// <summary>
    /// Seconds of suction before a streak appears. The time starts again after each streak, so this
    /// is also the least pause between two.
    /// </summary>
    public float robotSuckingDelay = 0.5f;
    public SuckParticleOrderMode suckParticleOrderMode = SuckParticleOrderMode.SEQUENCE;
    public float suckParticleRandomizationValue = 5;
    public float suckParticleCircleRadius = 28;

    public SceneObject? robotYolkGO, robotMagnetMouthPoint;
    public bool robotMagnet, robotHeadOpen, robotSuckingActive, isFiringFruit;
    private float robotHeadTimer, robotSuckingTime;
    private int suckParticleIndex;

    public Vector2 suckParticleTargetPoint => Object.ToWorld(mouth);

    public void ActivateRobotYolk()
    {
        robotYolkGO = PutOn(robotYolkParts, SpecialCharactersController.SpecialCharacter.ROBOT_YOLK);
        // Found by name, so the child in robotYolkParts must keep the name that nameof(mouth)
        // gives.
        robotMagnetMouthPoint = robotYolkGO.Child(nameof(mouth));
        robotMagnet = true;
    }

    /// <summary>A shot that is on its way goes with his parts, which own its delays.</summary>
    public void DeactivateRobotYolk()
    {
        // isFiringFruit has to be cleared here: EndFiringFruit goes with the parts, and a flag
        // left up would block each shot after he is chosen again.
        robotMagnet = robotHeadOpen = robotSuckingActive = isFiringFruit = false;
        robotHeadTimer = robotSuckingTime = 0;
        robotMagnetMouthPoint = null;
        TakeOff(ref robotYolkGO);
    }

    // ---- the magnet

    public bool IsRobotHeadOpen() => IsAlive() && (robotHeadOpen || !IsRobotHeadTimerDone());
    /// <summary>
    /// The exact comparison works because CheckRobotHeadOpenTimer cuts the timer off at 0 and never
    /// lets it pass below.
    /// </summary>
    private bool IsRobotHeadTimerDone() => robotHeadTimer == 0;

    private void RobotMagnet()
    {
        // Fills fruitNear, which the loop below reads, and counts the hits in the same call.
        robotHeadOpen = Scene.Physics.Circle(Position, robotMagnetRadius, fruitNear, fruitMask) > 0;
        CheckRobotHeadOpenTimer();
        robotSuckingActive = IsRobotHeadOpen();
        // Falls back to 0 as soon as the lid is shut, so a short visit of fruit doesn't add up
        // with the next.
        robotSuckingTime = robotSuckingActive ? robotSuckingTime + Clock.Delta : 0;
        if (robotSuckingTime > robotSuckingDelay) CreateSuckParticle();

        foreach (var collider in fruitNear)
            if (collider.Object.Get<Fruit>() is { } fruit) fruit.magnetiseFruitToTransform(robotMagnetMouthPoint!, fast: false);
            else collider.Object.Get<FruitOnPath>()?.magnetiseFruitToTransform(robotMagnetMouthPoint!);
    }

    private void CheckRobotHeadOpenTimer()
        => robotHeadTimer = robotHeadOpen ? ROBOT_HEAD_OPEN_DELAY : MathF.Max(0, robotHeadTimer - Clock.Delta);

    /// <summary>
    /// For testers: opens the lid with no fruit near, or shuts it. The magnet has its way again in the next frame.
    /// </summary>
    public void TestRobotSucking() => (robotSuckingActive, robotHeadOpen) = (!robotSuckingActive, !robotHeadOpen);

    private void CreateSuckParticle()
    {
        // NONE takes the fixed places in turn, just as SEQUENCE does; only RANDOM uses the circle.
        var from = suckParticleOrderMode == SuckParticleOrderMode.RANDOM
            ? mouth + AnyDirection() * suckParticleCircleRadius
            : suckParticlePositions[suckParticleIndex];
        // The place is turned into world space first, and the scatter is added there.
        var place = Object.ToWorld(from) + GetSuckParticleAdditionalRandomization();
        var suckParticlePool = robotYolkGO!.Get<ObjectPool>()!;
        suckParticlePool.GetObject().Get<SuckParticle>()!.Init(suckParticlePool, place);
        ResetSuckingEffect();
        suckParticleIndex = GetNextSuckParticleIndex();
    }

    private void ResetSuckingEffect() => robotSuckingTime = 0;
    /// <summary>
    /// Goes 0, 1, 2, 3 and back to 0 with the four places above.
    /// </summary>
    private int GetNextSuckParticleIndex() => (suckParticleIndex + 1) % suckParticlePositions.Length;
    private Vector2 GetSuckParticleAdditionalRandomization()
        => AnyDirection() * MathF.Sqrt(Chance.Value) * suckParticleRandomizationValue;

    private static Vector2 AnyDirection()
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * Chance.Value);
        return new(sin, cos);
    }

    // ---- the gun

    public bool HaveFruits() => m_FruitCount > 0;
    public bool IsFiringFruit() => isFiringFruit;

    public void RobotFireFruit()
    {
        if (robotYolkGO == null || isFiringFruit || !HaveFruits()) return;
        if (!IsAlive() || stuck || beaming || IsPowerupActive(Power.ironsuit)) return;
        isFiringFruit = true;
        Halt(Freeze.All);
        // The fruit is paid at the start, 0.2 seconds before the bullet appears, so the count is
        // already lower during the shot.
        SubtractFruit(1);
        currentPlayerAnimator.ResetAttackAnimations();
        LaterInPose(robotYolkGO, CREATE_FRUIT_BULLET_DELAY, CreateFruitBullet);
        // Comes 0.05 seconds after the bullet, so he stands still until it has left.
        LaterInPose(robotYolkGO, FIRE_FRUIT_TOTAL_TIME, EndFiringFruit);
    }

    public static Template GetFireFruitTemplateWithType(int fruitID) => FireFruit.Templates[fruitID];

    private void CreateFruitBullet()
    {
        var muzzle = Object.ToWorld(fireFruitOrigin);
        // The kind of bullet and its direction are read now and not when the shot began.
        // lastFruitID must be a valid index into FireFruit.Templates.
        GetFireFruitTemplateWithType(lastFruitID).Copy(null, muzzle).Get<FireFruit>()!.Shot((int)GetPlayerDirection());
        SoundManager.instance.playSound("robot_fruitfire", specialVolume);
        FruitShootEffect.Template.Copy(null, muzzle).LocalScale = Object.LocalScale;
    }

    private void EndFiringFruit()
    {
        EndHalt();
        isFiringFruit = false;
    }
}
