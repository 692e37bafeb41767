namespace Plinder;

/// <summary>After <see cref="Level"/>, whose theme it asks for, and before everybody who wants an enemy.</summary>
[Order(-90)]
public sealed partial class EnemyInstancer : Component
{
    protected override void Created()
    {
        instance = this;
        ChooseDay();
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
