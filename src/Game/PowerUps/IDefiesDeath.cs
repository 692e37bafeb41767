namespace Plinder;

/// <summary>A pet or a piece of gear of which there is a kind with three lives. Each death of the player takes one.</summary>
public interface IDefiesDeath
{
    const int Lives = 3;

    /// <summary>Called right after it is made, before it starts.</summary>
    void SetDeathDefying();
}
