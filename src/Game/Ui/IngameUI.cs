namespace Plinder;

public sealed partial class IngameUI : Component
{
    public static int m_LocalFruitCount;
}
