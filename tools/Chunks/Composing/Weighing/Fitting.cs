namespace Plinder.Chunks;

/// <summary>
/// One file's search for a piece that fits its bands. It begins with what it was dealt. While that misses, it tries what
/// promises to come nearer: another foot, and at a price another core. In the end it takes the nearest that can be proven.
/// </summary>
sealed class Fitting
{
    /// <summary>So near is near enough.</summary>
    public const float Tolerable = 0.05f;
    /// <summary>While there is nothing to fall back on.</summary>
    const int MostTries = 24;
    /// <summary>By so much another foot may well change the share.</summary>
    const float Luck = 0.15f;
    /// <summary>What has disappointed comes later.</summary>
    const float CostOfATry = 0.02f, CostOfAFault = 0.04f;

    /// <param name="Deal">A core for each element of the file.</param>
    public sealed record Try(Dealer.Hand[] Deal, float Price)
    {
        /// <summary>Null until it is drawn.</summary>
        public Composer.Choice? Choice { get; set; }
        /// <summary>One for each band of the file; null until they are weighed.</summary>
        public float[]? Shares { get; set; }
        public string? Fault { get; set; }
    }

    readonly Ledger ledger;
    readonly List<Try> tries = [];

    /// <param name="deals">All that the file may hold, the dealt one first.</param>
    public Fitting(ChunkPlan plan, List<Dealer.Hand[]> deals, Ledger ledger)
    {
        (Plan, Deals, this.ledger) = (plan, deals, ledger);
        Bands = Band.Of(plan);
        Hold(deals.Take(1));
    }

    public ChunkPlan Plan { get; }
    public List<Dealer.Hand[]> Deals { get; }
    public Band[] Bands { get; }
    public IReadOnlyList<Try> Tries => tries;
    public string Dealt => Deals[0][0].Core.Name;

    /// <summary>Under these cores.</summary>
    public List<string> FeetTried(Dealer.Hand[] deal)
        => [.. tries.Where(one => one.Deal == deal).Select(one => one.Choice?.Foot).OfType<string>()];

    /// <summary>While there is a piece to fall back on; and of them, with one core. One band is soon weighed.</summary>
    (int InAll, int OfADeal) MostWeighings => Bands.Length == 1 ? (24, 8) : (6, 2);

    IEnumerable<Try> Standing => tries.Where(one => one.Fault == null);

    /// <summary>
    /// A new try, to be weighed; or one that was weighed and is the best to be had; null when the file cannot be made.
    /// </summary>
    public Try? Next()
    {
        if (Deals is []) return null;
        var best = Standing.MinBy(Total);
        bool goesOn = best == null ? tries.Count < MostTries : tries.Count < MostWeighings.InAll && Total(best) > Tolerable;
        if (!goesOn || (tries is [] ? Deals[0] : MostPromising(best)) is not { } deal) return best;
        tries.Add(new Try(deal, Price(deal)));
        Hold(Standing.Select(one => one.Deal).Append(Deals[0]));
        return tries[^1];
    }

    public float Cost(float[] shares) => Band.Cost(Bands, shares);

    void Hold(IEnumerable<Dealer.Hand[]> deals)
        => ledger.Hold(Plan.Path, deals.SelectMany(deal => deal).Select(hand => hand.Core.Name));

    Dealer.Hand[]? MostPromising(Try? best)
    {
        var offers =
            from deal in Deals
            let before = tries.FindAll(one => one.Deal == deal)
            let price = Price(deal)
            let shares = Array.ConvertAll(Bands, band =>
                ledger.Expect(deal[0].Core.Name, band.Grade) ?? (band.Least + band.Most) / 2)
            let hope = Bands.Zip(shares, (band, share) =>
                Math.Clamp(Math.Clamp(share, band.Least, band.Most), share - Luck, share + Luck)).ToArray()
            where best == null || before.Count < MostWeighings.OfADeal && Cost(hope) + price < Total(best) - Tolerable
            orderby Cost(shares) + price + before.Sum(one => one.Fault == null ? CostOfATry : CostOfAFault)
            select deal;
        return offers.FirstOrDefault();
    }

    float Price(Dealer.Hand[] deal) =>
        Deals[0].Zip(deal).Sum(hands => ledger.Price(Plan.Path, hands.First.Core.Name, hands.Second.Core.Name));

    float Total(Try one) => Cost(one.Shares!) + one.Price;
}
