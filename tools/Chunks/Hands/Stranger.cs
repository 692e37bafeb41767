using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Somebody who is in a piece for the first time. He knows no <see cref="Routes"/>, only what a jump does: he looks for one to a
/// higher floor, or else to where he was seldom. Deaths cost him nothing, so all that counts is how long he is at a loss.
/// </summary>
sealed class Stranger
{
    /// <summary>Frames without a higher floor after which a player gives up. Then he is put on the next one of a climb.</summary>
    const int Patience = 20 * 60;
    /// <summary>The others play only where one of the first is at a loss.</summary>
    const int FirstLives = 3;
    public const int Lives = 12;
    /// <summary>In units: what counts as higher, whether he stands there, sticks or is carried.</summary>
    const float Rise = 8;
    /// <summary>Frames, too.</summary>
    const int Look = 10, Reaction = 18, Wait = 60, LongestJump = 170, ShortLife = 90;
    const int Ideas = 12;
    /// <summary>In rows: what a place is worth besides its height.</summary>
    const float WorthOfNews = 6, CostOfAVisit = 2, CostOfTheAir = 3, WorthOfARowInTheAir = 0.4f;

    /// <summary>He got no higher for <see cref="Patience"/>, and stood here most of the time. Row 0 is the top row.</summary>
    /// <param name="HighRow">Of the highest floor that he had reached. Stays with the same one are about one riddle.</param>
    /// <param name="Deaths">Many of them show that he saw the way, but not how to live through it.</param>
    public sealed record Stay(int Column, int Row, int HighRow, int Deaths);

    /// <param name="First">Frames until he jumps; <see cref="Never"/> to run on.</param>
    /// <param name="Second">And until he jumps again in free air; 0 for not at all.</param>
    /// <param name="Kicks">How often he jumps off a wall, so many frames after he has touched it.</param>
    readonly record struct Plan(int First, int Second, int Kicks, int Cling);

    const int Never = int.MaxValue;

    readonly PieceRig rig;
    readonly Snapshot start;
    /// <summary>Of a climb to the top, from the bottom up.</summary>
    readonly List<(float Y, Snapshot Moment)> floors = [];
    readonly Dictionary<(int, int), int> visits = [];
    readonly Random chance = new(1);

    Plan? plan;
    bool isInTheAir;
    int age, cling, kicks, sinceTap;

    Stranger(PieceRig rig, Witness climb)
    {
        this.rig = rig;
        start = new Snapshot(rig.Scene);
        floors.Add((rig.Player.Position.Y, start));
        climb.Replay(rig, allFruit: false, () =>
        {
            if (Stands && rig.Player.Position.Y > floors[^1].Y + Rise) floors.Add((rig.Player.Position.Y, start.TakeAnother()));
        });
    }

    bool Stands => rig.Player is { bottomColliding: true, rb.Velocity.Y: > -1 and < 1 } && !rig.IsLost;
    bool Rests => Stands || Situation.IsHeld(rig.Player);

    /// <summary>Where they are at a loss, of so many <see cref="Lives"/>; null when no taps climb the piece.</summary>
    public static List<Stay>? Play(string path, string text, Grade grade = Grade.Sharp, DateTime? day = null)
    {
        var prover = new Prover(path, text) { Grade = grade, Day = day };
        var climb = ProofMark.Witnesses(ProofMark.TapsOf(text)).Find(prover.Replay) ?? prover.Top().Witness;
        if (climb == null) return null;
        var stranger = new Stranger(new PieceRig(path, text, grade: grade, day: day), climb);
        var stays = new List<Stay>();
        for (int life = 0; life < Lives && (life < FirstLives || stays.Count > 0); life++) stays.AddRange(stranger.Live());
        return stays;
    }

    List<Stay> Live()
    {
        var stays = new List<Stay>();
        var stood = new List<(int Column, int Row)>();
        float high = floors[0].Y;
        int frames = 0, deaths = 0, lived = 0, back = 0;
        visits.Clear();
        GoTo(start);
        for (int arrival = chance.Next(90); arrival > 0; arrival--) rig.Frame(tap: false);
        while (!rig.IsUp)
        {
            Frame(Decide());
            lived++;
            if (rig.IsLost)
            {
                deaths++;
                // Some moments of the climb are too late for him.
                back = lived < ShortLife ? Math.Max(back - 1, 0) : floors.FindLastIndex(floor => floor.Y < high + Rise);
                lived = 0;
                GoTo(floors[back].Moment);
            }
            if (Stands) stood.Add(rig.CellAt(rig.Player.Position));
            bool isHigher = Rests && rig.Player.Position.Y > high + Rise;
            if (!isHigher && ++frames < Patience) continue;

            if (!isHigher)
            {
                var (column, row) = stood.DefaultIfEmpty(rig.CellAt(rig.Player.Position)).CountBy(cell => cell)
                    .MaxBy(cell => cell.Value).Key;
                stays.Add(new Stay(column, row, rig.CellAt(new Vector2(0, high)).Row, deaths));
                if (floors.Find(floor => floor.Y > high + Rise).Moment is not { } next) break;
                GoTo(next);
            }
            high = rig.Player.Position.Y;
            frames = deaths = 0;
            stood.Clear();
        }
        return stays;
    }

    void GoTo(Snapshot moment)
    {
        moment.Restore();
        Chance.Source = new Random(chance.Next());
        plan = null;
    }

    void Frame(bool tap)
    {
        sinceTap = tap ? 0 : sinceTap + 1;
        rig.Frame(tap);
    }

    /// <summary>Whether he presses now. He plans where he rests, and in the air once he has seen what came of a press.</summary>
    bool Decide()
    {
        bool sees = age >= Reaction && sinceTap >= Reaction && !Rests && rig.Player.jumpAllowance > 0;
        if (plan is not { } old || IsThrough(old) || sees) Choose();
        return Follow(plan!.Value);
    }

    void Choose()
    {
        isInTheAir = !Rests;
        if (!isInTheAir) visits[Floor] = visits.GetValueOrDefault(Floor) + 1;
        var here = start.TakeAnother();
        var best = Enumerable.Range(0, Ideas).Select(i => i == 0 ? new Plan(Never, 0, 0, 0) : Think()).ToList().MaxBy(idea =>
        {
            here.Restore();
            return Imagine(idea);
        });
        GoTo(here);
        Begin(best with { First = Err(best.First), Second = Err(best.Second), Cling = Err(best.Cling) });
    }

    Plan Think() => new(
        isInTheAir ? chance.Next(1, 45) : Look + chance.Next(90),
        chance.Next(5) < 3 ? chance.Next(10, 36) : 0,
        chance.Next(5) < 2 ? chance.Next(1, 5) : 0,
        chance.Next(6, 20));

    int Err(int frames) => frames is 0 or Never ? frames : Math.Max(1, frames + Skill.Average.Err(chance));

    /// <summary>In rows: how good a place it seems to lead to.</summary>
    float Imagine(Plan idea)
    {
        const float Top = 1000;
        int doors = rig.OpenDoors;
        float peak = rig.Player.Position.Y;
        Begin(idea);
        while (!IsThrough(idea))
        {
            Frame(Follow(idea));
            if (rig.IsOver) return rig.IsUp ? Top : -Top;
            peak = MathF.Max(peak, rig.Player.Position.Y);
        }
        return -rig.CellAt(rig.Player.Position).Row
            + (peak - rig.Player.Position.Y) / TileMap.tileHeight * WorthOfARowInTheAir
            + (rig.OpenDoors == doors ? 0 : WorthOfNews)
            - (Rests ? 0 : CostOfTheAir)
            - visits.GetValueOrDefault(Floor) * CostOfAVisit;
    }

    (int, int) Floor => rig.CellAt(rig.Player.Position) is var (column, row) ? (column / 3, row) : default;

    void Begin(Plan idea) => (plan, age, cling, kicks) = (idea, 0, 0, 0);

    bool IsThrough(Plan idea) => age > LongestJump
        || (idea.First == Never ? isInTheAir ? Stands : age >= Wait : age > idea.First + Look && Rests);

    bool Follow(Plan idea)
    {
        age++;
        bool touches = rig.Player is { bottomColliding: false } and ({ leftColliding: true } or { rightColliding: true });
        cling = touches ? cling + 1 : 0;
        if (age == idea.First || idea.Second > 0 && age == idea.First + idea.Second && !touches) return true;
        if (age < idea.First || kicks == idea.Kicks || cling != idea.Cling) return false;
        kicks++;
        return true;
    }
}
