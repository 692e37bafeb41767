namespace Plinder;

/// <summary>What the player picks up and counts: small fruit and big, at rest or on a path.</summary>
public interface IFruit
{
    bool pickedUp { get; set; }
    int fruitID { get; }
    /// <summary>From the object's place to the middle of its picture.</summary>
    Vector2 Middle { get; }
}
