using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Plays the real game with its one button, as a player does: he looks round, plans a way up with the runner of the proofs,
/// taps, and plans anew when something threw him off it. Ask him before each frame.
/// </summary>
public sealed class Climber
{
    private const int Patience = 40 * 50, MostDeaths = 12;  // steps and deaths in one piece until he counts as stuck
    private const int Bored = 10;                           // steps until he thinks again when he saw no way
    private const int Watchful = 15;                        // the same while something deadly moves near him
    private const int LongestVisit = 15 * 50;               // steps that a checkpoint's room may take
    private const int Reads = 15;                           // frames between two taps while somebody talks
    private const float Trusted = 12 * 16;                  // so far up he plans anew: the end of a plan may lead nowhere
    private const int Trusting = 10 * 50;                   // steps in a piece until he stops counting on what moves or crumbles; then again
    private const int Shyest = 3;                           // keeps up to so far from what kills, the more he dies

    /// <summary>A plan leads so many rows up, and ends on a floor or in the air. Those behind the first are for dead ends.</summary>
    private static readonly (int Rows, bool Stands)[] goals = [(24, false), (6, true), (2, true), (6, false)];
    private static readonly Vector2 middle = new(0.5f, 0.3f);

    private readonly Scene scene;
    private readonly Surroundings sight;
    private World? world;
    private Runner runner;                                  // where the plan believes him
    private List<int> taps = [];                            // numbers of physics steps
    private int steps, thinkAgain, here, hereSince, pieceSince, deathsHere, visitSince;
    private float planned;                                  // how high he was when he made the plan
    private bool jumped, down;

    public Climber(Scene scene)
    {
        this.scene = scene;
        sight = new Surroundings(scene);
        steps = thinkAgain = hereSince = pieceSince = visitSince = scene.Clock.Steps;
        Player.onJumpEvent += Jumped;
        Player.onDeathEvent += Died;
    }

    /// <summary>The highest piece so far, counted from the start.</summary>
    public int Piece { get; private set; }
    /// <summary>Where he died, and beside what.</summary>
    public List<string> Deaths { get; } = [];
    /// <summary>Where he got nowhere and was carried on.</summary>
    public List<string> Stuck { get; } = [];
    /// <summary>All that he pressed, by frame, as the program's <c>--taps</c> wants it.</summary>
    public List<string> Taps { get; } = [];
    /// <summary>He has the cup.</summary>
    public bool Done => Player.instance is not { beaming: false };

    /// <summary>He plays no more.</summary>
    public void Leave()
    {
        Player.onJumpEvent -= Jumped;
        Player.onDeathEvent -= Died;
    }

    private void Jumped() => jumped = true;

    private void Died()
    {
        deathsHere++;
        Deaths.Add($"{Place}, {sight.Killer(Player.instance!)}");
    }

    private string Place
    {
        get
        {
            var chunk = Level.instance!.chunks[here];
            var at = Player.instance!.Position - chunk.Object.Position;
            return $"piece {here}, {(here == 0 ? "the start" : chunk.chunkName)}, at {at.X:0},{at.Y:0}";
        }
    }

    /// <summary>Presses or lets go for the frame that comes.</summary>
    public void Think()
    {
        if (down) Do("release", scene.Pointer.Release);
        down = false;
        if (Player.instance is not { beaming: false } player || Level.instance is not { } level) return;
        if (scene.Clock.Steps != steps)
        {
            steps = scene.Clock.Steps;
            sight.Watch(player);
            Follow(player);
            Count(player, level);
        }
        if (DialogManager.IsActive || Globals.IS_CUTSCENE_ACTIVE)
        {
            visitSince = steps;
            if (scene.Clock.Frames % Reads == 0) Press(sight.Answer() ?? middle);
            return;
        }
        if (!player.IsAlive() || Visits(player))
        {
            taps.Clear();
            thinkAgain = steps + deathsHere % 3 * 7;        // the same way at another moment
            return;
        }
        // A press in this frame counts in the first step after it; one frame in six has no step.
        int next = steps + (scene.Part > 0 ? 2 : 1);
        bool unsure = taps.Count == 0 || sight.Dangerous || player.bottomColliding && player.Position.Y > planned + Trusted;
        if (steps >= thinkAgain && unsure) Plan(player, next);
        taps.RemoveAll(tap => tap < next);
        if (taps.Count == 0 || taps[0] != next) return;
        taps.RemoveAt(0);
        thinkAgain = Math.Max(thinkAgain, next);            // not before he has jumped
        Press(middle);
    }

    private void Press(Vector2 place)
    {
        Do(FormattableString.Invariant($"press {place.X} {place.Y}"), () => scene.Pointer.Press(place));
        down = true;
    }

    private void Do(string what, Action act)
    {
        Taps.Add($"{scene.Clock.Frames + 1} {what}");
        act();
    }

    /// <summary>Keeps the runner of the plan beside the real one. When they part, the plan is void.</summary>
    private void Follow(Player player)
    {
        world?.Step(ref runner, jumped);
        jumped = false;
        var (at, speed) = (player.Position, player.rb.Velocity);
        if (world != null && Math.Abs(at.X - runner.X) < 0.5 && Math.Abs(at.Y - sight.Bottom - runner.Y) < 0.5) return;
        (runner.X, runner.Y, runner.VX, runner.VY) = (at.X, at.Y - sight.Bottom, speed.X, speed.Y);
        taps.Clear();
        thinkAgain = Math.Min(thinkAgain, steps + 2);
    }

    private void Plan(Player player, int next)
    {
        int shy = deathsHere % (Shyest + 1);
        var way = WayUp(player, next, shy) ?? (shy > 0 ? WayUp(player, next, 0) : null);
        taps = way == null ? [] : [.. way.Select(tap => tap + next)];
        thinkAgain = steps + (way == null ? Bored : Watchful);
        planned = player.Position.Y;
    }

    private List<int>? WayUp(Player player, int next, float shy)
    {
        sight.Firm = (steps - hereSince) / Trusting % 2 == 1;
        if (sight.CheckpointAbove(player) is { } floor && floor - player.Position.Y < goals[0].Rows * 16)
        {
            // Else he would jump past it and land further up.
            var start = Stand(player, next, sight.Look(player, shy, lid: floor + Surroundings.Passed + 16));
            if (Lands(start, floor - sight.Bottom)) return [];
            if (TimedSearch.WayUp(world!, start, floor - sight.Bottom, mustStand: true) is { } there) return there;
        }
        var from = Stand(player, next, sight.Look(player, shy));
        foreach (var (rows, stands) in goals)
            if (TimedSearch.WayUp(world!, from, runner.Y - 8 + rows * 16, stands) is { } way) return way;
        return null;
    }

    /// <summary>He comes down on this floor if he leaves the button alone.</summary>
    private bool Lands(Runner runner, double floor)
    {
        for (int i = 0; i < 60; i++)
        {
            if (!world!.Step(ref runner, false)) return false;
            if (runner.Ground && Math.Abs(runner.Y - 8 - floor) < 1) return true;
        }
        return false;
    }

    /// <summary>Puts the runner where the player is. Returns where he will be when the next press counts.</summary>
    private Runner Stand(Player player, int next, World around)
    {
        world = around;
        var (at, speed) = (player.Position, player.rb.Velocity);
        runner = runner with
        {
            X = at.X,
            Y = at.Y - sight.Bottom,
            VX = speed.X,
            VY = speed.Y,
            Jumps = (byte)player.jumpAllowance,
            Run = (sbyte)(player.currentHorizontalVelocity < 0 ? -1 : 1),
            Face = (sbyte)(player.Object.LocalScale.X < 0 ? -1 : 1),
            BlueTurn = player.isABSolid,
            Inside = true,
        };
        var start = runner;
        for (int i = steps + 1; i < next; i++) world.Step(ref start, false);
        return start;
    }

    /// <summary>An open room with a chest: he runs in, touches it and comes back, all by himself.</summary>
    private bool Visits(Player player)
    {
        bool inside = player.Position.X is < 8 or > 216;
        if (inside || player.bottomColliding && sight.CheckpointAbove(player) is { } floor && MathF.Abs(floor - player.Position.Y + 8) < 4)
            return steps - visitSince < LongestVisit;
        visitSince = steps;
        return false;
    }

    /// <summary>Who gets nowhere is carried on to the next piece.</summary>
    private void Count(Player player, Level level)
    {
        int piece = level.ChunkIndexAtY(player.GetFeetYPos());
        if (piece >= 0 && piece != here) (here, hereSince) = (piece, steps);
        if (here > Piece) (Piece, pieceSince, deathsHere) = (here, steps, 0);
        if (steps - hereSince < Patience && steps - pieceSince < 5 * Patience && deathsHere < MostDeaths || !player.IsAlive()) return;
        Stuck.Add(deathsHere < MostDeaths ? Place : Deaths[^1]);
        (hereSince, pieceSince, deathsHere) = (steps, steps, 0);
        player.Position = sight.FloorIn(level.chunks[Math.Min(Piece + 1, level.chunks.Count - 1)]);
        player.Object.SkipBlending();
        player.ClearVelocity();
    }
}
