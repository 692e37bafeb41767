namespace Plinder;

/// <summary>
/// Keeps a number in the <see cref="Renderer.MaskLayer"/> of a picture: its own object's, unless it is given another.
/// </summary>
public sealed class MaskLink(Renderer? picture = null) : Component
{
    private int m_Layer = 1;

    public int Layer
    {
        get => m_Layer;
        set
        {
            m_Layer = value;
            picture?.MaskLayer = value;
        }
    }

    protected override void Started()
    {
        picture ??= Get<SpriteRenderer>();
        Layer = m_Layer;
    }
}
