/*
 * Lets a walking palm drop nuts on a player below and grow them back. FrameStep calls CoconutFall
 * when IsPlayerUnderneath finds him; COCONUT_FALL then runs _AnimateCoconutFall, and COCONUT_STOP,
 * entered once reachMinimumCoconutTime is set and he has left, runs _AnimateCoconutStop back to
 * WALK. A landing can break in during a wait, so the routines check the state again after each
 * one.
 */
namespace Plinder;

/// <summary>One volley of coconuts for whoever is below the crown. They grow back once he has left.</summary>
public sealed partial class PalmTree
{
    private const float ANIM_COCONUT_FALL_TIME = 0.5f, ANIM_NO_COCONUT_TIME = 1, ANIM_COCONUT_GROW_TIME = 0.225f;

    public ObjectPool coconutPool = null!;
    /// <summary>The first two also look down for the player.</summary>
    public SceneObject[] coconutSpawnPoints = [];
    public SceneObject playerDetectionBottomPoint = null!;
    public uint playerLayerMask = Layers.Mask(Layers.death);
    private bool reachMinimumCoconutTime;

    public void CoconutFall()
    {
        if (currentState == State.WALK) ChangeState(State.COCONUT_FALL);
    }

    private bool IsPlayerUnderneath()
        => IsPlayerBelow(coconutSpawnPoints[0].Position) || IsPlayerBelow(coconutSpawnPoints[1].Position);

    /// <summary>
    /// The ray ends at the height of playerDetectionBottomPoint, so it grows longer as the crown
    /// rises and finds nobody further down.
    /// </summary>
    private bool IsPlayerBelow(Vector2 nut)
        => Scene.Physics.Ray(nut, -Vector2.UnitY, nut.Y - playerDetectionBottomPoint.Position.Y, playerLayerMask).Any;

    private IEnumerator<Wait> _AnimateCoconutFall()
    {
        reachMinimumCoconutTime = false;
        baseAnim.Set("Poop", true);
        topAnim.Set("CoconutFall", true);
        yield return Wait.Seconds(ANIM_COCONUT_FALL_TIME);
        if (currentState != State.COCONUT_FALL) yield break;
        // The flag below is set even without a volley, or FrameStep would not move on to
        // COCONUT_STOP.
        if (animBase.IsPresent) DropVolley();
        reachMinimumCoconutTime = true;
    }

    private void DropVolley()
    {
        for (int k = 0; k < coconutSpawnPoints.Length; k++)
        {
            var coconut = coconutPool.GetObject().Get<Coconut>()!;
            coconut.Init(coconutPool, coconutSpawnPoints[k].Position);
            SoundManager.instance.playSoundInRange("palmtree_coconutfall", Position);
            if (k == (goingRight ? 1 : 0)) coconut.FlipSprite();
        }
    }

    private IEnumerator<Wait> _AnimateCoconutStop()
    {
        baseAnim.Set("Poop", false);
        yield return Wait.Seconds(ANIM_NO_COCONUT_TIME);
        if (currentState != State.COCONUT_STOP) yield break;
        topAnim.Set("CoconutFall", false);
        topAnim.Set("CoconutGrow", true);
        yield return Wait.Seconds(ANIM_COCONUT_GROW_TIME);
        if (currentState == State.COCONUT_STOP) ChangeState(State.WALK);
    }

    /// <summary>
    /// BeginGrowth needs these flags down: the crown reaches its rise clip only from rest.
    /// </summary>
    private void CancelCoconutAnimations()
    {
        reachMinimumCoconutTime = true;
        baseAnim.Set("Poop", false);
        topAnim.Set("CoconutFall", false);
        topAnim.Set("CoconutGrow", false);
    }
}
