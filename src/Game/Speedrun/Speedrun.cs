namespace Plinder;

public static partial class Speedrun
{
    public static bool IsEnabled() => false;
}
