namespace Plinder;

/// <summary>On clouds that move. The player asks for their layer instead.</summary>
public sealed class CloudPlatform : Component;
