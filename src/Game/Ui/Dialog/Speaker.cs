namespace Plinder;

/// <summary>Who can speak in a talk, and how each looks and sounds.</summary>
public static class Speaker
{
    public enum Name { NULL, NOBODY, PRINCE, KING, TEST_PRINCE_B, TEST_PRINCE_C }

    /// <param name="sprite">His portrait, which is the figure beside the box.</param>
    /// <param name="dialogSFX">The sound of his letters.</param>
    /// <param name="Hue">Turns the colours of the portrait.</param>
    public sealed record Data(
        Name speaker, string sprite, string dialogSFX, float Hue = 0, Vector2? customDimensions = null, Vector2? customPos = null)
    {
        public Vector2 DrawnSize => new SpriteRenderer(sprite).LocalBounds.Size;

        public Vector2 GetSpriteDimensions() => customDimensions ?? DrawnSize;
        public bool HaveCustomPosition() => customPos != null;
    }

    public static bool IsValid(Name speaker) => speaker != Name.NULL;
}
