namespace Plinder;

/// <summary>The kinds of block that a <see cref="TotemSnake"/> is made of.</summary>
public static class TotemSnakePartData
{
    public enum Type { NONE, HEAD, NORMAL, EMPTY, SPIKE, END, HEAD_VISUAL, Length }

    /// <summary>What the animator is told when a block turns into this kind.</summary>
    public static string GetAnimStr(Type partType) => partType switch
    {
        Type.HEAD => "Head",
        Type.NORMAL => "Normal",
        Type.EMPTY => "Empty",
        Type.SPIKE => "Spike",
        Type.END => "End",
        _ => "None",
    };

    /// <summary>Drawn facing up. The frames turn the block from its carving to its bare side.</summary>
    public static string GetSprite(Type partType) => partType switch
    {
        Type.HEAD or Type.HEAD_VISUAL => "snake.head",
        Type.EMPTY => "snake.empty",
        Type.SPIKE => "snake.spike",
        Type.END => "snake.tail",
        _ => "snake.body",
    };
}
