namespace Plinder.Engine;

/// <summary>One frame of a sprite, by name. The game's lists of pictures hold these.</summary>
public readonly record struct Look(string Sprite, int Frame = 0)
{
    /// <summary>All frames of a sprite, in the order in which they show.</summary>
    public static Look[] All(string sprite)
        => [.. Enumerable.Range(0, SpriteSheets.Shared.Find(sprite)?.Frames.Length ?? 1).Select(i => new Look(sprite, i))];

    public override string ToString() => $"{Sprite}:{Frame}";
}
