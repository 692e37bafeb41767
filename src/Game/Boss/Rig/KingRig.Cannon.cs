using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// The cannon, a pepper mill: he takes it out, backs behind a wall, and fires across the shaft on his way down.
/// </summary>
public sealed partial class KingRig
{
    public const float CANNON_INITIAL_POS_X = 0, CANNON_TARGET_POS_X = 43;
    public const float BULLET_INITIAL_DELAY = 0.5f, CANNON_SHOOT_ANIM_TIME = 0.7f;
    public const float takeOutCannonTime = 0.5f;
    private const float BULLET_MOVE_DOWN_BORDER_TIME = 4;
    private const float CannonY = -44, Recoil = 5, shotCannonTime = 0.4f, shotCannonElasticity = 1;
    private const int shotCannonVibrato = 10;

    /// <summary>The King's way out behind the wall, and how far his head stays behind.</summary>
    private const float WayOut = 75, Peek = 32;

    public static readonly Func<float, float> moveBorderCannonCurve = Ease.InOutSine;
    private static readonly Func<float, float> takeOutCannonCurve = Ease.OutBack;

    // On the mill.
    private static readonly Vector2 bulletOriginPoint = new(28, 0), smokeSpawnPoint = new(32, 0);

    private static readonly Template smokePrefab = Spawning.OneShot("king_muzzle_smoke", "blast.small");

    /// <summary>One may stand on the mill. From below it lets through, so that it crushes nobody as it sinks.</summary>
    public readonly BoxCollider cannonCollider = new(40, 8, 8, 4) { OneWay = true, On = false };

    private readonly SceneObject bulletParentGO = new("cannon"), cannonSprite = Part("pan.mill", Ply.Mill);
    private readonly Animator cannonAnim = Switch("Shoot", "pan.mill", "pan.mill.shoot");

    private SceneObject BuildCannon() => bulletParentGO.At(0, CannonY).Off()
        .Add(cannonSprite.In(Layers.CloudPlatform).Add(cannonAnim).Add(cannonCollider));

    /// <summary>Makes him ready, out of sight, and picks the way that he will shoot.</summary>
    public Directions.Direction PrepareCannon()
    {
        var direction = Directions.GetRandomHorizontalDirection();
        ToggleWaveMoves(true);
        ToggleWings(false);
        StartBigThrusterAnim();
        Announce(Plan.Cannon);
        figure.AimTo(Directions.GetOrientationValue(direction));
        return direction;
    }

    /// <summary>Adds to a sequence: the cannon comes out, and he backs off to the wall.</summary>
    /// <param name="backOff">His way to the wall.</param>
    public Sequence AppendTakeAim(Sequence attack, Directions.Direction direction, float backOff)
    {
        float side = Directions.GetOrientationValue(direction);
        return attack
            .Append(() => TakeCannonOut(side))
            .Wait(takeOutCannonTime)
            .Append(StartSteeringAnim)
            .Wait(0.5f)
            .Append(MoveBy(-backOff * side, 0, 1).Ease(moveBorderCannonCurve))
            .Join(Tweens.Run(figure, 1, part => figure.Peek = Peek * side * part).Ease(Ease.InQuart));
    }

    private void TakeCannonOut(float side)
    {
        bulletParentGO.Active = true;
        cannonSprite.LocalPosition = new(CANNON_INITIAL_POS_X, 0);
        cannonSprite.LocalScale = new(side, 1);
        Own(Tweens.MoveLocalX(cannonSprite, CANNON_TARGET_POS_X * side, takeOutCannonTime).Ease(takeOutCannonCurve));
    }

    /// <summary>So many shots, each a step lower than the last; then he leaves the view.</summary>
    /// <param name="drop">The length of that many steps.</param>
    public Sequence Volley(Directions.Direction direction, int shots, float drop)
    {
        var volley = NewSequence();
        for (int i = 0; i < shots; i++)
        {
            if (i > 0) volley.Append(MoveBy(0, -drop / shots, BULLET_MOVE_DOWN_BORDER_TIME / shots).Ease(Ease.Linear));
            volley.Append(() => StartRoutine(ShotBullet(direction))).Wait(CANNON_SHOOT_ANIM_TIME);
        }
        return volley.Wait(0.3f).Append(MoveBy(-WayOut * Directions.GetOrientationValue(direction), 0, 0.5f));
    }

    private IEnumerator<Wait> ShotBullet(Directions.Direction direction)
    {
        StartRoutine(PlayCannonShootAnim());
        yield return Wait.Seconds(BULLET_INITIAL_DELAY);
        float side = Directions.GetOrientationValue(direction);
        Sound("cannon_fire");
        ShakeView(seconds: 0.5f, strength: 1);
        smokePrefab.Copy(null, cannonSprite.ToWorld(smokeSpawnPoint)).LocalScale = new(side, 1);
        Own(Tweens.PunchPosition(
            parentTransform, new(-Recoil * side, 0), shotCannonTime, shotCannonVibrato, shotCannonElasticity));
        KingBullet.Template.Copy(null, cannonSprite.ToWorld(bulletOriginPoint))
            .Get<KingBullet>()!.Shot(direction, autoDestroy: true);
    }

    private IEnumerator<Wait> PlayCannonShootAnim()
    {
        cannonAnim.Set("Shoot", true);
        yield return Wait.Seconds(CANNON_SHOOT_ANIM_TIME);
        cannonAnim.Set("Shoot", false);
    }

    private void HideCannon()
    {
        bulletParentGO.Active = false;
        cannonSprite.LocalPosition = new(CANNON_INITIAL_POS_X, 0);
    }

    public void StowCannon()
    {
        EndBigThrusterAnim();
        EndSteeringAnim();
        HideCannon();
        ToggleWaveMoves(false);
        ToggleWings(true);
        Announce(Plan.Cannon, on: false);
        figure.Peek = 0;
    }
}
