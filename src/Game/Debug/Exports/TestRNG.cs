namespace Plinder;

/// <summary>Counts how evenly the level generator spreads its numbers. It uses up that generator's state.</summary>
public sealed class TestRNG : Component
{
    public const int MAX_NUMBER = 100, NUMBER_OF_TRIES = 10_000_000;

    /// <summary>How many draws fell on one number.</summary>
    public sealed class Test(int value)
    {
        public readonly int number = value;
        public int amount;

        public void Increase() => amount++;
    }

    /// <summary>The rarest number first.</summary>
    public readonly List<Test> tests = [];

    protected override void Created()
    {
        for (int number = 0; number < MAX_NUMBER; number++) tests.Add(new(number));
        for (int i = 0; i < NUMBER_OF_TRIES; i++) tests[Globals.levelRNG.Range(0, MAX_NUMBER)].Increase();
        tests.Sort((a, b) => a.amount.CompareTo(b.amount));
    }

    public void Save()
        => File.WriteAllLines(
            OwnFolder.NewFile("histogram.csv"), ["Number,Amount", .. tests.Select(t => $"{t.number},{t.amount}")]);
}
