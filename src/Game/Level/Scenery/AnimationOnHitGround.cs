/*
 * Reacts to the first scenery or cloud platform touched, then ignores later contacts; the
 * animation, body and circle collider are each optional.
 */
namespace Plinder;

/// <summary>A thing that falls, lands once, breaks or splashes, and stays.</summary>
public sealed class AnimationOnHitGround : Component
{
    public string sound = "snowball_small";
    private bool hit;

    protected override void TriggerEntered(Collider other)
    {
        if (hit || other.Object.Layer is not (Layers.scenery or Layers.CloudPlatform)) return;
        // Set first, so that another contact cannot repeat the landing.
        hit = true;
        SoundManager.instance.playSoundInRange(sound, Position);
        Get<AnimatedElement>()?.start();
        if (Get<Body>() is { } body) body.Freeze = Freeze.All;
        if (Get<CircleCollider>() is { } circle) circle.On = false;
    }
}
