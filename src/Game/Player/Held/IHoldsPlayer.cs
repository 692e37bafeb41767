namespace Plinder;

/// <summary>
/// A component that takes the player for a while: cable, pipe, cannon, sticky block, flower, balloon. It asks with
/// <see cref="Player.TryHold"/> and says <see cref="Player.EndHold"/> when it lets him go. It moves him by writing his
/// position and never makes him its child: he would go to sleep with its chunk.
/// </summary>
public interface IHoldsPlayer
{
    /// <summary>A tap may make his ordinary jump. Else it never does, whoever gives him his input back meanwhile.</summary>
    bool LetsHimJump => false;

    /// <summary>He was taken away. The holder becomes idle and drops its delayed calls and sounds; he frees himself.</summary>
    void HoldBroken();
}
