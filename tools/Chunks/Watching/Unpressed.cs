using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Lets him run in a piece and never presses. Wherever he is set down or has climbed to, he has to run on, unless he is held
/// by something that a press frees.
/// </summary>
sealed class Unpressed
{
    const int Second = 60;
    const int LongestRun = 12 * Second, LongestStand = 3 * Second;
    /// <summary>Less than this is no way.</summary>
    const float Unmoved = 2;

    readonly PieceRig rig;
    readonly HashSet<(int Column, int Row, bool Right)> known = [];
    readonly List<Oddity> stands = [];

    Unpressed(PieceRig rig) => this.rig = rig;

    Player Player => rig.Player;

    /// <summary>Where he stands still for good.</summary>
    public static List<Oddity> Stands(string path, string text)
    {
        var trial = new Unpressed(new PieceRig(path, text));
        var start = new Snapshot(trial.rig.Scene);
        trial.SetDown(start);
        trial.known.Clear();
        ProofMark.WitnessOf(text)?.Replay(trial.rig, allFruit: false, () => trial.LetGo(start));
        return trial.stands;
    }

    /// <summary>On every cell that has a floor.</summary>
    void SetDown(Snapshot start)
    {
        var piece = rig.Piece;
        for (int cell = 0; cell < piece.width * piece.height; cell++)
        {
            var place = piece.Position + piece.getPosition(cell % piece.width, cell / piece.width) + TileMap.CellMiddle;
            if (Player.WouldBeInWall(place) || !rig.Scene.Physics.Ray(place, -Vector2.UnitY, TileMap.tileHeight, Layers.Ground))
                continue;
            Player.Position = place;
            Player.Object.SkipBlending();
            GameCamera.instance!.PlaceBelow(place.Y);
            if (IsNew()) Run();
            start.Restore();
        }
    }

    /// <summary>On his way up, wherever he stands for the first time.</summary>
    void LetGo(Snapshot start)
    {
        if (!Player.bottomColliding || rig.IsLost || !IsNew()) return;
        var now = start.TakeAnother();
        Run();
        now.Restore();
    }

    /// <summary>Until he gets where he has run before: from there, all goes on as it did.</summary>
    void Run()
    {
        var (rested, still, cell) = (Player.Position, 0, rig.CellAt(Player.Position));
        for (int frame = 0; frame < LongestRun && !rig.IsLost && !rig.IsUp; frame++)
        {
            rig.Frame(tap: false);
            still++;
            if (Vector2.Distance(rested, Player.Position) > Unmoved || Situation.IsHeld(Player))
                (rested, still) = (Player.Position, 0);
            if (still == LongestStand)
            {
                stands.Add(new Oddity("he stands still until somebody presses", $"at {rig.Tell(rested)}"));
                return;
            }
            if (!Player.bottomColliding || rig.CellAt(Player.Position) == cell) continue;
            cell = rig.CellAt(Player.Position);
            if (!IsNew()) return;
        }
    }

    bool IsNew()
    {
        var (column, row) = rig.CellAt(Player.Position);
        return known.Add((column, row, Player.currentHorizontalVelocity > 0));
    }
}
