namespace Plinder;

/// <summary>For things that the hook must not hold on to at all.</summary>
public sealed class BreakGrapplingHookIfAttachedToMe : Component
{
    protected override void FrameStep()
        => Object.LetGoOfHook(HookRelease.Reach.Me, "breaking grappling hook connected to " + Object.Name);
}
