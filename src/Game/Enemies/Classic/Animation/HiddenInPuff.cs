namespace Plinder;

/// <summary>Hides all pictures of a classic enemy that animators draw, before its puff has brought it and after one has taken it.</summary>
public sealed class HiddenInPuff : Component
{
    private EnemyAnimBase controller = null!;
    private List<SpriteRenderer> pictures = [];
    private bool shown = true;

    /// <summary>The puff's own picture is added later than this.</summary>
    protected override void Created() => (controller, pictures) = (Get<EnemyAnimBase>()!, Object.GetAll<SpriteRenderer>(alsoInactive: true));

    protected override void LateStep()
    {
        if (shown == controller.IsVisible) return;
        shown = !shown;
        foreach (var picture in pictures) picture.Alpha = shown ? 1 : 0;
    }
}
