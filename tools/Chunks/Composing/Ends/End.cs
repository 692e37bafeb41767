namespace Plinder.Chunks;

/// <summary>A foot or a head as one file gets it, with the empty rows that belong to it.</summary>
sealed record End(Draft Draft, string Name)
{
    /// <summary>So many rows from a seam nothing hurts: whoever comes from the other piece could not have seen it.</summary>
    const int CalmRows = 4;

    public static End Foot(Dealer.Hand hand)
    {
        var draft = Draft.Stack(Ends.WithAirAbove(hand.Draw()), Draft.Air(Ends.Gap));
        // In a foot that shows a thing, thorns are walled in with it: barrels end on them.
        if (hand.Core.Under is []) draft.Clear(IsThorn, firstRow: draft.Height - CalmRows, CalmRows);
        return new End(draft, NameOf(hand));
    }

    public static End Head(Dealer.Hand hand)
    {
        var draft = Ends.WithAirAbove(hand.Draw());
        draft.Clear(IsThorn, firstRow: 0, CalmRows);
        return new End(draft, NameOf(hand));
    }

    public void DropFruit() => Draft.Clear(tile => tile == "fruit0", firstRow: 0, Draft.Height);

    static bool IsThorn(string tile) => tile.Split('@')[0] == Thing.Thorns;

    static string NameOf(Dealer.Hand hand) => hand.Core.Name + (hand.Mirrored ? " (mirrored)" : "");
}
