namespace Plinder;

/// <summary>Which diagnostic lines go to the log.</summary>
public sealed class GlobalDebug : Component
{
    public static GlobalDebug? instance;

    public bool LOG_MISC, LOG_FILL_CHUNKS, LOG_DATE_SEED, LOG_LOAD_RESOURCES, LOG_WIP = true;

    /// <summary>Without the component every flag counts as off.</summary>
    public static bool Says(Func<GlobalDebug, bool> flag) => instance != null && flag(instance);

    protected override void Created() => this.KeepFirst(ref instance);
}
