namespace Plinder;

/// <summary>What any scene may ask of its camera: how much it sees, and the heights that it keeps to.</summary>
public class GenericCamera : Component
{
    public const float NO_LOCK = float.PositiveInfinity;

    /// <summary>Above 1 it sees more.</summary>
    public float extraScaling = 1;
    /// <summary>The place given to the camera is that of the view's lower edge, whatever the shape of the window.</summary>
    public bool pinToBottom;

    protected float yLimit;
    protected bool applyYLimit;
    private float lockedHeight = NO_LOCK;

    protected override void Started()
    {
        if (Get<Camera>() is not { } camera) return;
        camera.Scaling = extraScaling;
        if (pinToBottom) Position += new Vector2(0, camera.HalfHeight);
    }

    public void ApplyYLimit(float limit) => (applyYLimit, yLimit) = (true, limit);
    public void LockAtHeight(float height) => lockedHeight = height;
    public void FinishLockHeight() => lockedHeight = NO_LOCK;
    public float GetTargetY(float currentTargetY) => lockedHeight == NO_LOCK ? currentTargetY : lockedHeight;
}
