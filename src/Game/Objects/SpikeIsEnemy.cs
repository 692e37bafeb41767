namespace Plinder;

/// <summary>On thorns that belong to an enemy: whoever survives that enemy survives them too.</summary>
public sealed class SpikeIsEnemy : Component;
