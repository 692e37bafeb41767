namespace Plinder;

/// <summary>Sends a program that begins in this component's scene through the intro first, once.</summary>
public sealed class RunFromAnyScene : Component
{
    protected override void Created()
    {
        if (Globals.secondRun) return;
        Globals.secondRun = true;
        Scene.Load(Intro.Name);
    }
}
