namespace Plinder;

/// <summary>The air that a paddle sweeps: while it swings, whoever is in there is thrown as if he touched it.</summary>
public sealed class FlipperTrigger : Component
{
    private Flipper? parentFlipper;
    private List<BoxCollider> colliders = [];

    protected override void Created()
    {
        colliders = Object.GetAll<BoxCollider>(alsoInactive: true);
        Deactivate();
    }

    public void Init(Flipper flipper) => parentFlipper = flipper;
    public void Activate() => colliders.ForEach(static area => area.On = true);
    public void Deactivate() => colliders.ForEach(static area => area.On = false);

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag == "Player") parentFlipper?.AttemptImpulse(forceTouch: true);
    }
}
