namespace Plinder;

/// <summary>Switches as the numbers under which they are saved.</summary>
public static class Enums
{
    /// <summary>A switch that may never have been touched. Saved as its number.</summary>
    public enum Value { DEFAULT = -1, DISABLED = 0, ENABLED = 1 }

    public static Value GetValue(int number) => number is -1 or 1 ? (Value)number : Value.DISABLED;
    public static int GetInt(Value value) => (int)value;
    public static int GetInt(bool on) => on ? 1 : 0;

    public static Value GetOpposite(Value value) => value switch
    {
        Value.ENABLED => Value.DISABLED,
        Value.DISABLED => Value.ENABLED,
        _ => value
    };
}
