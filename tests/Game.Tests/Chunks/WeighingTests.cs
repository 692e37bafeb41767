/*
 * Checks how a core is chosen for a daily file, and how the choice is kept in the file's mark. Fit
 * does the work around Fitting: it takes one attempt after another, gives it the shares set for
 * its core or a fault, and stops when an attempt comes back with its shares already in place. The
 * tests vary these shares and what the Ledger holds beforehand.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class WeighingTests
{
    static readonly ChunkPlan medium = ChunkCatalogue.All.First(plan => plan is { Role: ChunkRole.Daily, Difficulty: "1" });
    static readonly Core dealt = new() { Name = "dealt" }, other = new() { Name = "other" };
    static readonly float[] fitting = [0.5f, 0.3f, 0.15f], easy = [0.9f, 0.8f, 0.7f];

    /// <summary>Weighs a medium file to its end, and names its core. No shares stand for a proof that fails.</summary>
    static string? Fit(Ledger ledger, float[] own, float[] others)
    {
        List<Dealer.Hand[]> deals = [[new(dealt, Element.Plain, Mirrored: false)], [new(other, Element.Plain, Mirrored: false)]];
        var file = new Fitting(medium, deals, ledger);
        while (file.Next() is { } attempt)
        {
            var core = attempt.Deal[0].Core;
            // An attempt that comes with shares was weighed in an earlier round and is now the
            // final choice.
            if (attempt.Shares != null) return core.Name;
            float[] shares = core == dealt ? own : others;
            if (shares is []) attempt.Fault = "closed";
            else ledger.Note(core.Name, file.Bands, attempt.Shares = shares);
        }
        // Reached when Next has no more to give, as when both cores fail.
        return null;
    }

    public static TheoryData<string?, float[], float[]> Files => new()
    {
        { "dealt", fitting, fitting },
        { "dealt", [0.65f, 0.43f, 0.25f], fitting },        // nearly is not worth another core
        { "other", easy, fitting },
        { "other", [0.4f, 0.4f, 0.6f], fitting },           // it fits at two grades of three
        { "dealt", easy, easy },                            // nothing fits: the nearest
        { "other", [], easy },
        { null, [], [] },
    };

    [Theory]
    [MemberData(nameof(Files))]
    public void A_file_takes_what_comes_nearest_to_its_bands(string? taken, float[] own, float[] others)
    {
        var ledger = new Ledger(Meetings.None);
        // Another file must hold the dealt core. Otherwise it would be left in no file if the
        // other were taken, and would be kept whatever its shares.
        ledger.Hold("another file", [dealt.Name]);
        Assert.Equal(taken, Fit(ledger, own, others));
    }

    [Theory]
    [InlineData(1, Dealer.MostFilesOfACore, false)]     // the other core is full
    [InlineData(0, 1, false)]                           // its own would stand in no file
    [InlineData(1, 1, true)]                            // it would come twice on a day
    public void A_better_fit_is_not_bought_with_the_variety_of_the_days(int filesOfItsOwn, int filesOfTheOther, bool meet)
    {
        // "other 0" is the first file to hold the other core in the loop below, and here it shares
        // a day with the file being weighed.
        var ledger = new Ledger(meet ? new Meetings([[medium.Path, "other 0"]]) : Meetings.None);
        for (int i = 0; i < filesOfItsOwn; i++) ledger.Hold($"own {i}", [dealt.Name]);
        for (int i = 0; i < filesOfTheOther; i++) ledger.Hold($"other {i}", [other.Name]);
        // By shares alone the other core would win, as it does with the same numbers in the test
        // above.
        Assert.Equal("dealt", Fit(ledger, easy, fitting));
    }

    [Fact]
    public void The_mark_keeps_what_was_measured_until_the_file_is_changed()
    {
        var receipt = new Receipt("gas/cellar", [0.45f, 0.3f, 0.1f], RoleShown: true);
        var text = ProofMark.Put(
            "<?xml?>\n<level/>", "core gas/attic (mirrored), foot cave/mouth (mirrored)" + receipt, "6 18 / 12");
        Assert.Equivalent(receipt, Receipt.Of(text), strict: true);
        Assert.Equal(["gas/attic"], Composition.CoresIn(text));
        // The foot keeps its "(mirrored)", while the core above is read without it.
        Assert.Equal("cave/mouth (mirrored)", Composition.FootIn(text));
        // Taps are written as gaps, and a slash begins a new witness: 6 and 18 give 6 and 24, then
        // 12 stands alone.
        Assert.Equal([[6, 24], [12]], ProofMark.Witnesses(ProofMark.TapsOf(text)).Select(witness => witness.Taps));
        // Even a change that means the same in XML parts the mark from its text, and the receipt
        // is gone.
        Assert.Null(Receipt.Of(text.Replace("<level/>", "<level></level>")));
    }
}
