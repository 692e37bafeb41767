namespace Plinder.Engine;

public sealed class Tweens(Scene scene)
{
    internal void Run(bool physicsStep) { _ = scene; }
}
