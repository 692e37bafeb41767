namespace Plinder;

/// <summary>What stands over the climb: the fruit counter.</summary>
public sealed partial class IngameUI : Component
{
    public static IngameUI? instance;
    public static int m_LocalFruitCount;

    /// <summary>Where paid fruit begin their flight.</summary>
    public Vector2 FruitIconPlace => Position;

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }

    public void FlashFruitCount() { }
}
