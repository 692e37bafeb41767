namespace Plinder;

/// <summary>Ties those who live by rules of their own to the player and the level.</summary>
public partial class NewEnemyBase : Component
{
    /// <summary>Where it belongs, for whoever moves it away.</summary>
    public Vector2 originalPosition;
}
