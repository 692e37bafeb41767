namespace Plinder.Chunks;

/// <summary>
/// Somebody who is in a piece for the first time. He knows no <see cref="Routes"/>, only what a jump does: he looks for one to a
/// higher floor, or else to where he was seldom.
/// </summary>
/// <typeparam name="TStay">What is told of a floor on which he was kept.</typeparam>
abstract class Visitor<TStay>
{
    public const int Lives = 12;
    /// <summary>In units: what counts as higher, whether he stands there, sticks or is carried.</summary>
    protected const float Rise = 8;
    /// <summary>Frames, as are those below.</summary>
    protected const int Look = 10;
    const int Reaction = 18, Wait = 60, LongestJump = 170, ShortLife = 90;
    const int Ideas = 12;
    /// <summary>In rows: what a place is worth besides its height.</summary>
    const float WorthOfNews = 6, CostOfAVisit = 2, CostOfTheAir = 3, WorthOfARowInTheAir = 0.4f;

    /// <param name="First">Frames until he jumps; <see cref="Never"/> to run on.</param>
    /// <param name="Second">And until he jumps again in free air; 0 for not at all.</param>
    /// <param name="Kicks">How often he jumps off a wall, so many frames after he has touched it.</param>
    protected readonly record struct Plan(int First, int Second, int Kicks, int Cling);

    const int Never = int.MaxValue;
    protected static readonly Plan RunOn = new(Never, 0, 0, 0);

    protected readonly PieceRig rig;
    protected readonly Snapshot start;
    /// <summary>Of a climb to the top, from the bottom up.</summary>
    protected readonly List<(float Y, Snapshot Moment)> floors = [];
    protected readonly Random chance = new(1);
    readonly Dictionary<(int, int), int> visits = [];

    Plan? plan;
    int age, cling, kicks;
    /// <summary>Frames since his last death.</summary>
    int lived;

    protected Visitor(PieceRig rig, Witness climb)
    {
        this.rig = rig;
        start = new Snapshot(rig.Scene);
        floors.Add((Height, start));
        climb.Replay(rig, allFruit: false, () =>
        {
            if (Stands && Height > floors[^1].Y + Rise) floors.Add((Height, start.TakeAnother()));
        });
    }

    protected bool Stands => rig.Player is { bottomColliding: true, rb.Velocity.Y: > -1 and < 1 } && !rig.IsLost;
    protected bool Rests => Stands || Situation.IsHeld(rig.Player);
    protected float Height => rig.Player.Position.Y;
    /// <summary>When he last made up his mind.</summary>
    protected bool IsInTheAir { get; private set; }
    protected int SinceTap { get; private set; }
    /// <summary>The number of the floor to which a death takes him back.</summary>
    protected int Back { get; set; }

    /// <summary>The others play only where one of so many is kept.</summary>
    protected abstract int FirstLives { get; }

    /// <summary>Where they are kept, of so many <see cref="Lives"/>; null when no taps climb the piece.</summary>
    protected static List<TStay>? Play(
        string path, string text, Grade grade, DateTime? day, Func<PieceRig, Witness, Visitor<TStay>> enter)
    {
        var prover = new Prover(path, text) { Grade = grade, Day = day };
        var climb = ProofMark.Witnesses(ProofMark.TapsOf(text)).Find(prover.Replay) ?? prover.Top().Witness;
        if (climb == null) return null;
        var visitor = enter(new PieceRig(path, text, grade: grade, day: day), climb);
        var stays = new List<TStay>();
        for (int life = 0; life < Lives && (life < visitor.FirstLives || stays.Count > 0); life++) stays.AddRange(visitor.Live());
        return stays;
    }

    protected abstract List<TStay> Live();

    /// <summary>He comes up from the piece below, and knows nothing yet.</summary>
    protected void Arrive()
    {
        visits.Clear();
        lived = Back = 0;
        GoTo(start);
        for (int arrival = chance.Next(90); arrival > 0; arrival--) rig.Frame(tap: false);
    }

    /// <summary>A frame of his life.</summary>
    protected void Go()
    {
        Frame(Decide());
        lived++;
    }

    /// <summary>After a death. Some moments of the climb are too late for him: then he begins a floor lower.</summary>
    protected void ComeBack(int floor)
    {
        Back = lived < ShortLife ? Math.Max(Back - 1, 0) : floor;
        lived = 0;
        GoTo(floors[Back].Moment);
    }

    protected void GoTo(Snapshot moment)
    {
        moment.Restore();
        Chance.Source = new Random(chance.Next());
        plan = null;
    }

    void Frame(bool tap)
    {
        SinceTap = tap ? 0 : SinceTap + 1;
        rig.Frame(tap);
    }

    /// <summary>Whether he presses now. He plans where he rests, and in the air once he has seen what came of a press.</summary>
    bool Decide()
    {
        bool sees = age >= Reaction && SinceTap >= Reaction && !Rests && rig.Player.jumpAllowance > 0;
        if (plan is not { } old || IsThrough(old) || sees)
        {
            IsInTheAir = !Rests;
            if (!IsInTheAir) visits[Floor] = visits.GetValueOrDefault(Floor) + 1;
            var here = start.TakeAnother();
            var best = Choose(here);
            GoTo(here);
            Begin(Err(best));
        }
        return Follow(plan!.Value);
    }

    /// <summary>What seems best to him at this moment.</summary>
    protected virtual Plan Choose(Snapshot here)
        => Enumerable.Range(0, Ideas).Select(i => i == 0 ? RunOn : Think()).ToList().MaxBy(idea => Imagine(here, idea));

    protected Plan Think() => new(
        IsInTheAir ? chance.Next(1, 45) : Look + chance.Next(90),
        chance.Next(5) < 3 ? chance.Next(10, 36) : 0,
        chance.Next(5) < 2 ? chance.Next(1, 5) : 0,
        chance.Next(6, 20));

    protected virtual Plan Err(Plan idea)
        => idea with { First = Err(idea.First), Second = Err(idea.Second), Cling = Err(idea.Cling) };

    int Err(int frames) => frames is 0 or Never ? frames : Math.Max(1, frames + Skill.Average.Err(chance));

    /// <summary>In rows: how good a place it seems to lead to.</summary>
    protected float Imagine(Snapshot here, Plan idea)
    {
        const float Top = 1000;
        here.Restore();
        int doors = rig.OpenDoors;
        float peak = Height;
        Begin(idea);
        while (!IsThrough(idea))
        {
            Frame(Follow(idea));
            if (rig.IsOver) return rig.IsUp ? Top : -Top;
            peak = MathF.Max(peak, Height);
        }
        return -rig.CellAt(rig.Player.Position).Row
            + (peak - Height) / TileMap.tileHeight * WorthOfARowInTheAir
            + (rig.OpenDoors == doors ? 0 : WorthOfNews)
            - (Rests ? 0 : CostOfTheAir)
            - visits.GetValueOrDefault(Floor) * CostOfAVisit;
    }

    (int, int) Floor => rig.CellAt(rig.Player.Position) is var (column, row) ? (column / 3, row) : default;

    void Begin(Plan idea) => (plan, age, cling, kicks) = (idea, 0, 0, 0);

    bool IsThrough(Plan idea) => age > LongestJump
        || (idea.First == Never ? IsInTheAir ? Stands : age >= Wait : age > idea.First + Look && Rests);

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
