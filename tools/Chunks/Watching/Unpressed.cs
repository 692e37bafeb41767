using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Lets him run in a piece and never presses. Wherever he is set down or has climbed to, he has to run on, unless he is held
/// by something that a press frees.
/// </summary>
sealed class Unpressed
{
    const int Second = 60;
    const int Entrance = 3 * Second, LongestRun = 12 * Second, LongestStand = 8 * Second;
    /// <summary>Less than this is no way.</summary>
    const float Unmoved = 2;

    readonly PieceRig rig;
    readonly HashSet<((int Column, int Row) Cell, bool Right)> known = [];
    readonly List<Oddity> stands = [];
    readonly List<(Vector2 From, Vector2 At)> deaths = [];

    Unpressed(PieceRig rig) => this.rig = rig;

    Player Player => rig.Player;

    /// <summary>Where he stands still for good.</summary>
    public static List<Oddity> Stands(string path, string text)
    {
        var trial = new Unpressed(new PieceRig(path, text));
        var start = new Snapshot(trial.rig.Scene);
        trial.SetDown(start, Player.Direction.NONE);
        ProofMark.WitnessOf(text)?.Replay(trial.rig, allFruit: false, () => trial.LetGo(start));
        return trial.stands;
    }

    /// <summary>Where he dies when he waits: on his way up, and on ledges that he runs off. On an enemy's own floor he is warned.</summary>
    public static List<Oddity> Deaths(string path, string text, Witness climb, Grade grade)
    {
        var trial = new Unpressed(new PieceRig(path, text, grade: grade));
        var (rig, start) = (trial.rig, new Snapshot(trial.rig.Scene));
        trial.SetDown(start, Player.Direction.LEFT);
        trial.SetDown(start, Player.Direction.RIGHT);
        trial.deaths.RemoveAll(death => rig.CellAt(death.From).Row >= rig.CellAt(death.At).Row);
        climb.Replay(rig, allFruit: true, () => trial.LetGo(start));
        return
        [
            .. trial.deaths
                .DistinctBy(death => (rig.CellAt(death.From).Row, rig.CellAt(death.At).Row))
                .Select(death => new Oddity($"who lands at {rig.Tell(death.From)} and waits dies", $"at {rig.Tell(death.At)}")),
        ];
    }

    /// <summary>On every cell that has a floor, and a way in from above or from a side. On top of a post he would not stay.</summary>
    /// <param name="facing">Where he runs to; NONE leaves it to him.</param>
    void SetDown(Snapshot start, Player.Direction facing)
    {
        for (int frame = 0; frame < Entrance; frame++) rig.Frame(tap: false);
        var awake = start.TakeAnother();
        for (int row = 1; row < rig.Piece.height; row++)
            for (int column = 1; column < rig.Piece.width - 1; column++)
            {
                bool isOpen = IsRoom(column, row - 1) || IsRoom(column - 1, row) || IsRoom(column + 1, row);
                if (!IsRoom(column, row) || IsRoom(column, row + 1) || !isOpen || !IsNew((column, row))) continue;
                if (IsDrop(column - 1, row) && IsDrop(column + 1, row)) continue;
                Player.Position = Middle(column, row) + Vector2.UnitY;
                if (facing != Player.Direction.NONE) Player.ChangeDirectionVelocity(facing);
                Player.Object.SkipBlending();
                GameCamera.instance!.PlaceBelow(Player.Position.Y);
                Run();
                awake.Restore();
            }
        start.Restore();
        known.Clear();
    }

    Vector2 Middle(int column, int row) => rig.Piece.Position + rig.Piece.getPosition(column, row) + TileMap.CellMiddle;

    /// <summary>Nothing solid stands in the cell, and no cloud.</summary>
    bool IsRoom(int column, int row)
        => !rig.Scene.Physics.BoxCast(Middle(column, row), new Vector2(TileMap.tileWidth / 2), Vector2.UnitY, 0, Layers.Ground);

    bool IsDrop(int column, int row) => IsRoom(column, row) && IsRoom(column, row + 1);

    /// <summary>On his way up, wherever he stands for the first time.</summary>
    void LetGo(Snapshot start)
    {
        if (!Player.bottomColliding || rig.IsLost || !IsNew(rig.CellAt(Player.Position))) return;
        var now = start.TakeAnother();
        Run();
        now.Restore();
    }

    /// <summary>Until he gets where he has run before: from there, all goes on as it did.</summary>
    void Run()
    {
        var (begun, rested, still, cell) = (Player.Position, Player.Position, 0, rig.CellAt(Player.Position));
        for (int frame = 0; frame < LongestRun && !rig.IsOver; frame++)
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
            if (!IsNew(cell)) return;
        }
        if (rig.IsLost) deaths.Add((begun, Player.Position));
    }

    bool IsNew((int Column, int Row) cell) => known.Add((cell, Player.currentHorizontalVelocity > 0));
}
