namespace Plinder;

/// <summary>Sends its body on its way each time it is switched on.</summary>
public sealed class ConstantSpeed : Component
{
    public Vector2 m_Speed;

    protected override void Enabled()
    {
        if (Get<Body>() is { } body) body.Velocity = m_Speed;
    }
}
