namespace Plinder.Chunks;

/// <summary>
/// One file's search for a piece that fits its band. It begins with what it was dealt. While that misses, it tries what promises
/// to come nearer: another grade, other ends, and at a price another core. In the end it takes the nearest that can be proven.
/// </summary>
sealed class Fitting
{
    /// <summary>Tries in all; of them, while there is a piece to fall back on; and of those, with one core and grade.</summary>
    const int MostTries = 24, MostWeighings = 7, MostOfADeal = 4;
    /// <summary>By so much other ends may well change the share.</summary>
    const float Luck = 0.2f;
    /// <summary>To miss the band at all is worth another core; to miss only one's third of it is not.</summary>
    const float CostOfAMiss = 0.06f, WeightOfTheThird = 0.3f;
    /// <summary>What has disappointed comes later.</summary>
    const float CostOfATry = 0.02f, CostOfAFault = 0.04f;

    /// <param name="Deal">A core for each element of the file.</param>
    /// <param name="Number">Gives the foot and the head.</param>
    public sealed record Try(Dealer.Hand[] Deal, int Number, float Price)
    {
        /// <summary>Null until it is weighed.</summary>
        public float? Share { get; set; }
        public string? Fault { get; set; }
    }

    readonly Ledger ledger;
    readonly List<Try> tries = [];

    /// <param name="deals">All that the file may hold, the dealt one first.</param>
    public Fitting(ChunkPlan plan, List<Dealer.Hand[]> deals, Ledger ledger)
    {
        (Plan, Deals, this.ledger) = (plan, deals, ledger);
        Band = Band.Of(plan);
        Aim = deals is [[var first, ..], ..] ? Band.For(first.Grade) : Band;
        Hold(deals.Take(1));
    }

    public ChunkPlan Plan { get; }
    public List<Dealer.Hand[]> Deals { get; }
    public Band Band { get; }
    /// <summary>Its band, or its third of it.</summary>
    public Band Aim { get; }
    public IReadOnlyList<Try> Tries => tries;
    public string Dealt => Deals[0][0].Core.Name;

    IEnumerable<Try> Standing => tries.Where(one => one.Fault == null);

    /// <summary>
    /// A new try, to be weighed; or one that was weighed and is the best to be had; null when the file cannot be made.
    /// </summary>
    public Try? Next()
    {
        if (Deals is []) return null;
        var best = Standing.MinBy(Total);
        bool goesOn = best == null ? tries.Count < MostTries : tries.Count < MostWeighings && Aim.Misses(best.Share!.Value) > 0;
        if (!goesOn || (tries is [] ? Deals[0] : MostPromising(best)) is not { } deal) return best;
        tries.Add(new Try(deal, tries.Count, Price(deal)));
        Hold(Standing.Select(one => one.Deal).Append(Deals[0]));
        return tries[^1];
    }

    /// <summary>Lets go of all other cores.</summary>
    public void Settle(Dealer.Hand[] deal) => Hold([deal]);

    void Hold(IEnumerable<Dealer.Hand[]> deals)
        => ledger.Hold(Plan.Path, deals.SelectMany(deal => deal).Select(hand => hand.Core.Name));

    Dealer.Hand[]? MostPromising(Try? best)
    {
        var offers =
            from deal in Deals
            let before = tries.FindAll(one => one.Deal == deal)
            let price = Price(deal)
            let share = ledger.Expect(deal[0]) ?? (Aim.Least + Aim.Most) / 2
            let hope = Math.Clamp(Math.Clamp(share, Aim.Least, Aim.Most), share - Luck, share + Luck)
            where best == null || before.Count < MostOfADeal && Cost(hope) + price < Total(best)
            orderby Cost(share) + price + before.Sum(one => one.Fault == null ? CostOfATry : CostOfAFault)
            select deal;
        return offers.FirstOrDefault();
    }

    float Price(Dealer.Hand[] deal) =>
        Deals[0].Zip(deal).Sum(hands => ledger.Price(Plan.Path, hands.First.Core.Name, hands.Second.Core.Name));

    float Total(Try one) => Cost(one.Share!.Value) + one.Price;

    float Cost(float share)
        => (Band.Misses(share) is > 0 and var miss ? CostOfAMiss + miss : 0) + WeightOfTheThird * Aim.Misses(share);
}
