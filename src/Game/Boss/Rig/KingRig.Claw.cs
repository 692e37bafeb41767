using static Plinder.KingParts;

namespace Plinder;

/// <summary>The claw, a pair of tongs below the pan with a mine in them.</summary>
public sealed partial class KingRig
{
    private static readonly Vector2 mineSpawnPoint = new(0, -25);

    private readonly SceneObject minesGO = new("claw"), minePlaceholder = Playing("king.timer", Ply.Flame).At(mineSpawnPoint);
    private readonly Animator mineClawAnim = Switch("Open", "pan.tongs", "pan.tongs.open");

    private SceneObject BuildClaw() => minesGO.At(0, -70).Off()
        .Add(minePlaceholder)
        .Add(Part("pan.tongs", Ply.Tool).Add(mineClawAnim));

    /// <summary>The claw comes with a new mine each time.</summary>
    public void ToggleMines(bool active)
    {
        minesGO.Active = active;
        minePlaceholder.Active = true;
        Announce(Plan.Mine, active);
    }

    /// <summary>The mine is on its own from here.</summary>
    public KingMine ReleaseMine()
    {
        mineClawAnim.Set("Open", true);
        minePlaceholder.Active = false;
        return KingMine.Template.Copy(null, minesGO.ToWorld(mineSpawnPoint)).Get<KingMine>()!;
    }
}
