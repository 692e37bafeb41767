/*
 * Ends the player's grapple if his hook holds the given object or, as the reach allows, a direct
 * child or sibling of it.
 */
namespace Plinder;

/// <summary>Things that move or vanish shake off the player's grappling hook.</summary>
public static class HookRelease
{
    public enum Reach { Me, MeAndChildren, MeAndSiblings }

    public static void LetGoOfHook(this SceneObject me, Reach reach, string? why = null)
    {
        if (Player.instance is not { } player || player.GetGrapplingHookAttachedObject() is not { } held) return;
        // Only the direct parent is compared, so a grandchild keeps the hook.
        if (held != me && (reach == Reach.Me || held.Parent != (reach == Reach.MeAndChildren ? me : me.Parent))) return;
        player.TemporaryEndGrapplingHook(shouldDropDown: true);
        if (why != null) me.Scene.Log.Line(why);
    }
}
