namespace Plinder;

/// <summary>
/// A fixture that watches a spot before its mouth, winds up when the player comes near it, and sends one pursuer after him at
/// a time. Nothing hurts it, and it hurts nobody itself.
/// </summary>
public abstract class HomingLauncher : StandaloneEnemy
{
    private const float fireVolume = 0.8f;

    public required Vector2 fireDir;
    /// <summary>The wind-up. Its first picture is the one at rest.</summary>
    public required FrameAnimation firingAnimation;
    public float _detectionRange = 96;

    public bool _firing { get; private set; }
    /// <summary>What it has sent out last.</summary>
    protected SceneObject? pursuer;

    protected abstract Vector2 WatchedSpot { get; }
    protected virtual bool CanFire => !pursuer.Exists();

    protected override void Enabled() => _firing = false;

    protected override void Destroyed()
    {
        if (pursuer.Exists()) pursuer.Destroy();
    }

    protected override void LiveStep()
    {
        if (!IsPresent || Player.instance is not { TakesOrders: true } player) _firing = false;
        else if (!_firing)
        {
            if (CanFire && Vector2.Distance(WatchedSpot, player.Position) < _detectionRange) startFireManager();
        }
        else animateCannon();
        Object.Tremble(_firing);
        if (!_firing) firingAnimation.Animate(sr, 0);
    }

    private void animateCannon()
    {
        if (!firingAnimation.PlayOn(sr)) return;
        _firing = false;
        pursuer = fire();
        SoundManager.instance.playSound("fire_skull", fireVolume);
    }

    public void startFireManager()
    {
        if (_firing) return;
        _firing = true;
        firingAnimation.Restart(sr);
        WindsUp();
    }

    protected virtual void WindsUp() { }

    /// <summary>Makes the pursuer.</summary>
    protected abstract SceneObject fire();

    public override bool IsOpenTo(Attack attack) => false;
}
