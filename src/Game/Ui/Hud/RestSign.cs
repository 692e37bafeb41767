namespace Plinder;

/// <summary>
/// Makes a sign half clear while he climbs: else it would hide what comes in at the top, or what he falls back to. It is whole
/// before his first jump, in the rooms beside the climb, and in scenes and talks that have his button.
/// </summary>
public sealed class RestSign : Component
{
    /// <summary>So it can be read, and what comes in behind it is seen.</summary>
    public const float HALF_CLEAR = 0.6f;
    private const float partEachFrame = 0.1f;

    private readonly List<Renderer> pictures = [];
    private float alpha = 1;

    private static bool HeClimbs
        => Player.instance is { firstJump: true, beaming: false } && GameCamera.instance is { isOnOtherScreen: false }
            && !Globals.IS_CUTSCENE_ACTIVE && DialogManager.CanUpdateInput();

    /// <summary>After the tweens, which colour the digits.</summary>
    protected override void LateStep()
    {
        alpha += ((HeClimbs ? HALF_CLEAR : 1) - alpha) * partEachFrame;
        pictures.Clear();
        Object.GetAll(pictures);
        foreach (var picture in pictures) picture.Alpha = alpha;
    }
}
