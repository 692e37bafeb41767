namespace Plinder;

/// <summary>An electric cable that the player rides.</summary>
public sealed partial class CableLine : Component
{
    /// <summary>Something solid is where he would come out.</summary>
    public bool IsPlayerOnSolid() => false;
    public void PlayerExit(bool jumpOut) { }
}
