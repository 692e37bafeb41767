namespace Plinder;

/// <summary>Marks something solid that fire fruit fly through.</summary>
public sealed class IgnoreFireFruit : Component;
