/*
 * Plays the drawn cores that hold a Cannon in a PieceRig and watches their shots. The drawings
 * come from the repository, are drawn at the mild grade for the first element they serve, and run
 * without a tap. Shots are counted and placed by cell, so both a pile and an escape fail.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class CannonCoreTests
{
    /// <summary>A shot that got out would kill in a piece that knows nothing of it, or at a checkpoint.</summary>
    [Fact]
    public void No_shot_leaves_its_core_and_no_barrel_rolls_for_ever()
    {
        const int frames = 1200, mostShots = 8;
        var cores = CoreFile.ReadAll(CoreTests.Drawings(CoreFile.Folder))
            .Where(core =>
                core.Things.Exists(placed => Template.Named(placed.Thing.TemplateName)?.Sample.GetInChildren<Cannon>() != null));
        Assert.NotEmpty(cores);
        Assert.All(cores, core =>
        {
            var rig = new PieceRig(CoreCheck.PiecePath, core.Draw(core.Serves[0], Grade.Mild, mirrored: false).ToText());
            for (int frame = 0; frame < frames; frame++)
            {
                rig.Frame(tap: false);
                // Looks at frames 0, 10, 20 and so on up to 1190, which makes 120 looks for each
                // core.
                if (frame % 10 != 0) continue;
                var shots = rig.Scene.RootObjects.Where(item =>
                    item.Name is "barrel(Clone)" or "bullet(Clone)" or "fireball(Clone)").ToList();
                Assert.True(shots.Count <= mostShots, $"{core.Name}: the shots pile up");
                foreach (var (column, row) in shots.Select(shot => rig.CellAt(shot.Position)))
                    Assert.True(row >= 0 && row < core.Height && column is >= 0 and < Draft.Width,
                        $"{core.Name}: a shot at {column},{row}");
            }
        });
    }
}
