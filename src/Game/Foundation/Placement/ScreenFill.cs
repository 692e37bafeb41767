namespace Plinder;

/// <summary>Stretches a picture over the whole view.</summary>
public sealed class ScreenFill : Component
{
    protected override void Started() => Object.LocalScale =
        Scene.Drawing.MainCamera!.View.Size / Get<SpriteRenderer>()!.Bounds.Size;
}
