using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>A visitor who presses on. Deaths cost him nothing, so all that counts is how long he is at a loss.</summary>
sealed class Stranger : Visitor<Stranger.Stay>
{
    /// <summary>Frames without a higher floor after which a player gives up. Then he is put on the next one of a climb.</summary>
    const int Patience = 20 * 60;

    /// <summary>He got no higher for <see cref="Patience"/>, and stood here most of the time. Row 0 is the top row.</summary>
    /// <param name="HighRow">Of the highest floor that he had reached. Stays with the same one are about one riddle.</param>
    /// <param name="Deaths">Many of them show that he saw the way, but not how to live through it.</param>
    public sealed record Stay(int Column, int Row, int HighRow, int Deaths);

    Stranger(PieceRig rig, Witness climb) : base(rig, climb) { }

    protected override int FirstLives => 3;

    public static List<Stay>? Play(string path, string text, Grade grade = Grade.Sharp, DateTime? day = null)
        => Play(path, text, grade, day, (rig, climb) => new Stranger(rig, climb));

    protected override List<Stay> Live()
    {
        var stays = new List<Stay>();
        var stood = new List<(int Column, int Row)>();
        float high = floors[0].Y;
        int frames = 0, deaths = 0;
        Arrive();
        while (!rig.IsUp)
        {
            Go();
            if (rig.IsLost)
            {
                deaths++;
                ComeBack(floors.FindLastIndex(floor => floor.Y < high + Rise));
            }
            if (Stands) stood.Add(rig.CellAt(rig.Player.Position));
            bool isHigher = Rests && Height > high + Rise;
            if (!isHigher && ++frames < Patience) continue;

            if (!isHigher)
            {
                var (column, row) = stood.DefaultIfEmpty(rig.CellAt(rig.Player.Position)).CountBy(cell => cell)
                    .MaxBy(cell => cell.Value).Key;
                stays.Add(new Stay(column, row, rig.CellAt(new Vector2(0, high)).Row, deaths));
                if (floors.Find(floor => floor.Y > high + Rise).Moment is not { } next) break;
                GoTo(next);
            }
            high = Height;
            frames = deaths = 0;
            stood.Clear();
        }
        return stays;
    }
}
