namespace Plinder;

/// <summary>Keeps a standalone enemy at the wall on one side of it.</summary>
public sealed class NewStickToWall : WallSticker
{
    private const float reach = 100;

    public bool stickToLeft;
    /// <summary>From the wall to the enemy's origin, on either side.</summary>
    public float leftOffsetX;
    /// <summary>Logs where it meets the wall.</summary>
    public bool printing;

    protected override bool IsStillHidden
        => Get<AppearDisappear>() is { state: AppearDisappear.EFFECT_STATE.APPEARING_NOT_VISIBLE };
    protected override bool IsDead => Get<NewEnemyBase>() is { dead: true };

    public override void Stick()
    {
        var wall = StickTo(stickToLeft ? -1 : 1, reach, leftOffsetX);
        if (printing) Scene.Log.Line(wall.Point.ToString());
    }
}
