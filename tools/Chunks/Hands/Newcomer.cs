namespace Plinder.Chunks;

/// <summary>
/// A visitor who takes his time: he paces until a jump is good, prefers one that forgives his errors, and starts again from where
/// he fell. What counts is how often he has to.
/// </summary>
sealed class Newcomer : Visitor<Newcomer.Stay>
{
    /// <summary>More on one floor are too many.</summary>
    public const int FewTries = 4;
    /// <summary>After so many, or so many frames, he is put on the next floor of a climb.</summary>
    const int MostTries = 12, Patience = 60 * 60;
    /// <summary>He waits for one of so many moments, which are so many frames apart.</summary>
    const int Moments = 16, Beat = 12;
    /// <summary>Frames that he takes aim, and that he is off half a column.</summary>
    const int Aim = 15, Askew = 4;
    const int Ideas = 24;
    /// <summary>He tries all ideas in his mind, the best third of them more often, and the best of these most.</summary>
    static readonly int[] rounds = [1, 2, 4];
    /// <summary>In rows.</summary>
    const float CostOfAJump = 2, CostOfADeath = 10, WorthOfTheTop = 10;

    /// <summary>So often he jumped, and then stood no higher than on the highest floor that he had reached.</summary>
    /// <param name="Column">Where he first stood on that floor. Row 0 is the top row.</param>
    public sealed record Stay(int Column, int Row, int Tries, int Deaths);

    Newcomer(PieceRig rig, Witness climb) : base(rig, climb) { }

    protected override int FirstLives => 6;

    public static List<Stay>? Play(string path, string text, Grade grade = Grade.Sharp, DateTime? day = null)
        => Play(path, text, grade, day, (rig, climb) => new Newcomer(rig, climb));

    protected override List<Stay> Live()
    {
        var stays = new List<Stay>();
        int frames, tries, deaths, open, column, row;
        float high;
        bool jumps = false;
        Arrive();
        Settle();
        while (!rig.IsUp)
        {
            Go();
            frames++;
            jumps |= SinceTap == 0;
            if (rig.IsLost)
            {
                deaths++;
                tries++;
                jumps = false;
                ComeBack(Back);
                open = rig.OpenDoors;
            }
            bool hasLanded = Rests && SinceTap >= Look, isHigher = hasLanded && Height > high + Rise;
            if (hasLanded)
            {
                // Who digs his way gets on.
                if (jumps && !isHigher && rig.OpenDoors <= open) tries++;
                jumps = false;
                open = Math.Max(open, rig.OpenDoors);
                // He does not repeat the floors over which he was lifted.
                if (Height < floors[Back].Y - Rise) GoTo(floors[Back].Moment);
            }
            bool givesUp = !isHigher && (tries == MostTries || frames == Patience);
            if (!isHigher && !givesUp) continue;

            Leave();
            if (givesUp)
            {
                int next = floors.FindIndex(floor => floor.Y > high + Rise);
                if (next < 0) return stays;
                Back = next;
                GoTo(floors[next].Moment);
            }
            Settle();
        }
        Leave();
        return stays;

        void Settle()
        {
            (high, open) = (Height, rig.OpenDoors);
            (column, row) = rig.CellAt(rig.Player.Position);
            frames = tries = deaths = 0;
        }

        void Leave()
        {
            // Who is at a loss for a minute would need more, too.
            if (frames == Patience) tries = Math.Max(tries, FewTries + 1);
            if (tries > FewTries) stays.Add(new Stay(column, row, tries, deaths));
        }
    }

    protected override Plan Choose(Snapshot here)
    {
        if (IsInTheAir) return base.Choose(here);
        var moments = new List<Snapshot>();
        while (moments.Count < Moments && Rests && !rig.IsOver)
        {
            moments.Add(start.TakeAnother());
            for (int i = 0; i < Beat; i++) rig.Frame(tap: false);
        }
        var ideas = Enumerable.Range(0, Ideas).Select(i => (
            Moment: i == 0 ? 0 : chance.Next(moments.Count),
            Jump: i == 0 ? RunOn : Think() with { First = Aim + chance.Next(Beat) },
            Worths: new List<float>())).ToList();
        foreach (int count in rounds)
        {
            foreach (var (moment, jump, worths) in ideas)
                for (int i = 0; i < count; i++)
                    worths.Add(Math.Clamp(Imagine(moments[moment], Err(jump)), -rig.Piece.height - CostOfADeath, WorthOfTheTop)
                        - (jump == RunOn ? 0 : CostOfAJump));
            ideas = [.. ideas.OrderByDescending(idea => idea.Worths.Average()).Take((ideas.Count + 2) / 3)];
        }
        var best = ideas[0];
        return best.Jump == RunOn ? RunOn : best.Jump with { First = best.Jump.First + best.Moment * Beat };
    }

    protected override Plan Err(Plan idea)
    {
        var mine = base.Err(idea);
        return IsInTheAir || idea == RunOn ? mine
            : mine with { First = Math.Max(1, mine.First + chance.Next(-Askew, Askew + 1)) };
    }
}
