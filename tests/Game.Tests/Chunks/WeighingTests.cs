using Plinder.Chunks;

namespace Plinder.Tests;

public class WeighingTests
{
    static readonly ChunkPlan medium = ChunkCatalogue.All.First(plan => plan is { Role: ChunkRole.Daily, Difficulty: "1" });
    static readonly Core dealt = new() { Name = "dealt" }, other = new() { Name = "other" };

    /// <summary>Plays a file that aims at the middle third to its end. A negative share stands for a proof that fails.</summary>
    static string? Fit(Ledger ledger, float[] ownShares, float otherShare)
    {
        Dealer.Hand[] Deal(Core core, Grade grade) => [new(core, Element.Plain, grade, Mirrored: false)];
        List<Dealer.Hand[]> deals =
            [Deal(dealt, Grade.Middle), Deal(dealt, Grade.Mild), Deal(dealt, Grade.Sharp), Deal(other, Grade.Middle)];
        var file = new Fitting(medium, deals, ledger);
        while (file.Next() is { } attempt)
        {
            var hand = attempt.Deal[0];
            if (attempt.Share != null) return hand.ToString();
            float share = hand.Core == dealt ? ownShares[(int)hand.Grade] : otherShare;
            if (share < 0) attempt.Fault = "closed";
            else ledger.Note(hand, (attempt.Share = share).Value);
        }
        return null;
    }

    [Theory]
    [InlineData("dealt middle", 0.2f, 0.6f, 0.3f, 0.1f)]
    [InlineData("dealt sharp", 0.2f, 0.9f, 0.6f, 0.3f)]
    [InlineData("dealt mild", 0.2f, 0.2f, 0.02f, 0f)]
    [InlineData("dealt sharp", 0.2f, 0.9f, 0.6f, 0.45f)]    // its third alone is not worth another core
    [InlineData("other middle", 0.2f, 0.9f, 0.8f, 0.7f)]
    [InlineData("dealt sharp", 0.9f, 0.9f, 0.8f, 0.7f)]     // nothing fits: the nearest
    [InlineData("other middle", 0.9f, -1f, -1f, -1f)]
    [InlineData(null, -1f, -1f, -1f, -1f)]
    public void A_file_takes_what_comes_nearest_to_its_band(string? taken, float otherShare, params float[] ownShares)
    {
        var ledger = new Ledger(Meetings.None);
        ledger.Hold("another file", [dealt.Name]);
        Assert.Equal(taken, Fit(ledger, ownShares, otherShare));
    }

    [Theory]
    [InlineData(1, Dealer.MostFilesOfACore, false)]     // the other core is full
    [InlineData(0, 1, false)]                           // its own would stand in no file
    [InlineData(1, 1, true)]                            // it would come twice on a day
    public void A_better_fit_is_not_bought_with_the_variety_of_the_days(int filesOfItsOwn, int filesOfTheOther, bool meet)
    {
        var ledger = new Ledger(meet ? new Meetings([[medium.Path, "other 0"]]) : Meetings.None);
        for (int i = 0; i < filesOfItsOwn; i++) ledger.Hold($"own {i}", [dealt.Name]);
        for (int i = 0; i < filesOfTheOther; i++) ledger.Hold($"other {i}", [other.Name]);
        Assert.Equal("dealt sharp", Fit(ledger, [0.9f, 0.8f, 0.7f], otherShare: 0.2f));
    }

    [Fact]
    public void The_mark_keeps_what_was_measured_until_the_file_is_changed()
    {
        var receipt = new Receipt(3, "gas/cellar", "medium mild", 0.45f, RoleShown: true);
        var text = ProofMark.Put(
            "<?xml?>\n<level/>", "core gas/attic (mirrored) mild, foot up and down" + receipt, new Witness([6, 18]));
        Assert.Equal(receipt, Receipt.Of(text));
        Assert.Equal(["gas/attic"], Composition.CoresIn(text));
        Assert.Null(Receipt.Of(text.Replace("<level/>", "<level></level>")));
    }
}
