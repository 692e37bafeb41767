/*
 * Runs the Prover on tiny levels drawn as rows of signs, and checks both what it proves and the
 * words in which it tells what it cannot. Piece turns the signs into level XML, where the
 * components defined here stand under the names of their templates. Each of these components sets
 * up one situation, such as a door with its own clock or a hold that must be left at the right
 * moment, and a test puts it where the outcome hangs on it.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class ProverTests
{
    private const string Path = "Levels/tried";
    private const string Air = "............";
    /// <summary>
    /// Given to the provers of which a test expects that some goal is not reached.
    /// </summary>
    private const int SmallBudget = 8_000;

    /// <summary>A door that is open for one second in seven, on a clock of its own.</summary>
    private sealed class SlowDoor : Component
    {
        public static readonly Template Template = new("slow door", o => o
            .Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16, 8, -8))
            .Add(new SlowDoor()));

        /// <summary>
        /// The remainder runs from 0 up to 7 and the door is solid below 6: shut at 5.9, open at
        /// 6.5, shut again at 7.
        /// </summary>
        protected override void PhysicsStep() => Get<Collider>()!.On = Clock.Game % 7 < 6;
    }

    /// <summary>Holds him for three seconds, and throws him high only if he taps in the last half of the third.</summary>
    private sealed class Catapult : Component
    {
        public static readonly Template Template = new("catapult", o => o.Add(new Catapult()));

        /// <summary>
        /// Counts frames since he came within reach. At -1 he has not yet, and from 0 on the
        /// distance is no longer asked for.
        /// </summary>
        private int held = -1;

        protected override void FrameStep()
        {
            var player = Player.instance!;
            if (held < 0 && Vector2.Distance(player.Position, Position) > 14) return;
            // The first frame makes held 0. A press while it is 151 to 181 throws him; an earlier
            // press kills him, and so does reaching 181 without one.
            bool throws = ++held > 150 && Scene.Pointer.Pressed;
            (player.AllowInput, player.Position) = (throws, Position);
            (player.rb.GravityScale, player.rb.Velocity) = throws ? (20, new Vector2(0, 400)) : (0, default);
            // held never goes back below 0, so if this stayed on, the next frame would seize him
            // again wherever he had flown.
            if (throws) On = false;
            else if (held > 180 || Scene.Pointer.Pressed) player.StartDeath(true);
        }
    }

    /// <summary>Lets him in from above, and not out again.</summary>
    private sealed class Trapdoor : Component
    {
        public static readonly Template Template = new("trapdoor", o => o
            .Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16, 8, -8))
            .Add(new Trapdoor()));

        /// <summary>
        /// Solid only while he is more than 24 below its own position, that is, once he has dropped
        /// past it. Beside it or above it he finds it open.
        /// </summary>
        protected override void PhysicsStep() => Get<Collider>()!.On = Player.instance!.Position.Y < Position.Y - 24;
    }

    /// <summary>A door that shuts for good after six seconds.</summary>
    private sealed class Curfew : Component
    {
        public static readonly Template Template = new("curfew", o => o
            .Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16, 8, -8))
            .Add(new Curfew()));

        protected override void PhysicsStep() => Get<Collider>()!.On = Clock.Game > 6;
    }

    private sealed class Doom : Component
    {
        public static readonly Template Template = new("doom", o => o.Add(new Doom()));

        protected override void Started() => After(1, () => Player.instance!.StartDeath(true));
    }

    /// <summary>
    /// Throws from its first frame step on, so that a test can see what the proof makes of an
    /// exception inside a component.
    /// </summary>
    private sealed class Faulty : Component
    {
        public static readonly Template Template = new("faulty", o => o.Add(new Faulty()));

        protected override void FrameStep() => throw new InvalidOperationException("out of order");
    }

    /// <summary>The twelve columns between the walls, the top row first.</summary>
    private static string Piece(params string[] rows)
    {
        // A wall tile at each end makes twelve signs into the fourteen cells that w promises, so
        // each row must be twelve signs long.
        var cells = rows.Select(row => $"tile11,{string.Join(',', row.Select(Name))},tile12");
        return $"<?xml version=\"1.0\"?>\n<level w=\"14\" h=\"{rows.Length}\"><active>{string.Join(',', cells)}</active></level>";

        // A sign that is not listed, '.' among them, becomes "-". A mistyped sign therefore leaves
        // a gap and raises no error.
        static string Name(char sign) => sign switch
        {
            '#' => "Autotile_A",
            'o' => "fruit0",
            'D' => SlowDoor.Template.Name,
            'C' => Catapult.Template.Name,
            'T' => Trapdoor.Template.Name,
            'U' => Curfew.Template.Name,
            'K' => "clockwork_block",
            'X' => Doom.Template.Name,
            'F' => Faulty.Template.Name,
            _ => "-",
        };
    }

    [Fact]
    public void A_sound_piece_is_proven_and_its_mark_keeps_taps_that_spare_the_search()
    {
        var text = Piece("o..........o", "###......###", Air, "......o.....");
        var proof = new Prover(Path, text).Prove();
        Assert.Empty(proof.Faults);
        // With the witness that was just found in the mark there is nothing to rewrite, hence no
        // new text.
        Assert.Null(Review.Of(Path, ProofMark.Put(text, "ledges", $"{proof.Witness}")).NewText);

        // A mark with a different witness is replaced without a fault. The new text must carry the
        // very witness of the first proof, so the search has to come out the same each time.
        var stale = Review.Of(Path, ProofMark.Put(text, "ledges", "6"));
        Assert.Empty(stale.Faults);
        Assert.Equal(ProofMark.Put(text, "ledges", $"{proof.Witness}"), stale.NewText);
        // The mark belongs to the text it was put on: once the fruit is taken out, it no longer
        // holds.
        Assert.False(ProofMark.Holds(stale.NewText!.Replace("fruit0", "-")));
    }

    [Fact]
    public void A_fruit_that_is_walled_in_is_named_though_the_top_is_reached()
    {
        // The left wall is column 0 and the top row is row 0, so the enclosed fruit is at 2,1 and
        // the open one at 7,3.
        var prover = new Prover(Path,
            Piece("###.........", ".o#.........", "###.........", "......o....."))
        { Budget = SmallBudget };
        Assert.True(prover.Top().Arrives);
        Assert.StartsWith("the fruit at 2,1 is not reached", prover.AllFruit().Trouble);
    }

    /// <summary>
    /// Solid tiles close the ceiling but for the two door cells, so the top can be reached only
    /// while these are open.
    /// </summary>
    [Fact]
    public void He_waits_for_a_door_that_opens_by_its_own_clock()
        => Assert.True(new Prover(Path, Piece("#####DD#####", Air)).Top().Arrives);

    [Fact]
    public void He_leaves_what_holds_him_at_the_right_moment_and_without_it_there_is_no_way()
    {
        // Eighteen empty rows lie above the catapult, and its throw is what carries him up them,
        // as the run without it shows.
        string[] shaft = [.. Enumerable.Repeat(Air, 18), "......C....."];
        var prover = new Prover(Path, Piece(shaft));
        Assert.True(prover.Top().Arrives);

        // The start of the name is enough for Without: "catap" takes the catapult out.
        var bare = new Prover(Path, Piece(shaft)) { Budget = SmallBudget }.Without("catap");
        Assert.StartsWith("the top is not reached", bare.Top().Trouble);
    }

    [Fact]
    public void A_pocket_that_he_falls_into_for_good_is_a_dead_end()
    {
        // Trapdoors roof columns 1 to 4 and shut above him once he has dropped in. Row 2 is the
        // lowest open one, on the floor of row 3; the test leaves open in which of the four
        // columns he ends.
        var prover = new Prover(Path, Piece("TTTT#.......", "....#.......", "....#.......", "#####......."));
        var pocket = Assert.Single(prover.DeadEnds(prover.Top().Witness!));
        Assert.Equal((true, 2), (pocket.Column <= 4, pocket.Row));
    }

    [Fact]
    public void A_piece_with_clockwork_must_also_be_climbed_by_who_comes_later()
    {
        // The U cells shut after second 6, so a prompt climb gets through and a late one does not.
        // Single also shows that the prompt climb brought no fault of its own.
        var prover = new Prover(Path, Piece("K...........", Air, "#UUUUUUUUUU#")) { Budget = SmallBudget };
        Assert.StartsWith("when he comes late", Assert.Single(prover.Prove().Faults));
    }

    [Fact]
    public void A_death_before_the_first_tap_is_told_at_once()
        => Assert.Contains("while he waits", new Prover(Path, Piece("X...........")).Top(Prover.ShiftedGrid).Trouble);

    /// <summary>
    /// The exception must come back as the only fault, with its message, and not escape from Prove.
    /// </summary>
    [Fact]
    public void A_fault_in_the_game_fails_the_proof()
        => Assert.Contains("out of order", Assert.Single(new Prover(Path, Piece("F...........")).Prove(fairness: false).Faults));
}
