namespace Plinder.Engine;

/// <summary>
/// Takes the pointer's key for one button: while this is live, the key presses what <paramref name="button"/> finds, wherever
/// that stands, and nothing if it finds none. Of several, the one that came last has the key.
/// </summary>
public sealed class KeyCatcher(Func<SceneObject?>? button = null) : Component
{
    internal SceneObject? Button => button?.Invoke();

    protected override void Enabled() => Scene.Pointer.KeyCatchers.Add(this);
    protected override void Disabled() => Scene.Pointer.KeyCatchers.Remove(this);
}
