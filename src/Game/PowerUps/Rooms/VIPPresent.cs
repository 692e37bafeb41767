/*
 * Takes the parcel from closed to burst and records by checkpoint number that it was used. Init
 * sets the state from VIPRoomData, StartStateOpening marks the parcel used and shakes it, and when
 * the shake ends OnEndPunchMovement swaps the wrapping for flying scraps. The overrides add only
 * what is special to this parcel and call their base versions for the rest.
 */
namespace Plinder;

/// <summary>The parcel in the pantry: it shakes at a touch, bursts, and is gone for the day.</summary>
public sealed class VIPPresent : PowerupBox
{
    private const float size = 26, punchDuration = 0.3f, punchElasticity = 1;
    private const int punchVibrato = 18, order = 5;

    private static readonly Vector2 punchMove = new(3, 2), middle = new(0, size / 2);
    /// <summary>
    /// One scrap is made for each entry, so the length of this list sets their number.
    /// </summary>
    private static readonly Vector2[] scrapForces =
        [new(-5500, 9000), new(-3500, 14000), new(-1200, 11000), new(1500, 15000), new(3800, 12000), new(5800, 8000)];

    public required SceneObject labelPart, ropePart, explosionParent;
    public required List<ExplosionPart> explosionParts;
    public required Animator anim;
    public int checkpointNumber;

    public static readonly Template Template = new("gift room present", o =>
    {
        var (solid, touch) = AddColliders(o, size, middle);
        var animator = new Animator { KeepsState = true }
            .Clip("waits", "parcel")
            .Clip("open", "parcel.open")
            .Go("waits", "open", "Open")
            .Declare("Finished");
        var rope = new SceneObject("ribbon")
            .Add(new SpriteRenderer("parcel.ribbon", order + 1))
            .Add(new AnimatedElement("parcel.ribbon"));
        var label = new SceneObject("label").At(8, 17).Add(new SpriteRenderer("parcel.label", order + 2));
        var picture = new SceneObject("picture")
            .Add(new SpriteRenderer("parcel", order))
            .Add(animator)
            .Add(rope)
            .Add(label);
        // Switched off until the parcel bursts, which is why the parts are looked up with
        // alsoInactive.
        var scraps = new SceneObject("scraps").At(middle).Off();
        for (int i = 0; i < scrapForces.Length; i++) scraps.Add(Scrap(i));
        o.Add(picture)
            .Add(scraps)
            .Add(new VIPPresent
            {
                hitboxCollider = solid,
                triggerCollider = touch,
                imageTransform = picture,
                powerUpInitialPoint = middle + new Vector2(0, size),
                labelPart = label,
                ropePart = rope,
                explosionParent = scraps,
                explosionParts = scraps.GetAll<ExplosionPart>(alsoInactive: true),
                anim = animator,
            });
    });

    private static SceneObject Scrap(int number) => new SceneObject("scrap").In(Layers.debris)
        .Add(new BoxCollider(6, 4) { Friction = 0.6f })
        .Add(new Body { GravityScale = 50, Drag = 1, Freeze = Freeze.Angle })
        .Add(new SpriteRenderer("parcel.scrap", order + 2) { Frame = number % 3, FlipX = number > 2 })
        .Add(new ExplosionPart { explosionForce = scrapForces[number] });

    protected override void Created() => ChangePresentState(PresentState.CLOSE_READY);

    public void Init(int _checkpointNumber)
    {
        checkpointNumber = _checkpointNumber;
        // Overrules the closed state set by Created: a checkpoint already marked used gets an
        // opened parcel at once.
        ChangePresentState(VIPRoomData.GetVIPRoomIsUsed(checkpointNumber) ? PresentState.OPENED : PresentState.CLOSE_READY);
    }

    protected override void StartStateOpening()
    {
        base.StartStateOpening();
        // Marked before the shake, not after it, so a parcel left in the middle of its opening
        // still counts as used.
        VIPRoomData.SetVIPRoomIsUsed(checkpointNumber, true);
        Scene.Tweens.PunchPosition(imageTransform, punchMove, punchDuration, punchVibrato, punchElasticity)
            .Then(OnEndPunchMovement);
    }

    protected override void OnEndPunchMovement()
    {
        labelPart.Active = ropePart.Active = false;
        anim.Set("Open", true);
        // Switched on before the loop, so that the scraps are active when Explode is called on
        // them.
        explosionParent.Active = true;
        foreach (var part in explosionParts) part.Explode(deactivateLater: false);
        base.OnEndPunchMovement();
    }

    protected override void StartStateOpened()
    {
        anim.Set("Finished", true);
        base.StartStateOpened();
    }
}
