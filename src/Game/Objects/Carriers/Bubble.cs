/*
 * Runs a pickup through a cycle of four states, one PhysicsStep at a time. Only the player's entry
 * into the trigger starts it, and only while ACTIVE; the end of the burst animation, the wait and
 * the end of the reappear animation move it on from there. Started must have run first, since it
 * prepares the three animations and the resting place that the steps use.
 */
namespace Plinder;

/// <summary>
/// Bursts under the player and gives him a jump that costs nothing, and both jumps back. Five seconds later it is there again.
/// </summary>
public sealed class Bubble : Component
{
    public enum STATE { ACTIVE, BURSTING, INACTIVE, REAPPEARING }

    private const float goneTime = 5;

    public STATE state;
    public Look[] bubbleSprites = Look.All("bubble"), bubbleBurstSprites = Look.All("bubble.burst");
    public Look[] bubbleReappearSprites = Look.All("bubble.appear");
    public int bubbleFPS = 8, bubbleBurstFPS = 24, bubbleReappearFPS = 15;
    public Vector2 offset;
    private readonly FrameAnimation bubble = new(), bubbleBurst = new(), bubbleReappear = new();
    private float inactiveStartTime;
    private Vector2 originalPosition;
    private SpriteRenderer sr = null!;

    public static readonly Template Template = new("bubble", o => o
        .In(Layers.IgnoreRaycast)
        .Add(new CircleCollider(9, 6, -8) { IsTrigger = true })
        .Add(new SceneObject("picture").At(6, -8).Add(new SpriteRenderer("bubble", order: 8)))
        .Add(new OnPath())
        .Add(new Bubble()));

    protected override void Started()
    {
        sr = Object.GetInChildren<SpriteRenderer>()!;
        bubble.Init(bubbleSprites, bubbleFPS, loop: true);
        bubbleBurst.Init(bubbleBurstSprites, bubbleBurstFPS, loop: false);
        bubbleReappear.Init(bubbleReappearSprites, bubbleReappearFPS, loop: false);
        originalPosition = Object.LocalPosition;
    }

    protected override void PhysicsStep()
    {
        switch (state)
        {
            case STATE.ACTIVE:
                bubble.UpdateAnimation(sr);
                // The sum is worked out before the ??, so an object without a place on a path
                // gives null and hovers about where it started. The offset counts only on a path.
                Object.LocalPosition = OnPath.PlaceOf(Object) + offset ?? Hovering.At(originalPosition, Clock.Game);
                break;
            case STATE.BURSTING:
                bubbleBurst.UpdateAnimation(sr);
                if (!bubbleBurst.IsFinished()) break;
                state = STATE.INACTIVE;
                inactiveStartTime = Clock.Game;
                break;
            case STATE.INACTIVE:
                // The wait runs from the end of the burst animation, not from the touch: gone at
                // 12.0, it is still away at 17.0 and returns on the first step after that.
                if (Clock.Game - inactiveStartTime <= goneTime) break;
                state = STATE.REAPPEARING;
                bubbleReappear.Reset();
                break;
            case STATE.REAPPEARING:
                if (Get<OnPath>()?.path is { speed: not 0 } path)
                {
                    // Restarted on every step of the reappearing, so that the ride begins only
                    // once the bubble is ACTIVE again.
                    path.resetStartTime();
                    Object.LocalPosition = path.getPosition() + offset;
                }
                bubbleReappear.UpdateAnimation(sr);
                if (!bubbleReappear.IsFinished()) break;
                state = STATE.ACTIVE;
                bubble.Reset();
                break;
        }
    }

    protected override void TriggerEntered(Collider other)
    {
        if (state != STATE.ACTIVE || other.Tag != "Player" || Player.instance is not { } player) return;
        player.doJump(decreaseJumpAllowance: false);
        player.ReplenishJumpCount();
        // This animation doesn't loop, so it must be rewound before each burst, or the second one
        // would count as finished at once.
        bubbleBurst.Reset();
        state = STATE.BURSTING;
        SoundManager.instance.playSound("bubble", 0.8f);
    }

    protected override void CollisionBegan(Collision collision) => Scene.Log.Line("BUBBLE COLLISION");
}
