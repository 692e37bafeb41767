/*
 * Fires peas from a shooter that he wears. PlayShootAnim only starts the clip; its firing frame
 * calls Shot, which places a pea and fires it. Taking it off plays the end clip, and that clip
 * destroys the object.
 */
namespace Plinder;

/// <summary>The pea shooter: with each jump of his it fires a pea up and ahead.</summary>
public sealed class BouncingShotGun() : WornPowerUp(offset: default)
{
    private const int firingFrame = 1;
    private static readonly Vector2 muzzle = new(15, 15);

    private Animator Anim => Get<Animator>()!;

    public static readonly Template Template = new("BouncingShotGun", o => o
        .Add(new SpriteRenderer("shooter.rest", InFront))
        .Add(new BouncingShotGun { heartsController = PowerUpHeartsController.AddTo(o, rowHeight: 30, badgePlace: new(-3, 14)) })
        .Add(new Animator()
            .Clip("rest", "shooter.rest")
            .Clip("shoot", "shooter.shoot").OnFrame<BouncingShotGun>(firingFrame, gun => gun.Shot())
            .Clip("hidden", "gear.none")
            .Clip("end", "pet.puff").OnEnd<BouncingShotGun>(gun => gun.DestroyGun())
            .Go("shoot", "rest")));

    public void PlayShootAnim()
    {
        Scene.Log.Line("shoot");
        // Hidden or ending, the shooter ignores the jump; a shot would otherwise bring it back
        // into view or cut off the clip that destroys it.
        if (Anim.State is "rest" or "shoot") Anim.Play("shoot");
    }

    public void Shot()
    {
        var way = muzzle * new Vector2(player.GetPlayerDirection() == Player.Direction.LEFT ? -1 : 1, 1);
        // Close to a wall the muzzle is inside it.
        uint walls = Layers.Mask(Layers.scenery);
        // Sweeps a circle of the pea's size from him to the muzzle, about 21 units away. If a wall
        // stops it after 10, the pea starts about 7 ahead and 7 up instead of 15 and 15.
        var wall = Scene.Physics.CircleCast(player.Position, BouncingShot.Radius, way.Normalized(), way.Length(), walls);
        BouncingShot.Template.Copy(null, player.Position + (wall ? way.Normalized() * wall.Distance : way))
            .Get<BouncingShot>()!.Fire();
    }

    public void PlayDestroyAnim()
    {
        Scene.Log.Line("destroy");
        On = false;
        Anim.Play("end");
    }

    public void DestroyGun() => Object.Destroy();

    public override void TakeOff() => PlayDestroyAnim();
    protected override void Hide() => Anim.Play("hidden");
    protected override void Show() => Anim.Play("rest");
    protected override void EndPower() => player.EndBouncingShotDD();
}
