namespace Plinder.Engine;

/// <summary>One frame of a sprite, by name. The game's lists of pictures hold these.</summary>
public readonly record struct Look(string Sprite, int Frame = 0)
{
    /// <summary>All frames of a sprite, in the order in which they show.</summary>
    public static Look[] All(string sprite)
    {
        var looks = new Look[SpriteSheets.Shared.Find(sprite)?.Frames.Length ?? 1];
        for (int i = 0; i < looks.Length; i++) looks[i] = new Look(sprite, i);
        return looks;
    }

    public override string ToString() => $"{Sprite}:{Frame}";
}
