namespace Plinder;

/// <summary>An area that a connection spans from its first cell, such as a gas cloud.</summary>
public interface ISpanned
{
    void setCollider(float mag_x, float mag_y);
}
