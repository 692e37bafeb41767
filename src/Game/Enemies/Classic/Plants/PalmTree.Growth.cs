/*
 * Changes the palm's height in whole segments and carries the crown along. GrowUp, called by
 * PalmTop after a landing, and GrowDown, called when the walking timer runs out, only ask for a
 * state; entering it starts the routine, which ends by going back to WALK. Both routines work on
 * currentHeight, the count of segments that stand, and place the crown from topInitialPos, which
 * Created takes at initialHeight. The flower routines run beside them at full height.
 */
namespace Plinder;

/// <summary>Growing, blooming and shrinking.</summary>
public sealed partial class PalmTree
{
    /// <summary>Segments that one landing adds.</summary>
    public const int GROW_HEIGHT = 3;
    private const float ANIM_TOP_GROW_UP_TIME = 0.2f, ANIM_TOP_GROW_EXTRA_TIME = 0.05f, AFTER_GROW_DELAY = 0.05f;
    private const float ANIM_FLOWER_GROW_TIME = 0.75f, ANIM_FLOWER_HIDE_TIME = 0.5f;
    private const float DuckTime = 0.25f;

    /// <summary>From the bottom up. Those above <see cref="initialHeight"/> are off at first.</summary>
    public List<PalmSegment> palmSegments = [];
    public int initialHeight;
    public SceneObject palmTop = null!, palmTopSprite = null!;
    public float topMoveDownTime = 0.6f;
    public Func<float, float> topMoveDownCurve = Ease.InQuad;
    /// <summary>Seconds of walking after which a grown one shrinks.</summary>
    public float growDownTime;
    public float topPunchDownTime = 0.4f;
    /// <summary>
    /// Makes the rising crown solid under a player who is above <see cref="topPoint"/>: a ceiling then crushes him.
    /// </summary>
    public BoxCollider squashCollider = null!;
    public SceneObject topPoint = null!;

    /// <summary>
    /// While growing it trails: a segment counts only once the next step begins or the loop ends,
    /// so IsHeightMax is false until the last one is up.
    /// </summary>
    public int currentHeight { get; private set; }
    public int maxHeight => palmSegments.Count;
    private float timerGrowDown;
    private Vector2 topInitialPos;
    private bool isFlowerActive;

    public bool IsHeightMax() => currentHeight == maxHeight;
    public bool IsHeightBelowMax() => currentHeight < maxHeight;
    public bool CanStomp() => currentState is not (State.GROW_UP or State.GROW_DOWN);
    public bool CanGrowUp() => currentState != State.INIT && CanStomp() && IsHeightBelowMax();
    public bool CanGrowDown() => currentState == State.WALK && currentHeight > initialHeight;

    public void GrowUp()
    {
        if (CanGrowUp()) ChangeState(State.GROW_UP);
    }

    public void GrowDown()
    {
        if (CanGrowDown()) ChangeState(State.GROW_DOWN);
    }

    public void ApplyTopLandEffect() => PunchTop(depth: 6, vibrato: 3, elasticity: 0.25f);

    private void PunchTop(float depth, int vibrato, float elasticity)
    {
        Scene.Tweens.Kill(palmTopSprite, complete: true);       // else it would come to rest where the last punch had it
        Scene.Tweens.PunchPosition(palmTopSprite, new(0, -depth), topPunchDownTime, vibrato, elasticity).InGameTime();
    }

    /// <summary>
    /// Time spent on coconuts does not reset the timer; leaving GROW_UP or GROW_DOWN does. If
    /// CoconutFall has just changed the state in the same frame, GrowDown refuses and the next
    /// walking frame tries again.
    /// </summary>
    private void CountTowardsShrinking()
    {
        if (currentHeight <= initialHeight) return;
        timerGrowDown += Clock.Delta;
        if (timerGrowDown > growDownTime) GrowDown();
    }

    private void BeginGrowth()
    {
        CancelCoconutAnimations();
        Run(_AnimateGrowUp());
        // Without a player the comparison is false and the collider stays off. Leaving GROW_UP
        // turns it off again.
        if (Player.instance?.GetBottomPos().Y > topPoint.Position.Y) squashCollider.On = true;
    }

    /// <summary>
    /// In the tree's own space. Small starts at 1 segment with its crown at 24, so at 4 it is at 24
    /// + 3 * 16 = 72.
    /// </summary>
    private Vector2 TopPlaceAt(int height) => topInitialPos + new Vector2(0, (height - initialHeight) * PalmSegment.HEIGHT_SIZE);

    private IEnumerator<Wait> _AnimateGrowUp()
    {
        PunchTop(depth: 12, vibrato: 8, elasticity: 0.5f);
        yield return Wait.Seconds(DuckTime);
        // Small goes from 1 to 4 in three steps of 0.25 s; the limit keeps i inside palmSegments.
        int target = Math.Min(currentHeight + GROW_HEIGHT, maxHeight);
        for (int i = currentHeight; i < target; i++)
        {
            currentHeight = i;
            // By the solver, so that it lifts whoever is on it.
            Scene.Tweens.Move(palmTop.Get<Body>()!, Object.ToWorld(TopPlaceAt(i + 1)), ANIM_TOP_GROW_EXTRA_TIME)
                .Ease(Ease.Linear)
                .InSteps();
            palmSegments[i].GrowUp();
            topAnim.Set("GrowUp", true);
            yield return Wait.Seconds(ANIM_TOP_GROW_UP_TIME);
            palmTop.LocalPosition = TopPlaceAt(i + 1);      // a body that fell asleep on the way has not arrived
            // The flag has to drop between segments, or the rise clip would not start anew.
            topAnim.Set("GrowUp", false);
            yield return Wait.Seconds(ANIM_TOP_GROW_EXTRA_TIME);
        }
        currentHeight = target;
        if (IsHeightMax()) Run(_ReachMaxHeight());
        yield return Wait.Seconds(AFTER_GROW_DELAY);
        ChangeState(State.WALK);
    }

    private IEnumerator<Wait> _AnimateGrowDown()
    {
        if (IsHeightMax()) Run(_GrowDownFromMaxHeight());
        yield return Wait.Seconds(ANIM_FLOWER_HIDE_TIME);
        topAnim.Set("GrowDown", true);
        Scene.Tweens.MoveLocal(palmTop, topInitialPos, topMoveDownTime).Ease(topMoveDownCurve).InGameTime();
        // Small at 4 gets 0.6 / 2 = 0.3 s, so its three segments go at 0.3, 0.6 and 0.9 s. Max
        // avoids a division by zero when only one is to go.
        float interval = topMoveDownTime / Math.Max(1, currentHeight - initialHeight - 1);
        SoundManager.instance.playSound("palmtree_growdown", Volume);
        while (currentHeight > initialHeight)
        {
            yield return Wait.Seconds(interval);
            palmSegments[--currentHeight].GrowDown();
        }
        topAnim.Set("GrowDown", false);
        yield return Wait.Seconds(AFTER_GROW_DELAY);
        ChangeState(State.WALK);
    }

    private IEnumerator<Wait> _ReachMaxHeight()
    {
        isFlowerActive = true;
        flowerAnim.Set("Grow", true);
        SoundManager.instance.playSound("palmtree_flowerbloom", Volume);
        yield return Wait.Seconds(ANIM_FLOWER_GROW_TIME);
        flowerAnim.Set("Grow", false);
    }

    private IEnumerator<Wait> _GrowDownFromMaxHeight()
    {
        // Cleared before WALK returns, so that SetWalking leaves the closing flower alone.
        isFlowerActive = false;
        flowerAnim.Set("Hide", true);
        // A Grow left up would open the bud again after Hide drops.
        flowerAnim.Set("Grow", false);
        flowerAnim.Set("Move", false);
        flowerAnim.Set("Stop", false);
        yield return Wait.Seconds(ANIM_FLOWER_HIDE_TIME);
        flowerAnim.Set("Hide", false);
    }
}
