/*
 * Moves the view in two steps that share targetX and deltaScreen. FrameStep picks targetX from
 * where the followed thing is and, once the view itself has crossed an edge of the column, has
 * ChangeScreen raise the static events. PhysicsStep eases the position towards targetX and towards
 * a height above the followed thing. MoveCameraTo works through the same easing: it moves a dummy
 * and lets the camera follow that.
 */
namespace Plinder;

/// <summary>Follows the player up the column, a little above him, and slides into the rooms beside it.</summary>
public sealed class GameCamera : GenericCamera
{
    public enum FollowTarget { PLAYER, DUMMY, DIALOG_SPEAKER }

    public const float DEFAULT_FOLLOW_SPEED = 0.05f;
    /// <summary>For talks: how far below the camera the picture ends, and how far above its end the player stands.</summary>
    public const float HALF_HEIGHT = 213, DIALOG_PLAYER_TARGET_OFFSET = 70;

    public static event Action? onExitCenterScreenEvent, onEnterCenterScreenEvent,
        onEnterRightScreenEvent, onEnterLeftScreenEvent;
    public static GameCamera? instance;

    public float rightEdge = 224, minHeight = 200, offset = 40, startOffset = 60;
    public float distanceToPlayer;
    public float targetX = 112;
    public Level.Screen currentScreen = Level.Screen.CENTER;
    public FollowTarget currentTarget = FollowTarget.PLAYER;
    public float followSpeed = DEFAULT_FOLLOW_SPEED;
    /// <summary>
    /// The value of isOnOtherScreen that FrameStep last acted on; while set, it also lifts the view
    /// by 30.
    /// </summary>
    private bool deltaScreen;
    private SceneObject? baseLevel, dummyTarget;

    /// <summary>The view shows a room beside the column, where sounds, timers and signs of the climb rest.</summary>
    public bool isOnOtherScreen => Position.X > rightEdge || Position.X < 0;

    protected override void Created()
    {
        instance = this;
        dummyTarget ??= Scene.Take(new SceneObject("Camera Dummy Target"));
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    public float GetFollowSpeed() => followSpeed;

    /// <summary>Starts a climb a little below the player, so that it rises towards him.</summary>
    public void PlaceBelow(float playerY)
    {
        // The view settles 40 above the player, so starting 60 - 40 = 20 below him leaves it 60 to
        // rise.
        Position = Position with { Y = playerY - (startOffset - offset) };
        Object.SkipBlending();
    }

    private SceneObject? GetFollowTransform() => currentTarget switch
    {
        FollowTarget.DUMMY => dummyTarget,
        FollowTarget.DIALOG_SPEAKER => DialogManager.Watched,
        _ => Player.instance?.Object,
    };

    protected override void PhysicsStep()
    {
        if (GetFollowTransform() is not { } followed) return;
        baseLevel ??= Scene.FindTagged("BaseLevel");
        var (x, y) = (Position.X, Position.Y);
        float followedY = followed.Position.Y;
        // Measured before this step's move, and to whatever is followed, which may be the dummy or
        // a speaker.
        distanceToPlayer = followedY - y;
        if (MathF.Abs(distanceToPlayer) > 0.005f)
        {
            float above = offset;
            // Near the ground the aim stops sinking: with the player 50 above the base, above
            // becomes 40 + 150 = 190, which is 240 over the base, the same as at any height under
            // 200.
            if (baseLevel != null && followedY - baseLevel.Position.Y is var height && height < minHeight)
                above += minHeight - height;
            if (deltaScreen) above += 30;
            y += (GetTargetY(followedY + above) - y) * followSpeed;
        }
        x += (targetX - x) * 0.2f;
        if (applyYLimit && !DialogManager.IsActive) y = MathF.Min(y, yLimit);
        Position = new Vector2(x, y);
    }

    protected override void FrameStep()
    {
        if (!Clock.Runs) return;        // a room may begin a talk when the view comes in: never behind the calendar
        if (Player.instance?.CanMoveCameraToSideRooms() != true || GetFollowTransform() is not { } followed) return;
        float x = followed.Position.X;
        // Negative x counts as the RIGHT screen and x from 224 on as LEFT. The middles are -112,
        // 112, 336 and, from 448 on, 560; the last two are both LEFT, so going between them raises
        // no event.
        var (screen, middle) = x < 0 ? (Level.Screen.RIGHT, -rightEdge / 2)
            : x < rightEdge ? (Level.Screen.CENTER, rightEdge / 2)
            : (Level.Screen.LEFT, rightEdge / 2 * (x < 2 * rightEdge ? 3 : 5));
        targetX = middle;
        // Waits for the camera, not the player: sliding from 112 to 336 by a fifth of the rest
        // each step, it passes 224 on the fourth.
        if (isOnOtherScreen == deltaScreen) return;
        deltaScreen = !deltaScreen;
        ChangeScreen(screen);
        SoundManager.instance.restoreMusicVolume(0.3f);
        SoundManager.instance.restoreLowPass(0.3f);
    }

    private void ChangeScreen(Level.Screen screen)
    {
        if (screen == currentScreen)
        {
            Scene.Log.Line($"ERROR. The current screen {currentScreen} is the same as the new one: {screen}");
            return;
        }
        // Raised before currentScreen changes, so its handlers still read CENTER, while those of
        // the enter events read the new screen.
        if (currentScreen == Level.Screen.CENTER) onExitCenterScreenEvent?.Invoke();
        currentScreen = screen;
        (screen switch
        {
            Level.Screen.LEFT => onEnterLeftScreenEvent,
            Level.Screen.RIGHT => onEnterRightScreenEvent,
            _ => onEnterCenterScreenEvent,
        })?.Invoke();
    }

    // ---- moved by a dialog

    public Vector2 GetBottomPos() => Position - new Vector2(0, HALF_HEIGHT);
    /// <summary>
    /// 213 down and 70 up again: 143 below the camera.
    /// </summary>
    public Vector2 GetDialogPlayerTargetPos() => GetBottomPos() + new Vector2(0, DIALOG_PLAYER_TARGET_OFFSET);

    /// <summary>The camera's place at which the player stands 70 units above the lower edge.</summary>
    public Vector2 GetDialogCameraTargetPos()
        => Position + new Vector2(0, Player.instance!.Position.Y - GetDialogPlayerTargetPos().Y);

    /// <summary>
    /// A speed of 0 means the default, so MoveCameraToPlayer also undoes a special speed.
    /// </summary>
    public void ChangeTarget(FollowTarget target, float speed) => (currentTarget, followSpeed) =
        (target, speed == 0 ? DEFAULT_FOLLOW_SPEED : speed);
    public void MoveCameraToPlayer() => ChangeTarget(FollowTarget.PLAYER, 0);

    public void MoveCameraTo(Vector2 place, float moveTime, Func<float, float> curve, Action? done = null)
    {
        // The dummy starts where the view already looks, which avoids a jump. Only its height is
        // then tweened, so the x of place has no effect. The camera trails behind it, so done may
        // run before the view has settled, and the dummy stays the target until ChangeTarget names
        // another.
        if (GetFollowTransform() is { } followed) dummyTarget!.Position = followed.Position;
        ChangeTarget(FollowTarget.DUMMY, 0);
        var move = Scene.Tweens.MoveY(dummyTarget!, place.Y, moveTime).Ease(curve);
        if (done != null) move.Then(done);
    }

    public void MoveCameraToEndTrophy(float moveTime, Func<float, float> curve, Action? done = null)
        => MoveCameraTo(
            Level.instance!.GetChunkPosByIndex(Level.instance.TrophyChunkIndex) + new Vector2(0, 238), moveTime, curve, done);
}
