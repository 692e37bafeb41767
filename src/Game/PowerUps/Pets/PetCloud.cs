/*
 * Flies by the steps of Pet: a place given to AddNewTargetPosition becomes the target, and
 * CheckState then holds the pet in EXECUTE_ACTION for the flight. In each step of that flight it
 * strikes what StaticPetCloud finds below it. Within 4 units of the place it leaves a
 * StaticPetCloud there and clears the target, which sends it back to the player.
 */
namespace Plinder;

/// <summary>
/// A cloud of cream as a companion, which no power-up brings so far. Sent to a place, it strikes those below it on the way
/// and leaves a cloud hanging there.
/// </summary>
public sealed class PetCloud : Pet
{
    private readonly List<Collider> found = [];
    private Vector2? target;

    public static readonly Template Template = new("PetCloud", o =>
    {
        var picture = new SceneObject("picture").Add(new SpriteRenderer("cream.cloud", PetOrder));
        o.Add(picture)
            .Add(new PetCloud
            {
                spriteTransform = picture,
                heartsController = PowerUpHeartsController.AddTo(o, HeartsAbove, badgePlace: new(0, 12)),
                followPlayerOffset = new(0, 40),
                minDistanceToAction = 4,
                breatheOnTarget = true,
            })
            .Add(new Animator()
                .Clip("float", "cream.cloud")
                .Clip("strike", "cream.cloud.strike")
                .Go("float", "strike", "Attack")
                .Go("strike", "float"));
    });

    public void AddNewTargetPosition(Vector2 place)
    {
        // A new place replaces one still under way, and the base forgets it once the player is
        // more than 100 units above the pet.
        target = place;
        Scene.Log.Line("added new position:" + place);
    }

    protected override bool IsTargetAvailable() => target != null;
    protected override Vector2 CurrentTargetPosition() => target!.Value;
    protected override void ClearCurrentTargets() => target = null;
    protected override void EndPower() { }

    protected override void CheckForPossibleTargets()
    {
        // The base calls this before CheckState, so striking begins in the step after a target is
        // set.
        if (_state != State.EXECUTE_ACTION || StaticPetCloud.PreyBelow(Object, found) is not { } enemy) return;
        KillEnemy(enemy);
        anim.Trigger("Attack");
    }

    protected override void ActionTarget()
    {
        StaticPetCloud.Template.Copy(null, Position);
        ClearCurrentTargets();
    }

    protected override void Death()
    {
        if (!deathDefyingPet) base.Death();
    }
}
