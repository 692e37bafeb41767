namespace Plinder;

public sealed partial class PetFruit : Component
{
    public static readonly List<int> visitedChunks = [];
}
