namespace Plinder;

/// <summary>Trails and sparkles that follow the player.</summary>
public sealed partial class PlayerEffects : Component
{
    /// <summary>What decides that the next particle of a trail is due.</summary>
    public enum InstantiateMode { TIME, DISTANCE }
}
