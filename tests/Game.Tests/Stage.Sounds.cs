namespace Plinder.Tests;

public sealed partial class Stage
{
    /// <summary>Sounds that play only in view reach <see cref="Sounds"/> from now on.</summary>
    public void Listen() => BringCamera().Add(new GameCamera { On = false });
}
