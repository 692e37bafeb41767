namespace Plinder;

/// <summary>
/// A second renderer that shows the same picture as another: it lets him be seen through the mud in which he wades.
/// </summary>
public sealed class DuplicateSprite(SpriteRenderer srToCopyFrom) : Component
{
    private const int overMud = 12;
    private const float showsThrough = 0.45f;

    public bool duplicateWithMud = true;
    /// <summary>For a head of its own, which is not always there.</summary>
    public bool duplicateWithLickOrNull;
    private bool lastMudStuck;

    /// <summary>A child for the object of this renderer.</summary>
    public static SceneObject MudOver(SpriteRenderer picture, bool isHead = false) => new SceneObject("mud overlay")
        .Add(new SpriteRenderer
        {
            Order = overMud,
            Visible = false,
            Tint = SpriteSheets.Shared.Palette['F'].WithAlpha(showsThrough),
        })
        .Add(new DuplicateSprite(picture) { duplicateWithLickOrNull = isHead });

    protected override void LateStep()
    {
        if (Player.instance is not { } player) return;
        var copy = Get<SpriteRenderer>()!;
        if (duplicateWithMud)
        {
            if (player.mudStuck && lastMudStuck) copy.Visible = true;
            else if (!player.mudStuck && !lastMudStuck && !player.dying) copy.Visible = false;
            lastMudStuck = player.mudStuck;
        }
        if (duplicateWithLickOrNull) copy.Visible = player.mudStuck && srToCopyFrom.Visible;
        if (!copy.Visible && duplicateWithMud) return;
        copy.Name = srToCopyFrom.Name;
        copy.Frame = srToCopyFrom.Frame;
    }
}
