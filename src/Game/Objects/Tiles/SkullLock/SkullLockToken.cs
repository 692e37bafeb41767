/*
 * Takes a marker from INACTIVE through APPEARING to ONSCREEN, and through EXPLODING back to
 * INACTIVE. Callers use show and explode, which check the state and rewind an animation;
 * PhysicsStep plays it and moves on when PlayOn reports the end.
 */
namespace Plinder;

/// <summary>What skull and key have in common: each stands for one enemy, appears after a delay, and bursts.</summary>
public abstract class SkullLockToken(string sprite, float delay) : Component
{
    public enum STATE { INACTIVE, APPEARING, ONSCREEN, EXPLODING, DISAPPEARING }

    /// <summary>The place in the chunk's list of the enemy that it stands for.</summary>
    public int enemyIndex;
    public STATE state;
    public Look[] appearSprites = Look.All(sprite + ".appear"), explodingSprites = Look.All(sprite + ".burst");
    public int appearFPS = 15, explodingFPS = 15;
    public SpriteRenderer sr = null!;
    private readonly FrameAnimation appearing = new(), exploding = new();
    private float showStartTime;

    protected override void Created()
    {
        sr = Get<SpriteRenderer>()!;
        appearing.Init(appearSprites, appearFPS, loop: false);
        exploding.Init(explodingSprites, explodingFPS, loop: false);
    }

    public virtual void show()
    {
        if (state != STATE.INACTIVE) return;
        showStartTime = Clock.Game;
        state = STATE.APPEARING;
        appearing.Reset();
    }

    public void explode()
    {
        // The lock repeats this call for a key that has arrived, and rewinding the burst each time
        // would keep it from ending. One that is still appearing may burst too.
        if (state is not (STATE.APPEARING or STATE.ONSCREEN)) return;
        state = STATE.EXPLODING;
        exploding.Reset();
    }

    public bool isOnScreen() => state == STATE.ONSCREEN;

    protected override void PhysicsStep()
    {
        if (state == STATE.APPEARING)
        {
            // Rewound at each step until the delay since show is over, so that it then plays from
            // the start.
            if (Clock.Game - showStartTime < delay) appearing.Reset();
            else if (appearing.PlayOn(sr)) state = STATE.ONSCREEN;
        }
        else if (state == STATE.EXPLODING && exploding.PlayOn(sr)) state = STATE.INACTIVE;
    }
}
