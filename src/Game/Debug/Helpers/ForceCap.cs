namespace Plinder;

/// <summary>Shows the game as a slow machine would: fewer pictures of the same sixty frames a second.</summary>
public sealed class ForceCap : Component
{
    public bool activeCap;
    public int targetFPS = 10;

    protected override void Started()
    {
        if (activeCap && targetFPS > 0) Scene.Drawing.LeastInterval = 1.0 / targetFPS;
    }
}
